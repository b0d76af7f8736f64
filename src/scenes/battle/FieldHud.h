// What the player sees of a battle beside the field, and the buttons there.
#pragma once

#include "battle/BattleContext.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// One of the player's units. A touch lets him lead it.
class UnitPanel : public Component
{
public:
    void Show(Battle::PlayerUnit const& unit);
    void SetHp(float share);
    void SetLed(bool isLed) { leading->SetActive(isLed); }

    Ref<Button> button;
    int unitNumber = 0;

private:
    Ref<SceneObject> portrait, hpGauge, leading;
    Ref<Text> pilotName;

    FIELDS(UnitPanel, button, portrait, hpGauge, leading, pilotName)
};

class FieldHud : public Component
{
public:
    /// Its units must be there. The battle shows itself here from now on.
    void Show(Battle::BattleContext& battle);

    UnitPanel* PanelOf(int unit) const;
    void ShowTarget(Battle::IDamageApplicable const* target);
    void ShowTime(std::optional<float> seconds);
    void PopNumber(glm::vec3 place, std::string text, std::string_view color);

private:
    Task<> Rise(Ref<Text> number);
    void ListenToButtons();

    Ref<Battle::BattleContext> battle;
    Ref<RowList<UnitPanel>> pilots;
    Ref<SceneObject> header, numbers, time, target, gauge;
    Ref<Text> timeCountDownFrame, enemyNameText;
    Ref<Button> pause, quick, autoMove;
    bool isPaused = false, isQuick = false;

    FIELDS(FieldHud, pilots, header, numbers, time, target, gauge, timeCountDownFrame, enemyNameText, pause, quick, autoMove)
};

}
