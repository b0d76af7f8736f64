#include "scenes/organize/TrialCombat.h"

#include "battle/OpenBattle.h"
#include "data/quest/BattleData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

TrialCombat::TrialCombat(std::shared_ptr<data::rt::FollowUser> lender) : user(std::move(lender))
{
    for (int number = 1; number <= data::rt::Group::Count; ++number)
        squads[size_t(number - 1)] = LocalOrgsOf(RuntimeData::Instance()->groups[size_t(number - 1)].units);
}

void TrialCombat::Place(int groupNumber, int place)
{
    group = groupNumber;
    Borrow(squads.at(size_t(groupNumber - 1)), place, user->unit);
}

void TrialCombat::Fight(std::shared_ptr<TrialCombat> trial)
{
    constexpr int battleStageId = 400000, sortieGroup = 1;
    auto& runtime = *RuntimeData::Instance();
    auto units = UnitsOf(trial->squads[size_t(trial->group - 1)]);
    for (auto& unit : units)
        unit.supportCharacter = nullptr;  // everybody practises alone
    data::rt::OrganizeInfo::SetMockSortie(trial->group, units);
    if (!runtime.battleData.SetMock(sortieGroup, battleStageId))
        return;
    runtime.sortieSession.trial = std::move(trial);
    Battle::OpenBattle();
}

}
