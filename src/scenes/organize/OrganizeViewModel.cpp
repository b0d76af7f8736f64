#include "scenes/organize/OrganizeViewModel.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/UntilCalm.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/local/UserIngameData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"
#include "master/character/Sound.h"

namespace ziz {

using data::rt::FollowUser;

namespace {

void SayHello(int64_t characterId)
{
    auto const pilot = RuntimeData::Instance()->GetCharacter(characterId);
    auto const* voices = pilot ? Master::SoundVoiceMaster::GetById(pilot->CharacterId()) : nullptr;
    if (voices && voices->organize != 0)
        Sound::Voice(voices->organize);
}

/// The list in which he was chosen closes now, and windows with it.
Task<> TellThatHeSupports()
{
    co_await NextFrame();
    co_await UntilCalm();
    co_await WindowUtility::Tell("操縦士が既にサポート操縦士としてセットされています。\n");
}

}

void OrganizeViewModel::Prepare(OrganizeSceneArgument const& argument)
{
    auto& session = RuntimeData::Instance()->sortieSession;
    if (argument.isReturnMockCombat)
    {
        constexpr int formedSound = 6703;
        trial = std::exchange(session.trial, nullptr);
        Sound::Se(formedSound);
    }
    else if (argument.trialUnit)
    {
        trial = std::make_shared<TrialCombat>(argument.trialUnit);
        trial->page = argument.trialPage;
    }
    Open(argument);
    Load(trial && trial->group > 0 ? trial->group : argument.groupNumber);
}

void OrganizeViewModel::Open(OrganizeSceneArgument const& argument)
{
    stageId = argument.stageId;
    questType = argument.questType;
    otherSquad = argument.otherSquadNum;
    auto demands = stageId > 0 ? data::rt::DemandsOf(questType, stageId) : std::nullopt;
    sortieMode = trial ? SortieMode::MockCombat : demands ? argument.sortieMode : SortieMode::Off;
    stage = demands && !trial ? std::move(*demands) : data::rt::StageDemands();
    sortie = sortieMode == SortieMode::Normal ? NextSortie::Open(questType, stageId) : nullptr;
    onChosen = argument.onChosen;
}

void OrganizeViewModel::Choose() const
{
    if (onChosen)
        onChosen(group);
}

void OrganizeViewModel::Load(int number)
{
    group = number;
    isEditing = false;
    places = trial ? trial->squads.at(size_t(group - 1)) : SavedSquad(group);
    onChange.Send();
}

int OrganizeViewModel::Fuel() const
{
    bool const isMutual = IsLentByFriend();
    return sortieMode == SortieMode::Off || trial ? data::rt::FuelOf(Units(), isMutual) : FuelToBegin(stage, Units(), isMutual);
}

std::shared_ptr<FollowUser> OrganizeViewModel::Lender() const
{
    auto const units = Units();
    auto const lent = std::ranges::find_if(units, [](auto const& unit) { return unit.isLending && unit.character; });
    if (lent == units.end())
        return nullptr;
    auto const& user = *UserData::Instance();
    for (auto const* list : {&user.userFollowData, &user.userFollowerData, &user.userFollowQuestData, &user.userFollowFoundData})
        if (auto const record = list->followUserList.Get(lent->character->UserData()->userId))
        {
            auto const lender = std::make_shared<FollowUser>(record, *list);
            lender->unit = *lent;  // he may lend another one by now
            return lender;
        }
    return nullptr;
}

bool OrganizeViewModel::IsLentByFriend() const
{
    auto const lender = Lender();
    return lender && lender->IsMutual();
}

void OrganizeViewModel::ChangeGroup(int number)
{
    if (!isEditing)
        Load(number);
}

void OrganizeViewModel::BeginEditing(bool isToReplace)
{
    if (!std::exchange(isEditing, true))
        isReplacing = isToReplace;
    onChange.Send();
}

void OrganizeViewModel::Edit(std::function<void(LocalOrgs&)> const& change)
{
    change(places);
    BeginEditing();
}

void OrganizeViewModel::FillBest(AttributeType preferred)
{
    auto const formed = LocalOrgsOf(data::rt::BestSquad(Units(), preferred, otherSquad));
    Edit([&](LocalOrgs& squad) {
        for (size_t i = 0; i < formed.size(); ++i)
            if (!trial || !squad[i].isMercenary)
                squad[i] = formed[i];
    });
    isFilledBest = true;
}

void OrganizeViewModel::Restore()
{
    isFilledBest = false;
    Load(group);
}

Task<bool> OrganizeViewModel::Save()
{
    if (trial)
    {
        trial->squads.at(size_t(group - 1)) = places;
        Load(group);
        co_return true;
    }
    auto const result = co_await Api<UnitApi>().OrganizeSaveGroup(group, places, IsLentByFriend());
    if (result)
        Tracking::EngagementManager::Instance().Track(isFilledBest ? "[Push]organize_auto_update" : "[Push]organize_update");
    Restore();
    co_return bool(result);
}

void OrganizeViewModel::Select(int chosenPlace, OrganizeItem chosenItem)
{
    place = chosenPlace;
    item = chosenItem;
}

bool OrganizeViewModel::IsAway() const
{
    if (trial || !LocalDataModel::Get<LocalData::UserIngameData>()->IsOut(group))
        return false;
    WindowUtility::Show(Notice::SquadIsOut).Forget();
    return true;
}

void OrganizeViewModel::PlaceTrialUnit()
{
    trial->Place(group, place);
    Load(group);
}

void OrganizeViewModel::SetDecideId(int64_t id)
{
    bool const isNewPilot = item == OrganizeItem::Character && places[size_t(place)].characterId != id;
    if (isNewPilot && SupportsAnother(places, place, id))
        return TellThatHeSupports().Forget();
    Edit([&](LocalOrgs& squad) { Put(squad, place, item, id); });
    if (isNewPilot)
        SayHello(id);
}

void OrganizeViewModel::SetMercenaryUnit(std::shared_ptr<FollowUser> user)
{
    if (trial)
        trial->user = user;
    Edit([&](LocalOrgs& squad) { Borrow(squad, place, user->unit); });
}

void OrganizeViewModel::ReloadOrganize()
{
    if (!trial && !isEditing)
        return Load(group);
    Refresh(places);
    onChange.Send();
}

int64_t OrganizeViewModel::GetSelectElementId(OrganizeItem asked) const
{
    auto unit = places[size_t(place)];
    return unit.Held(asked);
}

bool OrganizeViewModel::CheckFollowFollowerRestriction(FollowUser const& user) const
{
    return data::rt::WouldBreak(stage, places, place, LocalOrgOf(user.unit));
}

Task<bool> OrganizeViewModel::AskToRestore()
{
    SoundUtility::PlaySE(SEType::BackButton);
    bool const isMeant = co_await Agrees("ユニットの配置情報の変更を破棄して\n変更前の状態に戻しますか？");
    if (isMeant)
        Restore();
    co_return isMeant;
}

void OrganizeViewModel::OnHome()
{
    static constexpr auto leave = [](Ref<OrganizeViewModel> squad) -> Task<> {
        bool const mayLeave = co_await MayLeaveSquad(*squad);
        if (mayLeave)
            SceneManager::Open<HomeSceneArgument>();
    };
    leave(Ref(this)).Forget();
}

Task<bool> Agrees(std::string_view question)
{
    std::string const text(question);
    auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(text);
    co_return answer == WindowResult::Ok;
}

Task<bool> MayLeaveSquad(OrganizeViewModel const& squad)
{
    if (!squad.IsEditing())
        co_return true;
    constexpr std::string_view question = "変更を破棄して移動しますか?";
    co_return co_await Agrees(question);
}

}
