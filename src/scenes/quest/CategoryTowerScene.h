// A tower with its floors.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/CategoryTowerSceneArgument.h"
#include "master/event/Hive.h"
#include "scenes/quest/StageSheet.h"
#include "ui/SnapScrollRect.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class HiveItem : public Component
{
public:
    void Show(Master::HiveStageRecord const* floor);
    Master::HiveStageRecord const& Floor() const { return *shown; }

    Ref<Button> button;

private:
    void OnWake() override;
    Task<> ShowRecords();

    Master::HiveStageRecord const* shown = nullptr;
    Ref<Button> rankingButton;
    Ref<Text> stageText, subTitleText;
    Ref<SceneObject> lit, lockObj, clearObj;

    FIELDS(HiveItem, button, rankingButton, stageText, subTitleText, lit, lockObj, clearObj)
};

/// The floor that stands in the middle is shown beside.
class CategoryTowerView : public Component
{
public:
    void Open(int hiveId);
    void OpenFloor(int stageId);

private:
    void OnWake() override;
    void ShowFloor(Master::HiveStageRecord const& floor);
    void GoUp();
    void ShowColors(int hiveId);

    int highest = 0, chosen = 0;  ///< floors

    Ref<ScreenHeader> header;
    Ref<SnapScrollRect> scroll;
    Ref<RowList<HiveItem>> floors;
    Ref<StageSheet> sheet;
    Ref<Text> titleText;
    Ref<Image> titleBaseImage, bgImage;
    Ref<Button> arrowObj;

    FIELDS(CategoryTowerView, header, scroll, floors, sheet, titleText, titleBaseImage, bgImage, arrowObj)
};

class CategoryTowerViewModel : public ViewModel, public StagePages
{
public:
    void OpenStage(QuestType, int stageId) override { view->OpenFloor(stageId); }

    Ref<CategoryTowerView> view;
};

class CategoryTowerScene : public SceneBase<CategoryTowerSceneArgument, CategoryTowerViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
