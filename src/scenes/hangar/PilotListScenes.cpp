#include "scenes/hangar/PilotListScenes.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "api/UnitApi.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/FollowFollowerSortieSceneArgument.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/quest/ExpeditionTeam.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/hangar/BookingWindows.h"
#include "scenes/hangar/ListScene.h"

namespace ziz {

using data::rt::Character;

namespace {

constexpr int pilotHelp = 81, supportHelp = 84;

constexpr UnitList::Kind pilots{.filter = "CharacterList", .sort = "CharacterList", .cell = "hangar/PilotCell"};
constexpr UnitList::Kind towerPilots{.filter = "HiveCharacterList", .sort = "CharacterList", .cell = "hangar/PilotCell"};
constexpr UnitList::Kind supports{.filter = "CharacterListSupport", .sort = "CharacterListSupport", .cell = "hangar/PilotCell"};

/// Only there he hears that a long touch shows a pilot's page.
bool OffersPages(std::optional<Scenes> from) { return from == Scenes::Organize || from == Scenes::Mypage_MyPage; }

/// The pilot in another place whom this one supports already; 0 for none.
int64_t SupportedBy(int64_t supportId, int64_t exceptId)
{
    SquadPlaces const places;
    int64_t supported = 0;
    for (auto const& place : places.Edited())
        if (place.characterId != exceptId && place.supportId == supportId)
            supported = place.characterId;
    return supported;
}

}

template <class TArgument>
Task<> PilotPicker<TArgument>::Leave()
{
    auto const& argument = this->Argument();
    if (argument.onLeaveCallback)
        argument.onLeaveCallback(isChanged);
    if (argument.onLeaveToListCallback)
        argument.onLeaveToListCallback(chosenId);
    if (view)
        Api<UnitApi>().CharacterClearFlags(view->Ids()).Forget();
    co_return;
}

/// Who serves in the squad may have grown on his page.
template <class TArgument>
void PilotPicker<TArgument>::Close()
{
    if (auto* formation = OpenFormation(); formation && this->Argument().fromScene == Scenes::Organize)
        formation->ReloadOrganize();
    Ways::Back(this->Object());
}

template <class TArgument>
void PilotPicker<TArgument>::Decide(int64_t id, OrganizeItem item)
{
    FillPlace(item, id);
    isChanged = true;
    chosenId = id;
    Close();
}

template <class TArgument>
Task<> PilotPicker<TArgument>::Lend(int64_t pilotId, int64_t supportId)
{
    auto const zurId = RuntimeData::Instance()->userStatus->unitZurId;
    auto const result = co_await Api<ProfileApi>().UserRegisterUnit(pilotId, supportId, zurId);
    isChanged = bool(result);
    Close();
}

Task<> CharacterListScene::Prepare(bool)
{
    auto const& argument = Argument();
    if (argument.onPrepareCallback)
        argument.onPrepareCallback();
    if (argument.fromScene == Scenes::Expedition)
        travellers = data::rt::Travellers();

    bool const isForLooking = !argument.fromScene || argument.fromScene == Scenes::Hunger_HungerTop;
    view = OpenList<PilotList>(Object(), "hangar/PilotList", pilotHelp);
    view->borrowButton->SetActive(argument.useMercenary);
    view->borrowButton->onClick.Subscribe(*this, [this] { OpenLenders(); });
    view->header->SetTitle(isForLooking ? "操縦士" : "操縦士を選ぶ");
    view->header->onBack.Subscribe(*this, [this] { Close(); });
    if (argument.isHive)
        view->ShowNote("塔の属性に合う操縦士から選べます。");
    if (OffersPages(argument.fromScene))
        view->ShowHoldHint();
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(id); });
    view->onHold.Subscribe(*this, [this, isForLooking](int64_t id) {
        SoundUtility::PlaySE(SEType::Open);
        ShowStatus(id, isForLooking ? view->Ids() : std::vector<int64_t>());
    });
    view->Prepare(argument.isHive ? towerPilots : pilots, [this](ListSetting const& setting) {
        return ListedPilots(setting, Aim(), [this](Character const& pilot) { return IsListed(pilot); });
    });
    co_return;
}

ListAim CharacterListScene::Aim() const
{
    auto aim = Argument().fromScene == Scenes::Organize ? AimOf(OrganizeItem::Character) : ListAim();
    aim.eventId = Argument().isEvent ? RuntimeData::Instance()->candidateEventId : 0;
    return aim;
}

/// Towers want pilots of one attribute. Who stands in the place already is shown all the same.
bool CharacterListScene::IsListed(Character const& pilot) const
{
    if (travellers.contains(pilot.Id()) || (Argument().isWithoutSortie && data::rt::IsPilotOnSortie(pilot.Id())))
        return false;
    int const wanted = Argument().hiveCharacterCategory;
    bool const isAnyWelcome = !Argument().isHive || wanted == -1 || wanted == int(AttributeType::NONE);
    return isAnyWelcome || int(pilot.MasterRow().attribute) == wanted || pilot.Id() == AimOf(OrganizeItem::Character).chosen;
}

