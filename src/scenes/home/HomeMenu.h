// The menu at the foot of home.
#pragma once

#include "data/runtime/MissionData.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "ui/kit/Label.h"

namespace ziz {

/// A place that the menu leads to, or the menu as a whole: whether something is new there, and until when it waits.
class HomeMenuEntry : public Component
{
public:
    void Show(data::rt::HomeBadge const& news);

private:
    Ref<Label> badge, limit;

    FIELDS(HomeMenuEntry, badge, limit)
};

/// It can be folded away. Then one button stands for all that is new.
class HomeMenu : public Component
{
public:
    void ShowNews();
    /// Hears each time that it has been folded or opened, and until then nobody can do so again.
    void SetTutorialAction(std::function<void()> action) { tutorialAction = std::move(action); }

private:
    void OnWake() override;
    void Fold(bool wanted);
    Task<> TellTutorial();
    /// How far it has sunk: 1 is out of sight.
    void Sink(float wanted);

    float sunk = 0;
    Tween folding;
    std::function<void()> tutorialAction;

    Ref<RectTransform> opened;
    Ref<Button> menuButton, foldedButton;
    Ref<HomeMenuEntry> folded, expeditionButton, missionButton, albumButton, warehouseButton, friendButton;
    Ref<HomeMenuEntry> shopButton, exchangeButton, mailBoxButton, informationButton;
    Ref<SceneObject> shopMaintenanceObject;

    FIELDS(HomeMenu, opened, menuButton, foldedButton, folded, expeditionButton, missionButton, albumButton, warehouseButton, friendButton,
           shopButton, exchangeButton, mailBoxButton, informationButton, shopMaintenanceObject)
};

}
