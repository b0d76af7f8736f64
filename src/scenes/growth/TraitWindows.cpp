#include "scenes/growth/TraitWindows.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Figures.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

void TraitDrawWindow::Prepare(int64_t userZurId)
{
    zurId = userZurId;
    auto const& master = RuntimeData::Instance()->GetZur(zurId)->MasterRow();
    split->onChange.Subscribe(*this, [this] { yes->SetInteractable(split->IsEnough()); });
    split->ShowNone({master.rerollItemId, GeneralItemId(data::rt::GeneralItem::TraitFragment, master.rarity), master.rerollItemAmount});
}

void TraitDrawWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Draw().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

Task<> TraitDrawWindow::Draw()
{
    WindowWork const work(*this);
    auto const reply = co_await Api<UnitApi>().ZurReroll(zurId, split->Own(), split->General());
    if (!reply)
        co_return;
    result.drawn = reply.content;
    GeneralWindow::OnPressed(WindowResult::Ok);
}

void TraitChoiceWindow::Prepare(int64_t userZurId, std::shared_ptr<RANDOM_REROLL_RES const> drawn)
{
    diceCode = drawn->diceCode;
    ShowTraits(*before, RuntimeData::Instance()->GetZur(userZurId)->RandomProperties());
    ShowTraits(*after, data::rt::PropertiesOf({drawn->randomPropertyId1, drawn->randomPropertyId2, drawn->randomPropertyId3}));
}

Task<> TraitChoiceWindow::Decide(WindowResult code)
{
    WindowWork const work(*this);
    auto const isDecided = co_await Api<UnitApi>().ZurRerollConfirm(diceCode, code == WindowResult::Ok);
    if (isDecided)
        GeneralWindow::OnPressed(code);
}

void ShowTraits(RowList<PropertyCell>& cells, Traits const& traits)
{
    cells.Show(traits, [](PropertyCell& cell, auto const* trait) {
        cell.Show(data::rt::PageOf(*trait), data::rt::PropertyFigure(trait->value()), trait->award);
    });
}

Task<> DrawTraits(int64_t userZurId)
{
    if (auto const hindrance = data::rt::HindranceOnSortie(userZurId, "振り直し"); !hindrance.empty())
    {
        co_await WindowUtility::Tell(hindrance);
        co_return;
    }
    auto const waiting = co_await Api<UnitApi>().ZurWaitingTraits(userZurId);
    if (!waiting)
        co_return;
    auto drawn = waiting.content;
    if (drawn->diceCode.empty())
    {
        auto const answer = co_await DialogManager::Open<TraitDrawWindow>(userZurId);
        drawn = answer.data.drawn;
    }
    if (drawn)
        co_await DialogManager::Open<TraitChoiceWindow>(userZurId, drawn);
}

}
