// What the player sees while he holds the battle: his squad, the sound, the camera, and the way out.
#pragma once

#include "app/window/MessageWindow.h"
#include "battle/BattleContext.h"
#include "ui/Tabs.h"
#include "ui/kit/RowList.h"

namespace ziz::Battle {

class PausedUnit : public Component
{
public:
    /// `share` of its hit points is left.
    void Show(UnitStats const& unit, float share);

private:
    Ref<SceneObject> portrait, noSignal, alert;
    Ref<Image> hpGauge;

    FIELDS(PausedUnit, portrait, noSignal, alert, hpGauge)
};

/// Ok goes on with the battle.
class PauseWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "battle/Pause";

    struct ResultData
    {
        bool isRetreat = false;
    };
    ResultData result;

    void Prepare(Ref<BattleContext> battle);
    bool PushTargetButtonByBackKey() override;

private:
    Task<> AskToRetreat();

    bool isMock = false;
    Ref<TabToggleController> tabs;
    std::vector<Ref<SceneObject>> pages;
    Ref<RowList<PausedUnit>> units;
    Ref<SceneObject> time;
    Ref<Text> timeLimitText;
    Ref<Button> retireButton;

    FIELDS(PauseWindow, tabs, pages, units, time, timeLimitText, retireButton)
};

/// Is he sure? A battle that counts is lost by it.
class RetreatWindow : public MessageWindow
{
public:
    void Prepare(bool isMock);
};

}
