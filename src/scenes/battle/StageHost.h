// What surrounds a battle that is seen: its ground, its words across the screen, its voices and signals.
#pragma once

#include "battle/QuestBattleHost.h"
#include "battle/hud/StateBar.h"

namespace ziz::Battle {

class StageHost final : public QuestBattleHost
{
public:
    /// A sample battle ends at home, and no server hears of it.
    StageHost(BattleContext& battle, bool isSample) : battle(battle), isSample(isSample) {}

    Ref<StateBar> stateBar;

    Task<> LoadStage(Master::BattleStageRecord const& stage) override;
    void ShowStateBar(BattleStateBarType type) override;
    void PlaySound(BattleSound sound) override;
    void StopSound(BattleSound sound) override;
    void PlayVoice(int characterId, BattleVoice voice) override;
    void ShowDrop(glm::vec3 place, Rarity rarity) override;
    Task<> Finish(BattleReport report) override;

private:
    void RepeatAlert();

    BattleContext& battle;
    bool isSample;
    bool isAlert = false;
};

}
