// Tells a developer more of a battle than its HUD does: hits and buffs in the log, and how large its fighters are.
#pragma once

#include "battle/hud/BattleHud.h"
#include "devkit/screens/LaunchOptions.h"

#include <set>

namespace ziz::Battle { class BattleContext; }

namespace ziz::devkit {

class BattleWatch : public Component, public Battle::BattleHud
{
public:
    void Start(Battle::BattleContext& watched, LaunchOptions const& options);

    void PopDamage(Battle::IDamageApplicable const& struck, Battle::DamageResult const& hit, bool isTakenByUnit) override;
    void Update() override;

private:
    void LogBuffs();
    void MarkSize(Battle::IDamageApplicable const& fighter);

    Ref<Battle::BattleContext> battle;
    LaunchOptions options;
    std::map<std::pair<int, std::string_view>, float> buffs;   ///< by unit and kind
    std::set<SceneObject const*> marked;
};

}
