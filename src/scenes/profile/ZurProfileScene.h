// A ZUR of the encyclopedia: the machine itself, what it is at its best, its history, and where it is to be had.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ZurDetailSceneArgument.h"
#include "scenes/collection/WhereToGet.h"
#include "scenes/unit/UnitPage.h"
#include "ui/MultiTouch.h"
#include "ui/Tabs.h"
#include "ui/details/WeaponWindow.h"
#include "ui/hangar/HangerSlideControl.h"

namespace ziz {

/// One of its values, of the highest that there is.
class ZurGauge : public Component
{
public:
    void Show(int value, int most);

private:
    Ref<Text> value;
    Ref<Image> fill;

    FIELDS(ZurGauge, value, fill)
};

class ZurProfile : public Component
{
public:
    /// Who comes from the encyclopedia may also see its highest values.
    void Prepare(int zurId, bool isFromCollection);
    void Enter();

    Ref<ScreenHeader> header;

private:
    void Show(Master::ZurRecord const& zur);
    void ShowPages(Master::ZurRecord const& zur);
    void ShowBest(bool isShown);
    void Step(int by);

    std::vector<int> all;                  ///< in the order of the encyclopedia
    int shownId = 0;
    bool hasEntered = false;
    std::optional<MultiTouch> touch;

    Ref<HangerSlideControl> hall;
    Ref<Image> rarity, weaponKind;
    Ref<Text> modelNumber, generation, zurName, measures, history;
    Ref<Button> previousButton, nextButton, enlargeButton, showMaxButton, hideMaxButton;
    Ref<SceneObject> values;
    Ref<ZurGauge> durability, reload;
    Ref<RowList<SkillRow>> skills;
    Ref<TabToggleController> pages;
    Ref<ScrollRect> propertyPage;
    Ref<SceneObject> historyPage;
    Ref<RowList<PropertyCell>> properties;
    Ref<WhereToGet> ways;

    FIELDS(ZurProfile, header, hall, rarity, weaponKind, modelNumber, generation, zurName, measures, history, previousButton, nextButton,
           enlargeButton, showMaxButton, hideMaxButton, values, durability, reload, skills, pages, propertyPage, historyPage, properties, ways)
};

class ZurProfileScene : public SceneBase<ZurDetailSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;
    Task<> Leave() override;

private:
    Ref<ZurProfile> view;
};

}
