#include "api/Tutorial.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "api/SyncApi.h"
#include "data/system/TutorialManager.h"
#include "data/user/UserData.h"

namespace ziz::Tutorial {

namespace {

/// Others see the player by this unit.
Task<Result> ShowAs(int64_t userCharacterId, int64_t userZurId, int step)
{
    auto const pilot = UserData::Instance()->userCharacterData.getById(userCharacterId);
    return Api<ProfileApi>().UserSetTutorial(pilot ? pilot->characterId : 0, userCharacterId, userZurId, step);
}

/// The first place of the first squad.
Task<> ShowFirstUnit()
{
    auto const& places = UserData::Instance()->userOrganizeData;
    int const step = TutorialManager::Instance().RequestTutorialStep(TutorialStep::OrganizeEnd);
    if (auto const first = places.Where(&UserOrganize::organizeNumber, 1); !first.empty())
        co_await ShowAs(first.front()->userCharacterId, first.front()->userZurId, step);
}

}

Task<> Next()
{
    auto& tutorial = TutorialManager::Instance();
    if (tutorial.IsEnd())
        co_return;
    int const next = tutorial.Step() + 1;
    co_await Api<ProfileApi>().UserTutorialUpdate(next);
    tutorial.Update(next);
}

Task<> Finish()
{
    auto& tutorial = TutorialManager::Instance();
    if (tutorial.IsEnd())
        co_return;
    tutorial.Finish();
    co_await Api<ProfileApi>().UserTutorialUpdate(TutorialStep::End);
}

Task<> UserUpdate()
{
    int const step = TutorialManager::Instance().Step();
    if (step == TutorialStep::OrganizeEnd)
        co_await ShowFirstUnit();
    if (step == TutorialStep::BattleEnd)
        co_await Finish();
}

Task<> SkipAll()
{
    auto const* user = UserData::Instance();
    if (TutorialManager::Instance().IsEnd() || !user || user->userCharacterData.data.empty())
        co_return;
    auto const& zurs = user->userZurData.data;
    auto const firstZur = zurs.empty() ? 0 : zurs.front()->id;
    co_await ShowAs(user->userCharacterData.data.front()->id, firstZur, TutorialStep::End);
    co_await Api<SyncApi>().UpdateUserData();  // with the squads, which were hidden
}

}
