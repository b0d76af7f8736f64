#include "scenes/missions/MissionView.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "api/SyncApi.h"
#include "app/window/DialogManager.h"
#include "data/GameDay.h"
#include "data/quest/EventData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/system/ServerConstants.h"
#include "scenes/missions/MissionWays.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"
#include "utility/Time.h"

namespace ziz {

namespace {

using data::rt::Mission;

constexpr auto Rewarded = "報酬を受け取りました。";

/// Mission by mission.
class MissionRewardWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Received";

    void Prepare(std::vector<Goods> rewards, std::string text)
    {
        message->SetText(std::move(text));
        items->enter = &Motion::EnterReward;
        items->Show(rewards, [](ItemIcon& icon, Goods const& reward) { icon.Show(data::rt::ItemContainer(reward)); });
    }

private:
    Ref<Text> message;
    Ref<RowList<ItemIcon>> items;
    Ref<ResultButton> close;

    FIELDS(MissionRewardWindow, message, items, close)
};
CONTENT_COMPONENT(MissionRewardWindow)

bool IsWaiting(Mission const& mission) { return mission.isAchieved() && !mission.isRecieved(); }
bool IsOpen(Mission const& mission) { return !mission.isAchieved() && !mission.isRecieved(); }

/// What can be received comes first, what has been received last.
std::vector<Mission> InOrder(std::vector<Mission> const& missions)
{
    std::vector<Mission> ordered;
    for (auto test : {&IsWaiting, &IsOpen})
        std::ranges::copy_if(missions, std::back_inserter(ordered), test);
    std::ranges::copy_if(missions, std::back_inserter(ordered), &Mission::isRecieved);
    return ordered;
}

/// Until missions of this kind begin anew.
std::string TimeLeft(MissionType kind)
{
    auto const now = ServerClock::NetworkDate();
    auto const left = (kind == MissionType::Weekly ? WeeklyNextTime(now) : DailyNextTime(now)) - now;
    int const days = int(std::chrono::floor<std::chrono::days>(left).count());
    return "更新まで " + (days > 0 ? fmt::format("{}日", days) : CountdownText(left));
}

}

void MissionView::Open(MissionType first, bool isSceneBack)
{
    event->SetActive(std::ranges::any_of(RuntimeData::Instance()->eventGroupData.events, &data::rt::EventData::isEventActive));
    missions->SetCells<MissionRow>("missions/Row", [this](MissionRow& row) {
        row.onReceive.Subscribe(*this, [this](int id) { Receive(id).EndWith(Token()).Forget(); });
        row.onMove.Subscribe(*this, [](int id) { OpenWay(*Master::MissionMaster::GetByMissionId(id)); });
    });
    bulk->OnClick(*this, &MissionView::ReceiveAll);
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Missions))
            ShowMissions();
    });
    int const last = kinds->Remember("Missions", int(first));
    kinds->Initialize(isSceneBack ? last : int(first), [this](int chosen, int) { ShowKind(MissionType(chosen)); });
    kinds->TakeBackKey();
}

void MissionView::OnUpdate()
{
    time->SetText(TimeLeft(kind));
}

void MissionView::ShowKind(MissionType wanted)
{
    kind = wanted;
    limitBase->SetActive(kind == MissionType::Daily || kind == MissionType::Weekly);
    beginnerBanner->SetActive(kind == MissionType::Beginner);
    ShowMissions();
    missions->ScrollTo(0);
}

void MissionView::ShowMissions()
{
    auto const all = data::rt::MissionsOf(kind);
    auto const done = std::ranges::count_if(all, [](auto const& mission) { return mission.isAchieved() || mission.isRecieved(); });
    missionNumClear->SetText(fmt::to_string(done));
    missionNumAll->SetText(fmt::format("/{}", all.size()));
    completeObj->SetActive(std::ranges::all_of(all, &Mission::isRecieved));
    missions->SetRows(InOrder(all));
    ShowBadges();
}

void MissionView::ShowBadges()
{
    bool isAnyWaiting = false;
    for (auto type : {MissionType::Daily, MissionType::Weekly, MissionType::Onetime, MissionType::Event, MissionType::Beginner})
    {
        auto const missions = data::rt::MissionsOf(type);
        auto const waiting = std::ranges::count_if(missions, IsWaiting);
        kinds->SetBadge(int(type), waiting > 0 ? fmt::to_string(waiting) : "");
        complete[size_t(type)]->SetActive(std::ranges::all_of(missions, &Mission::isRecieved));
        isAnyWaiting |= waiting > 0;
    }
    bulk->SetInteractable(isAnyWaiting);
}

Task<> MissionView::Receive(int missionId)
{
    auto const reply = co_await Api<ItemApi>().MissionReceive(missionId);
    if (reply)
        co_await DialogManager::Open<MissionRewardWindow>(reply->reward, Rewarded);
    co_await Api<SyncApi>().MissionInfo();
    missions->ScrollTo(0);
}

/// The window tells how many one request receives: it may take several.
Task<> MissionView::ReceiveAll()
{
    auto const reply = co_await Api<ItemApi>().MissionReceiveAll();
    if (!reply)
        co_return;
    auto const text = fmt::format("{}\n※{}ミッション分が一括報酬受け取り上限になります。", Rewarded, ServerConstants::Instance().missionReceiveAllLimit);
    co_await DialogManager::Open<MissionRewardWindow>(reply->reward, text);
    co_await Api<SyncApi>().MissionInfo();
    missions->ScrollTo(0);
}

}
