// Opens a model and plays its states and the timelines of skills, or takes pictures:
//     models [MODEL [STATE]]                         arrows turn it and go nearer, space is the next state or timeline, tab the
//                                                    next model, a click stains it, enter photographs it for an icon
//     models MODEL FILE.timeline
//     models strip FILE.png MODEL STATE              nine moments of a state
//     models battle FILE.png STAGE [second] [above]
#include "battle/effects/Highlight.h"
#include "devkit/world/SampleBattle.h"
#include "platform/Frame.h"
#include "platform/Program.h"
#include "platform/content/Animator.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Text.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/Stage.h"
#include "platform/world/TimelinePlayer.h"
#include "platform/world/render/CutOut.h"

using namespace ziz;
using namespace ziz::devkit;

namespace {

using Words = std::vector<std::string>;

constexpr glm::ivec2 Screen{1218, 562};

std::string WordAt(Words const& words, size_t index, std::string otherwise = {})
{
    return index < words.size() ? words[index] : otherwise;
}

SceneObject& AddStudio()
{
    auto& studio = SceneTree::Persistent().Add("Studio");
    studio.Add<platform::Stage>().stage = StageData::Load(ContentPath("world/stages/studio.tree"));
    return studio;
}

class Viewer
{
public:
    explicit Viewer(Words const& words) : camera(studio.AddChild("Camera").Add<Camera>()), label(AddLabel())
    {
        for (auto const& file : std::filesystem::directory_iterator(ContentPath("world/models")))
            models.push_back(file.path().stem());
        std::ranges::sort(models);
        for (auto const& file : std::filesystem::directory_iterator(ContentPath("battle/skills")))
            if (file.path().extension() == ".timeline")
                timelines.push_back(file.path());
        std::ranges::sort(timelines);
        auto const found = std::ranges::find(models, WordAt(words, 0, "zur_1000"));
        model = found == models.end() ? 0 : size_t(found - models.begin());
        Open(WordAt(words, 1));
    }

    void Handle(std::vector<InputEvent> const& input)
    {
        for (auto const& event : input)
            if (event.kind == InputKind::KeyDown)
                Press(event.key);
            else if (event.kind == InputKind::PointerDown)
                Battle::Stain(*machine, stains = (stains + 1) % (Battle::MostStains + 1));
        auto const height = distance * 0.14f;
        Look(camera, glm::vec3(std::sin(turn) * distance, height + distance * 0.15f, std::cos(turn) * distance), {0, height, 0});
    }

private:
    Text& AddLabel()
    {
        auto& canvas = studio.AddChild("Canvas").Add<Canvas>();
        auto& text = canvas.Object().AddChild("Label").Add<Text>();
        text.rect.SetAnchors({0, 1});
        text.rect.SetPivot({0, 1});
        text.rect.SetSizeDelta({2400, 80});
        return text;
    }

    void Press(Key key)
    {
        switch (key)
        {
        case Key::Left: turn -= 0.2f; break;
        case Key::Right: turn += 0.2f; break;
        case Key::Up: distance *= 0.9f; break;
        case Key::Down: distance /= 0.9f; break;
        case Key::Space: ShowNext(); break;
        case Key::Enter: Photograph(); break;
        case Key::Tab: model = (model + 1) % models.size(); Open({}); break;
        case Key::Escape: Program::Quit(); break;
        default: break;
        }
    }

    /// A state, or the file of a timeline.
    void Open(std::string const& play)
    {
        if (machine)
            machine->DestroyNow();
        machine = AddMachine(studio, models[model], {}, 0, "Idle");
        stains = 0;
        auto& animator = *machine->Get<Animator>();
        if (play.ends_with(".timeline"))
        {
            auto& player = machine->Add<TimelinePlayer>();
            player.loop = true;
            player.Bind("unit", machine.Get());
            player.Play(Timeline::Load(play));
        }
        else if (!play.empty())
            animator.Play(play);
        shown = play.empty() ? std::string(animator.StateName()) : play;
        label.SetText(fmt::format("{}  {}", models[model], std::filesystem::path(shown).stem().string()));
    }

    /// All states of the model, and those timelines that it has the states for.
    Words Plays() const
    {
        Words plays;
        auto const& animator = *machine->Get<Animator>();
        if (!animator.GetController())
            return plays;
        for (auto const& state : animator.GetController()->states)
            plays.push_back(state.name);
        auto const canPlay = [&](TimelineClip const& clip) { return clip.kind != "state" || animator.HasState(clip.name); };
        for (auto const& file : timelines)
            if (std::ranges::all_of(Timeline::Load(file)->tracks, [&](auto const& track) { return std::ranges::all_of(track.clips, canPlay); }))
                plays.push_back(file);
        return plays;
    }

    void ShowNext()
    {
        auto const plays = Plays();
        if (plays.empty())
            return;
        auto const now = std::ranges::find(plays, shown);
        Open(now == plays.end() || now + 1 == plays.end() ? plays.front() : now[1]);
    }

    /// As it stands now and is looked at, before nothing.
    void Photograph()
    {
        auto const file = fmt::format("{}_{}.png", models[model], std::filesystem::path(shown).stem().string());
        SavePng(file, CutOut(TakePicture(camera), GetFrame().size));
        label.SetText(file);
    }

    SceneObject& studio = AddStudio();
    Camera& camera;
    Text& label;
    Ref<SceneObject> machine;
    Words models, timelines;
    size_t model = 0;
    std::string shown;               ///< a state, or the file of a timeline
    int stains = 0;
    float turn = 0.4f, distance = 60;
};

void Open(Words const& words)
{
    Program program({.title = "Models", .size = Screen});
    Viewer viewer(words);
    auto const frames = GetFrame().onInput.Subscribe([&] { viewer.Handle(GetFrame().input); });
    program.Run();
}

/// From the state's beginning to its end, side by side.
void TakeStrip(Words const& words)
{
    constexpr int Moments = 9;
    Program program({.size = Screen, .offscreen = true});
    auto& studio = AddStudio();
    auto& camera = studio.AddChild("Camera").Add<Camera>();
    camera.fieldOfView = 23;
    Look(camera, {0, 40, -130}, {0, 7, 0});
    for (int i = 0; i < Moments; ++i)
    {
        auto& machine = AddMachine(studio, WordAt(words, 2), {float(i - Moments / 2) * 13, 0, 0}, 215, WordAt(words, 3));
        auto& animator = *machine.Get<Animator>();
        animator.Step(animator.StateLength() * float(i) / (Moments - 1));
        animator.speed = 0;
    }
    program.RunFrame(0.2, {});
    SavePng(WordAt(words, 1), program.Screenshot());
}

void TakeBattle(Words const& words)
{
    Program program({.size = Screen, .offscreen = true});
    AddSampleBattle(SceneTree::Persistent().Add("Battle"), WordAt(words, 2, "desert"), !std::ranges::count(words, "second"));
    LookAtBattle(SceneTree::Persistent().Add("Camera").Add<Camera>(), std::ranges::count(words, "above"));
    LetPass(0.2);
    program.RunFrame(0.001, {});
    SavePng(WordAt(words, 1), program.Screenshot());
}

}

int main(int count, char** arguments)
{
    Words const words(arguments + 1, arguments + count);
    auto const order = WordAt(words, 0);
    (order == "strip" ? TakeStrip : order == "battle" ? TakeBattle : Open)(words);
    SceneTree::EndPersistent();
}
