// How the player sorts a list and what it shows. The setting is that of `UserSortData::Get` or `UserFilterData::Get`; Ok has kept it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/local/UserFilterData.h"
#include "data/local/UserSortData.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/ScrollRect.h"
#include "platform/ui/Toggle.h"

namespace ziz {

class SortWindow : public GeneralWindow
{
public:
    void Prepare(std::shared_ptr<LocalData::SortData> setting);

protected:
    void OnPressed(WindowResult code) override;

private:
    std::shared_ptr<LocalData::SortData> setting;
    Ref<GridLayoutGroup> choices;

    FIELDS(SortWindow, choices)
};

class FilterWindow : public GeneralWindow
{
public:
    void Prepare(std::shared_ptr<LocalData::FilterData> filter);

protected:
    void OnPressed(WindowResult code) override;

private:
    void AddCriterion(LocalData::FilterCriterion& criterion);
    void AddParts(Toggle& group, std::vector<LocalData::FilterOption>& parts);
    void LetUnfold(Toggle& group, SceneObject& cover);
    void SetAll(bool isOn);

    /// What a switch stands for, in the filter.
    struct Choice
    {
        Ref<Toggle> toggle;
        LocalData::FilterOption* option;
    };

    std::shared_ptr<LocalData::FilterData> filter;
    std::vector<Choice> choices;
    Ref<ScrollRect> rows;
    Ref<SceneObject> panels;
    Ref<Button> selectAllButton, unselectAllButton;

    FIELDS(FilterWindow, rows, panels, selectAllButton, unselectAllButton)
};

}
