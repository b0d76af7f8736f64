#include "ui/ListWindows.h"

#include "platform/content/ContentFile.h"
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

std::vector<Toggle*> OptionsIn(SceneObject const& panel)
{
    std::vector<Toggle*> options;
    for (auto const& child : panel.GetChildren())
        if (auto* option = child->Get<Toggle>())
            options.push_back(option);
    return options;
}

/// The window shows what the filter knows by number.
Toggle& AddAttribute(SceneObject& parent, int number, bool isOn)
{
    auto& toggle = AddToggle(parent, {}, isOn);
    auto& icon = *toggle.Object().FindDeep("icon");
    icon.Get<Image>()->SetSprite(Marks::Attribute(AttributeType(number)));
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

void FilterWindow::AddCriterion(LocalData::FilterCriterion& criterion)
{
    bool const hasParts = !criterion.options.empty() && !criterion.options.front().parts.empty();
    auto& row = LoadTemplate(hasParts ? "windows/FilterGroups" : "windows/FilterRow", rows->Content());
    row.Find("title")->Get<Text>()->SetText(criterion.title);
    auto& parent = *row.FindDeep("options");
    for (int number = 1; auto& option : criterion.options)
    {
        auto& toggle = criterion.kind == FilterKind::MainCategory ? AddAttribute(parent, number++, option.isOn)
                                                                  : AddToggle(parent, option.text, option.isOn);
        toggle.Object().SetActive(option.isShown);
        choices.push_back({toggle, &option});
        if (hasParts)
            AddParts(toggle, option.parts);
    }
}

/// A group takes its parts along, and is on while any of them is.
void FilterWindow::AddParts(Toggle& group, std::vector<LocalData::FilterOption>& parts)
{
    auto& cover = LoadTemplate("windows/FilterParts", *panels);
    auto& panel = *cover.Find("panel");
    auto const setParts = [&panel](bool isOn) {
        for (auto* part : OptionsIn(panel))
            part->SetIsOnWithoutNotify(isOn);
    };
    auto const follow = [&panel, &group](bool) { group.SetIsOnWithoutNotify(std::ranges::any_of(OptionsIn(panel), &Toggle::IsOn)); };
    for (auto& part : parts)
    {
        auto& toggle = AddToggle(panel, part.text, part.isOn);
        toggle.onValueChanged.Subscribe(*this, follow);
        choices.push_back({toggle, &part});
    }
    group.onValueChanged.Subscribe(*this, setParts);

    auto& clearButton = *panel.Find("clearButton")->Get<Button>();
    clearButton.Object().SetSiblingIndex(parts.size());
    clearButton.onClick.Subscribe(*this, [setParts, follow] {
        setParts(false);
        follow(false);
    });
    LetUnfold(group, cover);
}

/// They lie over the window until the player touches anything else.
void FilterWindow::LetUnfold(Toggle& group, SceneObject& cover)
{
    auto& unfold = *group.Object().Find("unfold")->Get<Toggle>();
    unfold.Object().SetActive(true);
    auto& arrow = *unfold.Object().Find("arrow")->Get<Image>();
    unfold.onValueChanged.Subscribe(*this, [&cover, &arrow](bool isOpen) {
        cover.SetActive(isOpen);
        arrow.SetSprite(Sprite::Load(ContentPath(isOpen ? "icons/up.png" : "icons/down.png")));
    });
    cover.Find("beside")->Get<Button>()->onClick.Subscribe(*this, [&unfold] { unfold.SetIsOn(false); });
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
        filter->Save();
    }
    GeneralWindow::OnPressed(code);
}

}
