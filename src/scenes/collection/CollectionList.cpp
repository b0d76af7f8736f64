#include "scenes/collection/CollectionList.h"

#include "app/sound/SoundUtility.h"
#include "framework/assets/ExternalResources.h"
#include "master/character/Nationality.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(CollectionList)

using data::rt::Catalogue;

namespace {

constexpr int extendedWeapons = -1;        ///< their tab

}

Task<> CollectedCell::Show(CollectedThing const& thing)
{
    shown = thing;
    bool const isMet = thing.IsMet();
    if (!thing.picture.empty())
        ExternalResources::Show(picture, thing.picture).Forget();
    picture->SetColor(isMet ? White : ParseColor("#808080").value());
    auto const rarity = thing.rarity.value_or(Rarity::N);
    back->SetColor(isMet ? Marks::BackColor(rarity) : ParseColor("#0f272e").value());
    frame->SetSprite(Marks::Frame(isMet ? rarity : Rarity::N));
    letters->SetActive(thing.rarity.has_value());
    letters->SetSprite(Marks::Letters(rarity));
    letters->SetAlpha(isMet ? 1 : 0.4f);
    attribute->SetActive(thing.attribute.has_value());
    attribute->Object().GetOrAdd<CanvasGroup>().alpha = isMet ? 1 : 0.4f;
    if (thing.attribute)
        attribute->Show(*thing.attribute, thing.attributeWorth);
    name->SetText(thing.name);
    number->SetText(thing.number);
    note->SetText(thing.note);
    unmet->SetActive(!isMet);
    return {};
}

void CollectionList::Prepare(Kind const& wanted)
{
    kind = wanted;
    header->helpId = kind.helpId;
    header->SetTitle(std::string(kind.title));

    cells->axis = kind.axis;
    cells->lanes = 0;
    if (kind.axis == ListAxis::Vertical)
        cells->margin = 0;  // the room beside the first cell is needed only where it lies at the edge of the screen
    cells->spacing = kind.spacing;
    MakeCells();
    sizeButton->SetActive(!kind.smallCell.empty());
    sizeButton->onClick.Subscribe(*this, [this] { TurnSize(); });
    listBar->onChange.Subscribe(*this, [this] {
        Setting().sortOrderType = listBar->Sort().sortOrderType;  // extended weapons are turned round with the others
        Setting().Save();
        ShowFromStart();
    });

    auto const elements = data::rt::Dictionary(kind.catalogue).elements;
    counted->SetText(fmt::format("集めた{}", kind.things));
    met->SetText(fmt::to_string(std::ranges::count_if(elements, [](auto const& element) { return bool(element.acquired); })));
    all->SetText(fmt::format("/{}", elements.size()));

    NameTabs();
    int const first = continents->Remember(std::string(kind.setting), 0);
    continents->Initialize(first, [this](int chosen, int) { ChooseTab(chosen); });
}

void CollectionList::MakeCells()
{
    bool const isSmall = !kind.smallCell.empty() && Setting().iconSizeIndex == 1;
    cells->SetCells<CollectedCell>(isSmall ? kind.smallCell : kind.cell, [this](CollectedCell& cell) {
        auto& button = *cell.Object().Get<Button>();
        button.onClick.Subscribe(*this, [this, &cell] {
            if (catalogue != Catalogue::ExtendedWeapons)  // these want to be held
                kind.open(cell.Shown(), catalogue);
        });
        if (kind.catalogue == Catalogue::Weapons)
            button.onLongPress.Subscribe(*this, [this, &cell] { kind.open(cell.Shown(), catalogue); });
    });
}

void CollectionList::TurnSize()
{
    SoundUtility::PlaySE(SEType::ChangeIconSizeButton);
    auto& setting = Setting();
    setting.iconSizeIndex = 1 - setting.iconSizeIndex;
    setting.Save();
    MakeCells();
    ShowFromStart();
}

void CollectionList::NameTabs()
{
    std::vector<std::pair<int, std::string>> names;
    for (auto const* one : Master::SevenContinentMaster::GetAllRecords())
        names.emplace_back(one->id, one->name);
    names.emplace_back(0, "ALL");
    if (kind.catalogue == Catalogue::Weapons)
        names.emplace_back(extendedWeapons, "拡張兵装");

    for (size_t i = 0; i < tabs.size(); ++i)
    {
        auto& tab = tabs[i]->Object();
        tab.SetActive(i < names.size());
        if (i >= names.size())
            continue;
        tab.GetOrAdd<TabToggle>().tabIndex = names[i].first;
        tab.GetInChildren<Text>(true)->SetText(names[i].second);
    }
}

void CollectionList::ChooseTab(int chosen)
{
    bool const isExtended = chosen == extendedWeapons;
    continent = std::max(chosen, 0);
    catalogue = isExtended ? Catalogue::ExtendedWeapons : kind.catalogue;
    std::string const setting = std::string(kind.setting) + (isExtended ? "Extend" : "");
    LocalData::UserSortData::Get(setting)->sortOrderType = Setting().sortOrderType;
    listBar->Use(setting, setting);
    HideForeignCountries();
    holdHint->SetActive(isExtended);
    ShowFromStart();
}

/// The player can't filter for what isn't in the list anyway.
void CollectionList::HideForeignCountries()
{
    for (auto const kindOfCountry : {FilterKind::Nationality, FilterKind::CountryOfOrigin})
        if (auto* countries = listBar->Filter().Find(kindOfCountry))
            for (auto& option : countries->options)
            {
                auto const* country = Master::NationalityMaster::GetByName(option.text);
                option.isShown = continent == 0 || !country || country->continent == continent;
            }
}

void CollectionList::ShowFromStart()
{
    auto rows = CollectedThings(catalogue, {continent, listBar->Filter(), listBar->Sort()});
    nothing->SetActive(rows.empty());
    cells->SetRows(std::move(rows));
    cells->ScrollTo(0);
}

}