void CharacterListScene::Choose(int64_t id)
{
    switch (Argument().fromScene.value_or(Scenes::Hunger_HungerTop))
    {
    case Scenes::Organize: return Decide(id, OrganizeItem::Character);
    case Scenes::Expedition:
        chosenId = id;
        return Close();
    case Scenes::Mypage_MyPage: return AskToLend(id).EndWith(Token()).Forget();
    default: return ShowStatus(id, view->Ids());
    }
}

/// From there, back leads here again. Who borrows a unit is done with the list.
void CharacterListScene::OpenLenders()
{
    FollowFollowerSortieSceneArgument argument;
    argument.fromScene = Argument().fromScene;
    argument.onChosen = [list = Ref(SceneManager::Instance().FindAppendSceneInstance(Object()))](std::shared_ptr<data::rt::FollowUser> user) {
        if (auto* formation = OpenFormation())
            formation->SetMercenaryUnit(std::move(user));
        if (list)
            SceneManager::Instance().UnloadAppendScene(list.Get());
    };
    SceneManager::OpenAbove(std::move(argument));
}

/// His support stays if he can support the new one.
Task<> CharacterListScene::AskToLend(int64_t id)
{
    bool const isSure = co_await Confirm("この操縦士を貸出ユニットに登録しますか？");
    if (!isSure)
        co_return;
    auto const& runtime = *RuntimeData::Instance();
    auto const pilot = runtime.GetCharacter(id), support = runtime.GetCharacter(runtime.userStatus->unitSupportCharacterId);
    bool const canHelp = pilot && support && support->Id() != id && support->MasterRow().attribute == pilot->MasterRow().attribute;
    int64_t const supportId = canHelp ? support->Id() : 0;
    co_await Lend(id, supportId);
}

void CharacterListScene::ShowStatus(int64_t id, std::vector<int64_t> const& others)
{
    CharacterParameterSceneArgument argument;
    argument.fromScene = Scenes::Hunger_CharacterList;
    argument.characterId = id;
    for (auto const each : others)
        argument.characterIdList.push_back({each, 0});
    SceneManager::OpenAbove(std::move(argument));
}

Task<> SupportCharacterListScene::Prepare(bool)
{
    auto const& argument = Argument();
    if (argument.onPrepareCallback)
        argument.onPrepareCallback();
    view = OpenList<PilotList>(Object(), "hangar/PilotList", supportHelp);
    view->borrowButton->SetActive(false);
    view->header->SetTitle("サポートを選ぶ");
    view->header->onBack.Subscribe(*this, [this] { Close(); });
    if (RuntimeData::Instance()->GetCharacter(argument.characterId))
        view->ShowNote("同じ属性から選べます。能力の5%が加わります。");
    if (OffersPages(argument.fromScene))
        view->ShowHoldHint();
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(id).EndWith(Token()).Forget(); });
    view->onHold.Subscribe(*this, [this](int64_t id) { ShowStatus(id); });
    view->Prepare(supports, [argument](ListSetting const& setting) {
        auto aim = argument.fromScene == Scenes::Organize ? AimOf(OrganizeItem::Support) : ListAim();
        aim.chosen = argument.supportId;
        return ListedPilots(setting, aim, [&](Character const& pilot) {
            int const attribute = argument.supportCharacterCategory;
            return pilot.Id() != argument.characterId && (attribute == -1 || int(pilot.MasterRow().attribute) == attribute);
        });
    });
    co_return;
}

/// Nobody fights and supports in one squad, and who supports another pilot is moved only if the player says so.
Task<> SupportCharacterListScene::Choose(int64_t id)
{
    auto const& argument = Argument();
    if (argument.fromScene == Scenes::Mypage_MyPage)
    {
        co_await Lend(argument.characterId, id);
        co_return;
    }
    SquadPlaces const places;
    bool const isPilot = std::ranges::count(places.Edited(), id, &LocalOrg::characterId) > 0;
    if (isPilot && id != argument.supportId)
    {
        co_await WindowUtility::Tell("サポート操縦士が既に操縦士としてセットされています。");
        co_return;
    }
    if (int64_t const supported = SupportedBy(id, argument.characterId); supported > 0)
    {
        auto const answer = co_await DialogManager::Open<AttentionMessageSupportBookingWindow>(supported, argument.characterId, id);
        if (answer != WindowResult::Ok)
            co_return;
    }
    Decide(id, OrganizeItem::Support);
}

void SupportCharacterListScene::ShowStatus(int64_t id)
{
    SoundUtility::PlaySE(SEType::Open);
    SupportCharacterParameterSceneArgument argument;
    argument.fromScene = Scenes::Hunger_SupportCharacterList;
    argument.characterType = CharacterType::Support;
    argument.characterId = id;
    SceneManager::OpenAbove(std::move(argument));
}

}
