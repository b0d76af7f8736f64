#include "scenes/result/DamageReportScene.h"

#include "app/motion/Motion.h"
#include "app/scene/SceneManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/BattleResultData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "scenes/result/QuestRoutes.h"
#include "ui/kit/Marks.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(DamageGauge)
CONTENT_COMPONENT(DamageReportSlot)
CONTENT_COMPONENT(DamageReportItem)
CONTENT_COMPONENT(DamageReportView)

/// Those of all units grow evenly, so that they can be compared on the way.
void DamageGauge::Show(int64_t shown, int64_t total, std::optional<int> percent)
{
    constexpr float seconds = 1;
    double const share = total > 0 ? double(shown) / double(total) : 0;
    ratio->SetActive(percent.has_value());
    TweenValue(*this, 0, 1, seconds, [=, this](float progress) {
        fill->SetFillAmount(float(share * progress));
        amount->SetText(fmt::to_string(int64_t(double(shown) * progress)));
        ratio->SetText(fmt::format("{}%", int(std::ceil(float(percent.value_or(0)) * progress))));
    });
}

void DamageReportSlot::Show(data::rt::SortiePlayerUnit const& place, Battle::CharacterReport const& report, Battle::DamageReport const& all, Shares shares)
{
    auto const unit = place.GetUnit();
    auto const& pilot = unit.character->MasterRow();
    Object().Get<Image>()->SetColor(Marks::BackColor(pilot.rarity));
    frame->SetSprite(Marks::Frame(pilot.rarity));
    ExternalResources::Show(m_CharacterImage, PicturePaths::Pilot(pilot, PilotPicture::IconSlot)).Forget();
    ExternalResources::Show(m_ZurImage, PicturePaths::Zur(unit.zur->MasterRow(), ZurPicture::Illust)).Forget();
    m_CharacterName->SetText(pilot.Name());
    m_ZurNameText->SetText(unit.zur->MasterRow().Name());
    m_lendingMark->SetActive(unit.isLending);
    caused->Show(report.TotalDamageCaused(), all.TotalDamageCaused(), shares.caused);
    suffered->Show(report.TotalDamageSuffered, all.TotalDamageSuffered(), shares.suffered);
    destroyed->Show(report.KillCount, all.TotalKillcount(), std::nullopt);
}

void DamageReportItem::Show(DamageRow const& row)
{
    ExternalResources::Show(icon, row.icon).Forget();
    itemName->SetText(row.name);
    damageCaused->SetText(fmt::to_string(row.detail.DamageCaused));
    damageCausedRate->SetText(fmt::format("{}%", row.share));
    Motion::Fill(*fill, float(row.share) / 100);
    useCount->SetText(GroupDigits(row.detail.UseCount));
    missCount->SetText(GroupDigits(row.detail.missCount));
    healAmount->SetText(GroupDigits(row.detail.HealAmount));
}

void DamageReportView::Prepare()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& result = runtime.battleResultData;
    auto const squad = runtime.sortieData.getGroup(result.sortieGroupId);
    shownReport = result.damageReport;
    std::vector<int64_t> damages, losses;
    if (squad && shownReport)
        for (auto const& place : squad->Units)
        {
            auto const report = std::ranges::find(shownReport->CharacterReports, place.record.unitId, &Battle::CharacterReport::Id);
            if (place.isEmpty() || !place.GetUnit().isValid() || report == shownReport->CharacterReports.end())
                continue;
            units.push_back({&place, &*report});
            damages.push_back(report->TotalDamageCaused());
            losses.push_back(report->TotalDamageSuffered);
        }

    auto const caused = SharesOf(damages), suffered = SharesOf(losses);
    slots->Show(std::views::iota(size_t(0), units.size()), [&](DamageReportSlot& slot, size_t i) {
        slot.Show(*units[i].place, *units[i].report, *shownReport, {caused[i], suffered[i]});
        slot.Object().Get<Button>()->onClick.Subscribe(*this, [this, i] { ShowDetail(i); });
    });
    groupNumber->SetText(std::to_string(result.sortieGroupId));
    detail->SetActive(false);
    header->onBack.Subscribe(*this, [this] { GoBack(); });
    m_NextButton->onClick.Subscribe(*this, [this] { onNext.Send(); });
}

void DamageReportView::ShowDetail(size_t slot)
{
    chosen = chosen ? std::nullopt : std::optional(slot);
    for (size_t i = 0; i < slots->Rows().size(); ++i)
        slots->Rows()[i]->SetActive(!chosen || *chosen == i);
    detail->SetActive(chosen.has_value());
    hint->SetActive(!chosen);
    if (!chosen)
        return;
    auto const unit = units[slot].place->GetUnit();
    items->Show(DamageRowsOf(*units[slot].report, *unit.character, *unit.zur));
}

void DamageReportView::GoBack()
{
    if (chosen)
        ShowDetail(*chosen);
    else
        onBack.Send();
}

Task<> DamageReportScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    auto& view = LoadTemplate<DamageReportView>("result/Report", Object());
    view.Prepare();
    view.onBack.Subscribe(*this, [this] {
        if (Argument().fromScene)
            SceneManager::Instance().UnloadTransition(*Argument().fromScene, Object());
    });
    view.onNext.Subscribe(*this, [this] {
        if (!std::exchange(isLeaving, true))
            RouteAfterBattle(Scenes::BattleResult_DamageReport).EndWith(Token()).Forget();
    });
    co_return;
}

}
