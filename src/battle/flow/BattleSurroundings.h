// The battle as its combat records know it.
#pragma once

#include "rules/SkillLog.h"

namespace ziz::Battle {

class BattleContext;

class BattleSurroundings final : public Surroundings
{
public:
    explicit BattleSurroundings(BattleContext& battle);

    std::span<PlayerDamageCalcParams* const> Units() const override;
    PlayerDamageCalcParams* LeastHpUnit(AttributeType attribute) const override;
    bool IsExistDeadAvoidSkill() const override;

    void ShowHeal(PlayerDamageCalcParams& record, int healed) override;
    void ShowBarrier(PlayerDamageCalcParams& record) override;
    void ShowLog(PlayerDamageCalcParams const& record, LogSkillStatus status, BuffParam const& buff) override;
    void IgnoreInLog(int abnormalId) override { log.Ignore(abnormalId); }
    void CountDamage(int64_t damage) override { windowDamage += damage; }

    /// What skills have done since both sides were set up.
    std::vector<SkillLog::Line> const& Told() const { return told; }
    void Tell(SkillLog::Line const& line) { told.push_back(line); }

    /// Damage in a second, on average since the last pause of five seconds.
    float Dps() const { return windowTime > 0 ? float(windowDamage) / windowTime : 0; }
    void UpdateDps(float seconds);

private:
    BattleContext& battle;
    SkillLog log;
    std::vector<SkillLog::Line> told;
    mutable std::vector<PlayerDamageCalcParams*> records;
    int64_t windowDamage = 0;
    int64_t lastDamage = 0;
    float windowTime = 0;
    float stopsIn = 0;
};

}
