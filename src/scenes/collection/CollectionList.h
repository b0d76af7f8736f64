// One of the encyclopedia's lists: by continent, filtered and sorted, with how many of all the player has met.
#pragma once

#include "scenes/collection/CollectedThings.h"
#include "ui/Tabs.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/list/ListBar.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class CollectedCell : public ListCell<CollectedThing>
{
public:
    Task<> Show(CollectedThing const& thing) override;
    CollectedThing const& Shown() const { return shown; }

private:
    CollectedThing shown;
    Ref<Image> back, picture, frame, letters;
    Ref<AttributeMark> attribute;
    Ref<Text> name, number, note;
    Ref<SceneObject> unmet;

    FIELDS(CollectedCell, back, picture, frame, letters, attribute, name, number, note, unmet)
};

class CollectionList : public Component
{
public:
    struct Kind
    {
        data::rt::Catalogue catalogue;
        std::string_view things, title, setting, cell;
        std::string_view smallCell = {};   ///< the player may choose it, to see more at a glance
        int helpId = 0;
        ListAxis axis = ListAxis::Horizontal;
        glm::vec2 spacing{12};
        void (*open)(CollectedThing const& thing, data::rt::Catalogue catalogue);
    };
    void Prepare(Kind const& wanted);

private:
    void NameTabs();
    LocalData::SortData& Setting() const { return *LocalData::UserSortData::Get(kind.setting); }
    void TurnSize();
    void MakeCells();
    void ChooseTab(int chosen);
    void HideForeignCountries();
    void ShowFromStart();

    Kind kind{};
    data::rt::Catalogue catalogue{};       ///< weapons have a second one
    int continent = 0;

    Ref<ScreenHeader> header;
    Ref<TabToggleController> continents;
    std::vector<Ref<Toggle>> tabs;
    Ref<ListBar> listBar;
    Ref<Button> sizeButton;
    Ref<RecyclingList> cells;
    Ref<Text> counted, met, all;
    Ref<SceneObject> holdHint, nothing;

    FIELDS(CollectionList, header, continents, tabs, listBar, sizeButton, cells, counted, met, all, holdHint, nothing)
};

}
