#include "devkit/play/FormationCommands.h"

#include "api/RankingRecords.h"
#include "app/scene/SceneManager.h"
#include "app/scene/ScreenContracts.h"
#include "data/quest/SquadRules.h"
#include "data/runtime/FollowUser.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/ScreenCommands.h"

namespace ziz::devkit {

std::shared_ptr<data::rt::FollowUser> Lender()
{
    auto lenders = data::rt::FollowUsers(UserData::Instance()->userFollowQuestData);
    std::erase_if(lenders, [](auto const& lender) { return !lender->unit.isValid(); });
    if (lenders.empty())
        throw PlayScript::Failure("nobody lends a unit");
    // They come by chance, which must not decide whether the player is asked to follow one: a stranger if there is any.
    auto const stranger = std::ranges::find_if(lenders, [](auto const& lender) { return !lender->userData->isFollow; });
    return stranger != lenders.end() ? *stranger : lenders.front();
}

namespace {

/// The player's first squad as others would see it.
std::shared_ptr<RankedSquad> SampleRecord()
{
    auto record = std::make_shared<RankedSquad>();
    auto const power = data::rt::PowerOf(RuntimeData::Instance()->groups.front().units);
    record->stamina = 24;
    record->power = {.character = power[0], .support = power[1], .zur = power[2], .weapon = power[3]};
    for (int place = 1; auto const& unit : RuntimeData::Instance()->groups.front().units)
        if (unit.isValid())
            record->organizeView.push_back({.unitNumber = place++,
                                            .characterId = unit.character->CharacterId(),
                                            .characterLevel = unit.character->Level(),
                                            .characterExceedLimitStage = unit.character->ExceedLimitStage(),
                                            .zurId = unit.zur->ZurId()});
    return record;
}

/// formation trial | record | QUEST STAGE [choose]
Task<> OpenFormation(PlayScript&, PlayScript::Words const& words)
{
    OrganizeSceneArgument argument;
    if (WordAt(words, 1, "whose squads") == "trial")
        argument.trialUnit = Lender();
    else if (words[1] == "record")
    {
        argument.timeAttackOrganizeInfo = SampleRecord();
        argument.timeAttackReportParam = std::make_shared<TIMEATTACK_REPORT_REQ>();
        argument.recordTitle = "0:42";
    }
    else
    {
        argument.questType = FindByName<QuestType>(words[1]);
        argument.stageId = NumberAt(words, 2, 0);
        argument.sortieMode = words.back() == "choose" ? SortieMode::Simulation : SortieMode::Normal;
    }
    SceneManager::Open(std::move(argument), true);
    return UntilShown(Scenes::Organize);
}

/// borrow
Task<> Borrow(PlayScript&, PlayScript::Words const&)
{
    auto* formation = SceneManager::Instance().GetViewModel<Formation>();
    if (!formation)
        throw PlayScript::Failure("no squad is shown");
    formation->SetMercenaryUnit(Lender());
    return {};
}

}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("formation", Opens(OpenFormation));
    PlayScript::AddCommand("borrow", Borrow);
});

}
