#include "scenes/hangar/ZurDisassembly.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Growth.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"
#include "platform/Log.h"
#include "scenes/hangar/DecompositionWindows.h"
#include "scenes/hangar/SquadPlaces.h"

namespace ziz {

CONTENT_COMPONENT(ZurDisassembly)

namespace {

/// Empty if it can be taken apart.
std::string Hindrance(data::rt::ZUR const& zur)
{
    return zur.MasterRow().cannotDisassenle ? "分解できません。" : data::rt::HindranceInUse(zur.Id(), "分解");
}

std::vector<int> SquadsWith(int64_t zurId)
{
    std::vector<int> numbers;
    for (auto const& place : UserData::Instance()->userOrganizeData.Where(&UserOrganize::userZurId, zurId))
        numbers.push_back(place->organizeNumber);
    return numbers;
}

/// One squad after the other. If a squad can't be saved, the rest is left as it is. Places that aren't saved yet are kept.
Task<bool> LeaveSquads(std::vector<int> numbers, int64_t zurId)
{
    for (int const number : numbers)
    {
        auto const result = co_await Api<UnitApi>().OrganizeLeaveGroup(number, zurId);
        if (!result)
            co_return false;
        Tracking::EngagementManager::Instance().Track("[Push]organize_update");
    }
    co_return !numbers.empty();
}

}

void ZurDisassembly::OnWake()
{
    executeButton->OnClick(*this, &ZurDisassembly::Execute);
}

void ZurDisassembly::Begin()
{
    SetActive(true);
    ShowCount();
}

void ZurDisassembly::End()
{
    marked.clear();
    SetActive(false);
}

void ZurDisassembly::ShowCount()
{
    executeButton->SetText(marked.empty() ? "分解する" : fmt::format("{}機を分解する", marked.size()));
    onChange.Send();
}

void ZurDisassembly::Mark(int64_t id)
{
    if (!IsMarked(id))
        marked.push_back(id);
    ShowCount();
}

Task<> ZurDisassembly::Turn(int64_t id)
{
    auto const zur = RuntimeData::Instance()->GetZur(id);
    if (!zur)
        co_return LogWarning("該当の機体は存在しません");
    if (std::erase(marked, id) > 0)
    {
        Log("分解予定をreset");
        ShowCount();
        co_return;
    }
    if (zur->UserData()->isLocked)
    {
        co_await WindowUtility::Show(Notice::Locked);
        co_return;
    }
    if (auto const hindrance = Hindrance(*zur); !hindrance.empty())
    {
        co_await WindowUtility::Tell(hindrance);
        co_return;
    }
    auto const squads = SquadsWith(id);
    bool const isOnScreen = std::ranges::count(SquadPlaces().Edited(), id, &LocalOrg::zurId) > 0;
    if (isOnScreen || !squads.empty())
    {
        std::string warning = "この機体は部隊またはセットに編成されています。\n\n選択すると部隊またはセットから外されます。\n選択しますか？";
        auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(std::move(warning));
        if (answer != WindowResult::Ok)
            co_return;
        bool const isFree = co_await LeaveSquads(squads, id);
        if (!isFree)
            co_return;
    }
    Log("分解予定に選択");
    Mark(id);
}

Task<> ZurDisassembly::Execute()
{
    if (marked.empty())
    {
        co_await WindowUtility::Show(Notice::NoZurSelected);
        co_return;
    }
    auto const answer = co_await DialogManager::Open<ZURDecompositionBefore>();
    if (answer != WindowResult::Ok)
        co_return;
    auto const reply = co_await Api<UnitApi>().ZurDisassembly(marked);
    if (!reply)
        co_return;
    co_await DialogManager::Open<ZURDecompositionAfter>(reply->part);
    onDone.Send();
}

}
