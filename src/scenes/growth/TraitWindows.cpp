#include "scenes/growth/TraitWindows.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Figures.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

void TraitDrawWindow::Prepare(data::rt::FragmentNeed need)
{
    split->onChange.Subscribe(*this, [this] { yes->SetInteractable(split->IsEnough()); });
    split->ShowNone(need);
}

void TraitDrawWindow::OnPressed(WindowResult code)
{
    result = {split->Own(), split->General()};
    GeneralWindow::OnPressed(code);
}

void TraitChoiceWindow::Prepare(Traits present, Traits drawn)
{
    ShowTraits(*before, present);
    ShowTraits(*after, drawn);
}

void ShowTraits(RowList<PropertyCell>& cells, Traits const& traits)
{
    cells.Show(traits, [](PropertyCell& cell, auto const* trait) {
        cell.Show(data::rt::PageOf(*trait), data::rt::PropertyFigure(trait->value()), trait->award);
    });
}

namespace {

/// For so many fragments as the player gives; none if he'd rather not.
Task<Reply<RANDOM_REROLL_RES>> DrawForFragments(int64_t userZurId)
{
    auto const& master = RuntimeData::Instance()->GetZur(userZurId)->MasterRow();
    data::rt::FragmentNeed const need{master.rerollItemId, GeneralItemId(data::rt::GeneralItem::TraitFragment, master.rarity), master.rerollItemAmount};
    auto const answer = co_await DialogManager::Open<TraitDrawWindow>(need);
    if (answer.code != WindowResult::Ok)
        co_return {Result::Refused(ResultCode::Cancel), nullptr};
    co_return co_await Api<UnitApi>().ZurReroll(userZurId, answer.data.own, answer.data.general);
}

}

Task<> DrawTraits(int64_t userZurId)
{
    if (auto const hindrance = data::rt::HindranceOnSortie(userZurId, "振り直し"); !hindrance.empty())
    {
        co_await WindowUtility::Tell(hindrance);
        co_return;
    }
    auto drawn = co_await Api<UnitApi>().ZurWaitingTraits(userZurId);
    if (drawn && drawn->diceCode.empty())
        drawn = co_await DrawForFragments(userZurId);
    if (!drawn)
        co_return;
    SoundUtility::PlaySE(SEType::ZurReroll);
    auto present = RuntimeData::Instance()->GetZur(userZurId)->RandomProperties();
    auto traits = data::rt::PropertiesOf({drawn->randomPropertyId1, drawn->randomPropertyId2, drawn->randomPropertyId3});
    auto const choice = co_await DialogManager::Open<TraitChoiceWindow>(std::move(present), std::move(traits));
    if (choice == WindowResult::Ok || choice == WindowResult::Cancel)
        co_await Api<UnitApi>().ZurRerollConfirm(drawn->diceCode, choice == WindowResult::Ok);
}

}
