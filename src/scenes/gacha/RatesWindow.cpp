#include "scenes/gacha/RatesWindow.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "platform/ui/LayoutElement.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(RarityRateRow)
CONTENT_COMPONENT(UnitRateRow)
CONTENT_COMPONENT(RatesWindow)

namespace {

constexpr Rarity RarestFirst[] = {Rarity::SSR, Rarity::SR, Rarity::R, Rarity::N};

std::string Percent(float rate) { return fmt::format("{:.2f}%", rate); }

/// Of this rarity in the tenth of ten draws.
std::optional<float> RateOfTenth(data::rt::Gacha const& gacha, Rarity rarity)
{
    if (gacha.master.gachaType == GachaType::Normal)
        return std::nullopt;
    auto const rate = gacha.master.gachaType == GachaType::SSR ? &data::user::GachaProbability::probabilitySSRAbove
                                                               : &data::user::GachaProbability::probabilitySRAbove;
    float total = 0;
    for (bool const isPickup : {true, false})
        for (auto const& chance : gacha.GetRarityCharacterProbabilities(rarity, isPickup))
            total += chance.*rate;
    return total;
}

}

void RarityRateRow::Show(Rarity rarity, float usual, std::optional<float> ofTenth)
{
    letters->SetSprite(Marks::Letters(rarity));
    usualRate->SetText(Percent(usual));
    sureRate->SetText(!ofTenth ? "" : *ofTenth > 0 ? Percent(*ofTenth) : "—");
}

void UnitRateRow::OnWake()
{
    button->onClick.Subscribe(*this, [this] { onChosen.Send(unit); });
}

void UnitRateRow::Show(data::user::GachaProbability const& chance, bool isPickup)
{
    bool const isPilot = chance.characterId > 0;
    unit = {isPilot ? ItemContainerType::Character : ItemContainerType::Zur, isPilot ? chance.characterId : chance.zurId, 1};
    auto const rarity = ItemIcon::RarityOf(unit);
    ExternalResources::Show(icon, PicturePaths::Icon(unit)).Forget();
    line->SetColor(Marks::LineColor(rarity));
    letters->SetSprite(Marks::Letters(rarity));
    auto const* zur = unit.Zur();
    unitName->SetText(zur ? fmt::format("{} No.{}", zur->Name(), zur->dictionaryNumber) : unit.Name());
    unitName->Object().GetOrAdd<ContentSizeFitter>().widest = isPickup ? 350 : 450;  // the tag takes its place
    rate->SetText(Percent(chance.probability));
    pickup->SetActive(isPickup);
}

void RatesWindow::Prepare(std::shared_ptr<data::rt::Gacha> gacha)
{
    rarities->Show(RarestFirst, [&](RarityRateRow& row, Rarity rarity) { row.Show(rarity, gacha->GetRarityRates(rarity), RateOfTenth(*gacha, rarity)); });
    sureCaption->SetActive(gacha->master.gachaType != GachaType::Normal);

    std::vector<std::pair<data::user::GachaProbability, bool>> chances;
    for (auto const rarity : RarestFirst)
        for (bool const isPickup : {true, false})
            for (auto const& chance : gacha->GetRarityCharacterProbabilities(rarity, isPickup))
                chances.emplace_back(chance, isPickup);
    for (auto const& [chance, isPickup] : chances)
        chance.characterId > 0 ? pilots.push_back(chance.characterId) : zurs.push_back(chance.zurId);
    units->onNewRow = [this](UnitRateRow& row) { row.onChosen.Subscribe(*this, [this](auto const& unit) { OpenPage(unit); }); };
    units->Show(chances, [](UnitRateRow& row, auto const& chance) { row.Show(chance.first, chance.second); });

    ExternalResources::Show(picture, "Contents/Gacha/" + gacha->gachaImage()).Forget();
    gachaName->SetText(gacha->master.title);
}

void RatesWindow::OpenPage(data::rt::ItemContainer const& unit)
{
    result = {unit, unit.itemType == ItemContainerType::Character ? pilots : zurs, UnitDisplayType::Pickup};
    Press(WindowResult::Transition);
}

}
