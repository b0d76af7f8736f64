#include "data/quest/NextSortie.h"

#include "data/local/UserIngameData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

using LocalData::LentUnit, LocalData::UserIngameData;

std::shared_ptr<NextSortie> NextSortie::Open(QuestType type, int stageId, data::rt::SortieSquads const& squads)
{
    auto const sortie = std::make_shared<NextSortie>();
    sortie->type = type;
    sortie->stageId = stageId;
    sortie->squads = squads;
    RuntimeData::Instance()->sortieSession.next = sortie;
    return sortie;
}

std::shared_ptr<NextSortie> NextSortie::Current() { return RuntimeData::Instance()->sortieSession.next.lock(); }

LentUnit const& NextSortie::Lent()
{
    auto const next = Current();
    return next ? next->lent : *LocalDataModel::Get<LocalData::UserSortieLendingData>();
}

std::shared_ptr<NextSortie> NextSortie::For(QuestType type, int stageId)
{
    auto next = Current();
    return next && next->type == type && next->stageId == stageId ? next : nullptr;
}

LentUnit NextSortie::LentTo(QuestType type, int stageId)
{
    auto const next = For(type, stageId);
    auto const quest = LocalDataModel::Get<UserIngameData>();
    bool const goes = next && (next->lent.groupNumber == quest->SortieSquad(1) || next->lent.groupNumber == quest->SortieSquad(2));
    return goes ? next->lent : LentUnit();
}

void NextSortie::HandOver(QuestType type, int stageId)
{
    auto& runtime = *RuntimeData::Instance();
    auto const next = For(type, stageId);
    runtime.sortieSession.repeat = next ? next->repeat : RepeatPlay();
    runtime.sortieSession.SetAutoPlay(runtime.sortieSession.repeat.IsOn());
    runtime.backgroundRepeatData.Clear();
    runtime.backgroundRepeatData.state = next ? next->background : data::rt::BackgroundRepeatState::None;
}

void NextSortie::Choose(data::rt::SortieSquads const& chosen)
{
    squads = chosen;
    if (IsHelped())
        EndRepeats();
    auto const remembered = LocalDataModel::Get<UserIngameData>();
    remembered->SendOut(squads.numbers[0], squads.numbers[1]);
    remembered->Save();
}

void NextSortie::Borrow(int squad, int place, LocalOrg const& unit, bool isMutualFollow)
{
    auto const copy = [](auto const& record) { return record ? std::make_shared<std::decay_t<decltype(*record)>>(*record) : nullptr; };
    auto const& user = *UserData::Instance();
    lent = {.groupNumber = squad, .unitNumber = place, .userCharacterId = unit.characterId, .userSupportId = unit.supportId,
            .userZurId = unit.zurId, .isMutualFollow = isMutualFollow, .userCharacter = copy(user.GetCharacter(unit.characterId)),
            .userSupport = copy(user.GetCharacter(unit.supportId)), .userZur = copy(user.GetZur(unit.zurId))};
    lent.userWeapon = copy(user.GetWeapon(lent.userZur ? lent.userZur->userWeaponId : 0));
    lent.userId = lent.userCharacter ? lent.userCharacter->userId : 0;
    lent.userInfo = user.GetFollow(lent.userId);  // whom chance has brought here is in no list after a restart
    EndRepeats();
}

bool NextSortie::IsHelped() const { return lent.IsValid() && std::ranges::count(squads.numbers, lent.groupNumber) > 0; }

void NextSortie::EndRepeats()
{
    repeat.Stop();
    background = data::rt::BackgroundRepeatState::None;
}

}
