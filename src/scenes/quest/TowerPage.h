// The towers that can be climbed now.
#pragma once

#include "master/event/Hive.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Towers are entered for one day. False after the player has been told that a new one has begun, on his way to today's towers.
Task<bool> IsStillTowerDay();

class HiveTab : public Component
{
public:
    void Show(Master::HiveRecord const* tower);
    void ShowToday();
    int HiveId() const { return shown->id; }

    Ref<Button> button;

private:
    Master::HiveRecord const* shown = nullptr;
    Ref<Image> tabImage;
    Ref<Text> clearStageText, heldText;
    Ref<Label> playableTimes;
    Ref<SceneObject> closeDayObj;

    FIELDS(HiveTab, button, tabImage, clearStageText, heldText, playableTimes, closeDayObj)
};

class TowerPage : public Component
{
public:
    void Show();
    /// Which ones are open may change with the game's day.
    void ShowToday();

private:
    static Task<> Enter(int hiveId);

    Ref<RowList<HiveTab>> towers;

    FIELDS(TowerPage, towers)
};

}
