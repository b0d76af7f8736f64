// Shows machines, stages and effects in 3D, without a screen around them.
#include "battle/Duel.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/world/SampleBattle.h"
#include "devkit/world/SampleFight.h"
#include "devkit/world/TestRange.h"
#include "platform/ui/Canvas.h"
#include "platform/world/effects/EffectKind.h"

namespace ziz::devkit {

namespace {

using Words = PlayScript::Words;

/// What the commands have put up, with its camera. The next stage replaces it.
Ref<SceneObject> shown;

glm::vec3 PointAt(Words const& words, size_t place)
{
    return {NumberAt(words, place), NumberAt(words, place + 1), NumberAt(words, place + 2)};
}

SceneObject& Shown()
{
    if (!shown)
        throw PlayScript::Failure("\"stage\" or \"battle\" comes first");
    return *shown;
}

/// Screens would stand in front.
SceneObject& Clear()
{
    if (shown)
        shown->DestroyNow();
    for (auto* canvas : Canvas::Layers())
        canvas->SetActive(false);
    auto& world = SceneTree::Persistent().Add("World");
    shown = world;
    LookAtBattle(world.AddChild("Camera").Add<Camera>(), false);
    return world;
}

void ShowStage(Words const& words)
{
    AddStage(Clear(), WordAt(words, 1, "the stage"));
}

void ShowBattle(Words const& words)
{
    AddSampleBattle(Clear(), WordAt(words, 1, "the stage"), WordOr(words, 2, "first") != "second");
}

SampleFight& Fight(Battle::BattleSetup setup, bool isSeenFromBehind)
{
    auto& world = Clear();
    world.Find("Camera")->DestroyNow();
    auto& fight = world.Add<SampleFight>();
    fight.Start(std::move(setup));
    fight.Battle().camera->SetThirdPerson(isSeenFromBehind);
    return fight;
}

/// A battle that is really fought; from behind, if a third word says so.
void ShowFight(Words const& words)
{
    auto setup = Battle::SampleSetup(NumberAt(words, 1, 0), NumberAt(words, 2, 10));
    setup.isAutoMove = setup.isAutoSkill = true;
    Fight(std::move(setup), words.size() > 3);
}

/// So many of one kind come to a squad that only stands there; from behind, if a third word says so.
void ShowEnemies(Words const& words)
{
    Fight(Battle::SetupAgainst(NumberAt(words, 1, 0), NumberAt(words, 2, 1)), words.size() > 3);
}

/// Goes on when the weapon or skill begins.
Task<> ShowTrial(PlayScript&, Words const& words)
{
    constexpr int MostFrames = 60 * 60;
    Trial const trial{FindByName<TrialKind>(WordAt(words, 1, "what is tried")), NumberAt(words, 2, 0)};
    auto& battle = Fight(trial.Setup(), words.size() > 3).Battle();
    for (int frame = 0; !trial.IsRunning(battle); ++frame)
    {
        if (frame == MostFrames)
            throw PlayScript::Failure("it was never used");
        co_await NextFrame();
    }
}

void ShowMachine(Words const& words)
{
    AddMachine(Shown(), WordAt(words, 1, "the model"), {NumberAt(words, 2), 0, NumberAt(words, 3)}, NumberAt(words, 4), WordOr(words, 5, ""));
}

void ShowEffect(std::string_view name, glm::vec3 place)
{
    auto* effects = Shown().Find("Effects");
    PlayEffect(effects ? *effects : Shown().AddChild("Effects"), name, place, {0.3f, 0.8f, 1, 1});
}

/// So many of all effects, in rows of eight.
void ShowEffects(Words const& words)
{
    auto const names = EffectKind::Names();
    auto const first = NumberAt(words, 1, size_t(0)), count = NumberAt(words, 2, size_t(24));
    if (auto* old = Shown().Find("Effects"))
        old->DestroyNow();
    for (size_t i = first; i < std::min(first + count, names.size()); ++i)
        ShowEffect(names[i], {float((i - first) % 8) * 22 - 77, 0, float((i - first) / 8) * 30 - 30});
}

void LookFrom(Words const& words)
{
    Look(*Shown().GetInChildren<Camera>(), PointAt(words, 1), PointAt(words, 4));
}

Task<> CarryOut(void (*show)(Words const&), Words words)
{
    show(words);
    co_return;
}

void Add(std::string name, void (*show)(Words const&))
{
    PlayScript::AddCommand(std::move(name), [show](PlayScript&, Words const& words) { return CarryOut(show, words); });
}

}

static PlayScript::Family const family([] {
    Add("stage", &ShowStage);
    Add("battle", &ShowBattle);
    Add("fight", &ShowFight);
    Add("enemies", &ShowEnemies);
    PlayScript::AddCommand("range", &ShowTrial);
    Add("machine", &ShowMachine);
    Add("effect", [](Words const& words) { ShowEffect(WordAt(words, 1, "the effect"), PointAt(words, 2)); });
    Add("effects", &ShowEffects);
    Add("look", &LookFrom);
});

}
