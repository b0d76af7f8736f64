// Films the game's own world after a plan. Use: moviebuild PLAN FILE.webm, run in the top folder.
#include "FilmOnce.h"
#include "MovieFile.h"

#include "platform/Program.h"
#include "platform/content/Animator.h"
#include "platform/content/ContentRecord.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "platform/world/Camera.h"
#include "platform/world/Effect.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/Stage.h"
#include "utility/File.h"
#include "utility/Hash.h"

#include <glm/gtc/matrix_transform.hpp>

using namespace moviebuild;

namespace {

constexpr int PicturesPerSecond = 24;

struct Actor
{
    std::shared_ptr<Model const> model, weapon;
    std::string state = "Idle";
    float from = 0;              ///< of the state: 0 is its beginning
    glm::vec3 at{0}, to{0};      ///< it goes there during the shot, if that is somewhere
    float turn = 0;              ///< degrees

    FIELDS(Actor, model, weapon, state, from, at, to, turn)
};

struct Burst
{
    std::string effect;
    glm::vec3 at{0};
    float after = 0;             ///< seconds of the shot
    float turn = 0;              ///< degrees
    Color tint = White;

    FIELDS(Burst, effect, at, after, turn, tint)
};

struct Shot
{
    float seconds = 3;
    std::shared_ptr<StageData const> stage;
    glm::vec3 from{0, 10, -40}, to{0, 10, -40};          ///< where the camera is
    glm::vec3 look{0, 10, 0}, lookTo{0, 10, 0};          ///< what stands in the middle
    float angle = 40;
    Lens lens;
    std::string text;
    float textSize = 64;
    float fade = 0.25f;          ///< seconds from black and to black
    std::vector<Actor> actors;
    std::vector<Burst> bursts;

    FIELDS(Shot, seconds, stage, from, to, look, lookTo, angle, lens, text, textSize, fade, actors, bursts)
};

struct Plan : ContentRecord<Plan>
{
    glm::vec2 size{960, 444};
    std::string music;           ///< a sound of the content; silent without one
    std::vector<Shot> shots;

    FIELDS(Plan, size, music, shots)
};

class Studio
{
public:
    explicit Studio(Shot const& shot) : shot(shot), bursts(shot.bursts)
    {
        std::ranges::stable_sort(bursts, {}, &Burst::after);
        tree->Add("stage").Add<Stage>().stage = shot.stage;
        tree->Wake();
        camera.fieldOfView = shot.angle;
        camera.lens = shot.lens;
        for (auto const& actor : shot.actors)
            Cast(actor);

        auto& words = canvas.Object().AddChild("words").Add<Text>();
        words.rect.FillParent();
        words.SetStyle({.size = shot.textSize, .align = TextAlign::Center, .vertical = TextVertical::Middle, .bold = true});
        words.SetText(shot.text);
        text = words;
        auto& black = canvas.Object().AddChild("black").Add<Image>();
        black.rect.FillParent();
        cover = black;
    }

    void Show(float time)
    {
        float const share = glm::smoothstep(0.0f, 1.0f, time / shot.seconds);
        auto const eye = glm::mix(shot.from, shot.to, share), middle = glm::mix(shot.look, shot.lookTo, share);
        camera.Object().transform.SetPosition(eye);
        camera.Object().transform.SetRotation(glm::quatLookAtLH(glm::normalize(middle - eye), glm::vec3(0, 1, 0)));
        for (size_t i = 0; i < actors.size(); ++i)
            if (auto const& actor = shot.actors[i]; actor.to != glm::vec3(0))
                actors[i]->transform.SetPosition(glm::mix(actor.at, actor.to, time / shot.seconds));
        for (; begun < bursts.size() && bursts[begun].after <= time; ++begun)
            Begin(bursts[begun]);

        float const dark = shot.fade > 0 ? 1 - std::min(time, shot.seconds - time) / shot.fade : 0;
        cover->SetColor({0.02f, 0.05f, 0.07f, std::clamp(dark, 0.0f, 1.0f)});
        text->SetAlpha(glm::smoothstep(0.3f, 1.0f, time));
    }

private:
    void Cast(Actor const& actor)
    {
        auto& object = tree->Add("actor");
        object.transform.SetPosition(actor.at);
        object.transform.SetRotation(TurnBy(actor.turn));
        auto& body = object.Add<ModelInstance>();
        body.SetModel(actor.model);
        object.Add<Animator>().Play(actor.state, 0, actor.from);
        if (auto* hand = body.Node("WeaponAttach_R"); hand && actor.weapon)
            hand->AddChild("weapon").Add<ModelInstance>().SetModel(actor.weapon);
        actors.push_back(&object);
    }

    void Begin(Burst const& burst)
    {
        auto& object = tree->Add("burst");
        object.transform.SetPosition(burst.at);
        object.transform.SetRotation(TurnBy(burst.turn));
        auto& effect = object.Add<Effect>();
        effect.name = burst.effect;
        effect.tint = burst.tint;
        effect.Play();
    }

    static glm::quat TurnBy(float degrees) { return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)); }

    Shot const& shot;
    std::vector<Burst> bursts;
    size_t begun = 0;
    Own<SceneTree> tree = Make<SceneTree>("shot");
    Camera& camera = tree->Add("camera").Add<Camera>();
    Canvas& canvas = tree->Add("canvas").Add<Canvas>();
    std::vector<SceneObject*> actors;
    Ref<Text> text;
    Ref<Image> cover;
};

/// As much of the music as the movie is long; it ends softly.
void AddMusic(MovieFile& movie, std::string const& path, double seconds)
{
    auto const clip = std::make_shared<SoundClip const>(Extensions::ReadFile(ContentPath(path)));
    std::vector<std::array<float, 2>> heard(size_t(seconds * SoundRate));
    heard.resize(clip->Play()->Read(heard));
    constexpr size_t fade = 2 * SoundRate;
    for (size_t i = 0; i < std::min(fade, heard.size()); ++i)
        for (auto& sample : heard[heard.size() - 1 - i])
            sample *= float(i) / fade;
    movie.Add(heard);
}

void Film(Plan const& plan, std::string const& file)
{
    Program program({.size = glm::ivec2(plan.size), .offscreen = true});
    MovieFile movie(file, glm::ivec2(plan.size), PicturesPerSecond, !plan.music.empty());

    double seconds = 0;
    for (auto const& shot : plan.shots)
        seconds += shot.seconds;
    if (!plan.music.empty())
        AddMusic(movie, plan.music, seconds);
    for (auto const& shot : plan.shots)
    {
        Studio studio(shot);
        for (int i = 0; i < int(shot.seconds * PicturesPerSecond); ++i)
        {
            studio.Show(float(i) / PicturesPerSecond);
            program.RunFrame(1.0 / PicturesPerSecond, {});
            movie.Add(program.Screenshot());
        }
    }
    movie.Finish();
    SceneTree::EndPersistent();
}

}

int main(int count, char** arguments) { return FilmOnce(count, arguments, __FILE__, &Film); }
