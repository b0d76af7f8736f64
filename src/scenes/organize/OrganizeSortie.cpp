#include "scenes/organize/OrganizeSortie.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/local/UserIngameData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/BeginQuest.h"
#include "scenes/organize/OrganizeWindows.h"
#include "ui/FuelWindow.h"

namespace ziz {

namespace {

/// Empty if nothing keeps the squad here.
std::string WhyNot(OrganizeViewModel const& squad)
{
    auto const units = squad.Units();
    if (LocalDataModel::Get<LocalData::UserIngameData>()->IsQuestRunning())
        return "部隊が作戦行動中のため\n出撃できません。";
    if (data::rt::IsOnlyLent(units))
        return "貸出ユニットのみの編成のため、\n出撃できません。";
    if (std::ranges::all_of(squad.Places(), &LocalOrg::IsEmpty))
        return "部隊を編成してください。";
    if (IsBarred(squad.Stage(), units))
        return "編成制限に抵触しているため出撃できません。";
    return "";
}

}

Task<> Sortie(OrganizeViewModel& squad)
{
    constexpr int sortieSound = 6702;
    Sound::Se(sortieSound);
    auto const player = co_await Api<SyncApi>().UserInfo();
    if (!player)
        co_return;
    auto why = WhyNot(squad);
    auto const faults = FaultsOf(squad.Units(), squad.Stage().gate);
    if (why.empty() && StopSortie(faults))
    {
        co_await DialogManager::Open<OrganizeRestrictionWindow>(faults);
        co_return;
    }
    if (why.empty() && HasTraveller(squad.Units()))
        why = "遠征中の操縦士が編成されているため\n出撃できませんでした。";
    if (!why.empty())
    {
        co_await WindowUtility::Tell(why);
        co_return;
    }
    if (squad.Trial())
        co_return TrialCombat::Fight(squad.Trial());
    if (int const missing = squad.Fuel() - RuntimeData::Instance()->userStatus.Stamina(); missing > 0)
    {
        co_await DialogManager::Open<FuelWindow>(missing);
        co_return;
    }
    data::rt::OrganizeInfo::SetSortie(squad.GetEditingGroupNumber(), 0);
    co_await BeginQuest(squad.Quest(), squad.StageId());
}

}
