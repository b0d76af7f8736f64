#include "scenes/expedition/ExpeditionScene.h"

#include "api/Api.h"
#include "api/ExpeditionApi.h"
#include "api/SyncApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/expedition/ExpeditionResults.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionView)

namespace {

/// Not only a question: it costs what was to be won.
class CallBackWindow : public GeneralPurposeWindow
{
public:
    CallBackWindow() { showSeType = SEType::Warning; }
};

}

void ExpeditionView::Open(std::map<int, TeamIds> teams)
{
    team->Plan(std::move(teams));
    expeditions->SetCells<ExpeditionRow>("expedition/Row", [this](ExpeditionRow& row) {
        row.onForm.Subscribe(*this, [this](Errand errand) { team->Open(std::move(errand)); });
        row.onCallBack.Subscribe(*this, [this](Errand errand) { CallBack(std::move(errand)).Forget(); });
        row.onReceive.Subscribe(*this, [](Errand const& errand) { ReceiveExpedition(errand->record->id).Forget(); });
    });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Expeditions))
            Refresh();
    });
    team->onClosed.Subscribe(*this, [this] { Refresh(); });
    receiveAll->OnClick(*this, &ExpeditionView::ReceiveAll);
    team->SetActive(false);
    Refresh();
}

void ExpeditionView::OnUpdate()
{
    if (auto const* runtime = RuntimeData::Instance())
        receiveAll->SetInteractable(std::ranges::any_of(runtime->expeditionData.Expedtions, &data::rt::Expedition::isComplete));
}

void ExpeditionView::Refresh()
{
    auto const& runtime = *RuntimeData::Instance();
    std::vector<Errand> shown;
    for (auto const& expedition : runtime.expeditionData.Expedtions)
        shown.push_back({expedition, team->PlannedFor(expedition->master.id)});
    auto const isOut = [](Errand const& errand) { return errand->record->status >= UserExpedition::Expedition; };
    std::erase_if(shown, [](Errand const& errand) { return errand->record->status == UserExpedition::None; });
    out->SetText(fmt::format("{}/{}", std::ranges::count_if(shown, isOut), runtime.userStatus->expeditionSlotMax));
    nothing->SetActive(shown.empty());
    expeditions->SetRows(std::move(shown));
}

Task<> ExpeditionView::CallBack(Errand errand)
{
    std::string const question = "今もどると、報酬は受け取れません。\n使った燃料ももどりません。";
    std::vector<std::string> const labels{"呼びもどす", "つづける"};
    auto const answer = co_await DialogManager::Open<CallBackWindow>(question, labels);
    if (answer == WindowResult::Ok && !errand->isComplete())
        co_await Api<ExpeditionApi>().ExpeditionCancel(errand->record->id);
}

Task<> ExpeditionView::ReceiveAll() { return ReceiveExpeditions(); }

Task<> ExpeditionScene::Prepare(bool)
{
    co_await Api<SyncApi>().ExpeditionInfo();
    LoadTemplate<ExpeditionView>("expedition/Expeditions", Object()).Open(std::exchange(Argument().teams, {}));
}

Task<> ExpeditionScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
