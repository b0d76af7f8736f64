#include "ui/ListWindows.h"

#include "platform/content/Template.h"
#include "platform/ui/Text.h"
#include "ui/kit/Marks.h"

namespace ziz {

namespace {

Toggle& AddToggle(SceneObject& parent, std::string text, bool isOn)
{
    auto& toggle = LoadTemplate<Toggle>("windows/Option", parent);
    toggle.Object().GetInChildren<Text>(true)->SetText(std::move(text));  // the window is not shown yet
    toggle.SetIsOnWithoutNotify(isOn);
    return toggle;
}

/// The window shows what the filter knows by number.
Toggle& AddAttribute(SceneObject& parent, int number, bool isOn)
{
    auto const attribute = AttributeType(number);
    auto& toggle = AddToggle(parent, std::string(ToLabelName(attribute)), isOn);
    auto& icon = *toggle.Object().FindDeep("icon");
    icon.Get<Image>()->SetSprite(Marks::Attribute(attribute));
    icon.SetActive(true);
    return toggle;
}

}

void SortWindow::Prepare(std::shared_ptr<LocalData::SortData> wanted)
{
    setting = std::move(wanted);
    auto& parent = choices->Object();
    while (!parent.GetChildren().empty())
        parent.GetChildren().back()->DestroyNow();  // the layout's example
    auto& group = parent.GetOrAdd<ToggleGroup>();
    for (int index = 0; auto const label : setting->Labels())
        AddToggle(parent, std::string(label), index++ == setting->index).group = group;
}

void SortWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
    {
        auto const& toggles = choices->Object().GetChildren();
        auto const chosen = std::ranges::find_if(toggles, [](auto const& child) { return child->template Get<Toggle>()->IsOn(); });
        setting->index = chosen == toggles.end() ? 0 : int(chosen - toggles.begin());
        setting->Save();
    }
    GeneralWindow::OnPressed(code);
}

void FilterWindow::Prepare(std::shared_ptr<LocalData::FilterData> wanted)
{
    filter = std::move(wanted);
    for (auto& criterion : filter->criteria)
        AddCriterion(criterion);
    selectAllButton->onClick.Subscribe(*this, [this] { SetAll(true); });
    unselectAllButton->onClick.Subscribe(*this, [this] { SetAll(false); });
}

/// Options that have parts become rows of their own.
void FilterWindow::AddCriterion(LocalData::FilterCriterion& criterion)
{
    bool const hasParts = !criterion.options.empty() && !criterion.options.front().parts.empty();
    if (!hasParts)
        return AddRow(criterion.title, criterion.options, criterion.kind);
    for (auto& option : criterion.options)
        AddRow(option.text, option.parts, criterion.kind);
}

void FilterWindow::AddRow(std::string const& title, std::vector<LocalData::FilterOption>& options, FilterKind kind)
{
    auto& row = LoadTemplate("windows/FilterRow", rows->Content());
    row.Find("title")->Get<Text>()->SetText(title);
    for (int number = 1; auto& option : options)
    {
        auto& parent = *row.Find("options");
        auto& toggle = kind == FilterKind::MainCategory ? AddAttribute(parent, number++, option.isOn)
                                                        : AddToggle(parent, option.text.empty() ? "オン" : option.text, option.isOn);
        toggle.Object().SetActive(option.isShown);
        choices.push_back({toggle, &option});
    }
}

/// Also the options that the player doesn't see here: other tabs of the same list show them.
void FilterWindow::SetAll(bool isOn)
{
    for (auto const& choice : choices)
        choice.toggle->SetIsOnWithoutNotify(isOn);
}

void FilterWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
    {
        for (auto const& choice : choices)
            choice.option->isOn = choice.toggle->IsOn();
        for (auto& criterion : filter->criteria)
            for (auto& option : criterion.options)
                if (!option.parts.empty())
                    option.isOn = std::ranges::any_of(option.parts, &LocalData::FilterOption::isOn);
        filter->Save();
    }
    GeneralWindow::OnPressed(code);
}

}
