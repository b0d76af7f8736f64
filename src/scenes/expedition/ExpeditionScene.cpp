#include "scenes/expedition/ExpeditionScene.h"

#include "api/Api.h"
#include "api/ExpeditionApi.h"
#include "api/SyncApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/quest/ExpeditionTeam.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/expedition/ExpeditionResults.h"
#include "ui/FuelWindow.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionView)

namespace {

/// Not only a question: it costs what was to be won. It stays until the server has agreed.
class CallBackWindow : public GeneralPurposeWindow
{
public:
    CallBackWindow() { showSeType = SEType::Warning; }

    void Prepare(std::shared_ptr<data::rt::Expedition> wanted)
    {
        expedition = std::move(wanted);
        GeneralPurposeWindow::Prepare("今もどると、報酬は受け取れません。\n使った燃料ももどりません。", {"呼びもどす", "つづける"});
    }

private:
    void OnPressed(WindowResult code) override { Answer(code).EndWith(Token()).Forget(); }

    Task<> Answer(WindowResult code)
    {
        if (code == WindowResult::Ok && !expedition->isComplete())
        {
            WindowWork const work(*this);
            auto const isBack = co_await Api<ExpeditionApi>().ExpeditionCancel(expedition->record->id);
            if (!isBack)
                co_return;
        }
        GeneralPurposeWindow::OnPressed(code);
    }

    std::shared_ptr<data::rt::Expedition> expedition;
};

}

void ExpeditionView::Open()
{
    expeditions->onNewRow = [this](ExpeditionRow& row) { Listen(row); };
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Expeditions))
            Refresh();
    });
    receiveAll->OnClick(*this, &ExpeditionView::ReceiveAll);
    Refresh();
}

void ExpeditionView::Listen(ExpeditionRow& row)
{
    row.front->onClick.Subscribe(*this, [this, &row] { OpenTeam(openId == row.Id() ? 0 : row.Id()); });
    row.closer->onClick.Subscribe(*this, [this] { OpenTeam(0); });
    row.callBack->onClick.Subscribe(*this, [&row] { DialogManager::Open<CallBackWindow>(row.Shown()).Forget(); });
    row.receive->onClick.Subscribe(*this, [&row] { ReceiveExpedition(row.Shown()->record->id).Forget(); });
    for (size_t place = 0; place < row.team->places.size(); ++place)
        row.team->places[place]->button->onClick.Subscribe(*this, [this, &row, place] { Choose(row.Id(), place); });
    row.team->automatic->onClick.Subscribe(*this, [this, &row] { FillByItself(row.Shown()).EndWith(Token()).Forget(); });
    row.team->depart->onClick.Subscribe(*this, [this, &row] { Send(row.Shown()).EndWith(Token()).Forget(); });
}

void ExpeditionView::OnUpdate()
{
    if (auto const* runtime = RuntimeData::Instance())
        receiveAll->SetInteractable(std::ranges::any_of(runtime->expeditionData.Expedtions, &data::rt::Expedition::isComplete));
}

void ExpeditionView::Refresh()
{
    auto shown = RuntimeData::Instance()->expeditionData.Expedtions;
    std::erase_if(shown, [](auto const& expedition) { return expedition->record->status == UserExpedition::None; });
    expeditions->Show(shown, [this](ExpeditionRow& row, auto const& expedition) {
        row.Show(expedition, planned[expedition->master.id]);
        row.SetOpen(openId);
    });
}

void ExpeditionView::OpenTeam(int expeditionId)
{
    openId = expeditionId;
    for (auto const& row : expeditions->Rows())
    {
        row->SetOpen(openId);
        if (row->Id() == openId)
            BringIntoView(*row);
    }
}

/// It has grown downwards.
void ExpeditionView::BringIntoView(ExpeditionRow const& row)
{
    constexpr float margin = 10;
    Layout::Rebuild(*scroll->content);
    auto const& view = scroll->rect;
    float const hidden = view.LocalRect().min.y + margin - row.Object().Get<RectTransform>()->RectIn(view).min.y;
    if (hidden > 0)
        scroll->content->SetAnchoredPosition(scroll->content->AnchoredPosition() + glm::vec2(0, hidden));
}

void ExpeditionView::Choose(int expeditionId, size_t place)
{
    CharacterListSceneArgument list;
    list.fromScene = Scenes::Expedition;
    list.onLeaveToListCallback = [view = Ref(this), expeditionId, place](int64_t id) {
        if (view && id > 0)
            view->Put(expeditionId, place, id);
    };
    SceneManager::OpenAbove(std::move(list));
}

void ExpeditionView::Put(int expeditionId, size_t place, int64_t pilotId)
{
    auto& chosen = planned[expeditionId][place];
    bool const isLeaving = chosen == pilotId;
    TakeOut(pilotId);
    if (!isLeaving)
        chosen = pilotId;
    Refresh();
}

void ExpeditionView::TakeOut(int64_t pilotId)
{
    for (auto& [expedition, team] : planned)
        std::ranges::replace(team, pilotId, 0);
}

Task<> ExpeditionView::FillByItself(Expedition expedition)
{
    auto const found = data::rt::FindExpeditionTeam(*expedition);
    if (found.empty())
        co_return co_await WindowUtility::Tell("条件を満たす操縦士が不足しているため\n部隊に編成することができませんでした。");
    auto& team = planned[expedition->master.id];
    for (size_t place = 0; place < found.size(); ++place)
    {
        TakeOut(found[place]->Id());
        team[place] = found[place]->Id();
    }
    Refresh();
}

Task<> ExpeditionView::Send(Expedition expedition)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const isOut = [](auto const& one) { return one->record->status >= UserExpedition::Expedition; };
    if (std::ranges::count_if(runtime.expeditionData.Expedtions, isOut) >= runtime.userStatus->expeditionSlotMax)
    {
        co_await DialogManager::Open<MomentaryMessageWindow>("<size=40>CAUTION</size>\nこれ以上遠征に出撃できません");
        co_return;
    }
    if (int const missing = data::rt::FuelFor(expedition->master) - runtime.userStatus.Stamina(); missing > 0)
    {
        co_await DialogManager::Open<FuelWindow>(missing);
        co_return;
    }
    int const id = expedition->master.id;
    auto const& team = planned[id];
    auto const isSent = co_await Api<ExpeditionApi>().ExpeditionEntry(id, std::vector<int64_t>(team.begin(), team.end()));
    if (!isSent)
        co_return;
    planned.erase(id);
    OpenTeam(0);
}

/// It closes what was open.
Task<> ExpeditionView::ReceiveAll()
{
    co_await ReceiveExpeditions();
    OpenTeam(0);
}

Task<> ExpeditionScene::Prepare(bool)
{
    co_await Api<SyncApi>().ExpeditionInfo();
    LoadTemplate<ExpeditionView>("expedition/Expeditions", Object()).Open();
}

Task<> ExpeditionScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
