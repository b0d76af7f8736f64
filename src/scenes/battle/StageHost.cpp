#include "scenes/battle/StageHost.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/sound/Sound.h"
#include "battle/SeenBattle.h"
#include "battle/flow/BattleReport.h"
#include "master/character/Sound.h"

namespace ziz::Battle {

Task<> StageHost::LoadStage(Master::BattleStageRecord const& stage)
{
    AddStage(*battle.world, stage);
    co_return;
}

void StageHost::ShowStateBar(BattleStateBarType type)
{
    if (stateBar)
        stateBar->Play(type).EndWith(stateBar->Token()).Forget();
}

void StageHost::PlaySound(BattleSound sound)
{
    static constexpr std::string_view cues[] = {"limit", "win", "lose", "drop_n", "drop_r", "drop_sr", "drop_ssr"};
    if (sound != BattleSound::LimitAlert)
        Sound::Se(Modules::Cue{"se/battle/ui", fmt::format("se_battle_ui_{}", cues[size_t(sound)])});
    else if (!std::exchange(isAlert, true))
        RepeatAlert();
}

void StageHost::StopSound(BattleSound sound) { isAlert = isAlert && sound != BattleSound::LimitAlert; }

void StageHost::RepeatAlert()
{
    constexpr float rarely = 5, often = 1, hurry = 10;
    if (!isAlert)
        return;
    Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_limit"});
    battle.timers.After(battle.time.RemainTime() > hurry ? rarely : often, [this] { RepeatAlert(); });
}

void StageHost::PlayVoice(int characterId, BattleVoice voice)
{
    auto const* lines = Master::SoundVoiceMaster::GetById(characterId);
    if (!lines)
        return;
    if (voice != BattleVoice::Start)
        Sound::StopVoice();
    int const line = voice == BattleVoice::Start ? lines->battleStart : voice == BattleVoice::Win ? lines->battleWin : lines->battleLose;
    if (line != 0)
        Sound::Voice(line);
}

void StageHost::ShowDrop(glm::vec3 place, Rarity rarity)
{
    constexpr float seconds = 12;
    static constexpr BattleSound sounds[] = {BattleSound::DropN, BattleSound::DropR, BattleSound::DropSR, BattleSound::DropSSR};
    PlaySound(sounds[size_t(rarity) - size_t(Rarity::N)]);
    if (auto* item = battle.effects.Play(fmt::format("Item_{}", ToString(rarity)), place, {.isVital = true}))
        battle.timers.After(seconds, [item = Ref(item)] {
            if (item)
                item->Stop();
        });
}

/// The last words are read before the results come.
Task<> StageHost::Finish(BattleReport report)
{
    auto const bar = stateBar;
    while (bar && bar->IsPlaying())
        co_await NextFrame();
    if (!bar)
        co_return;      // the player has left by force, and this with him
    if (isSample)
        SceneManager::Open<HomeSceneArgument>();
    else
        co_await QuestBattleHost::Finish(std::move(report));
}

}
