#include "scenes/hangar/ListScenes.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/hangar/ListedUnits.h"
#include "scenes/unit/UnitPage.h"

namespace ziz {

namespace {

constexpr UnitList::Kind pilotList{.setting = "CharacterList", .title = "操縦士", .cell = "hangar/PilotCell"};
constexpr UnitList::Kind supportList{.setting = "CharacterListSupport", .title = "サポート操縦士", .cell = "hangar/PilotCell"};
constexpr UnitList::Kind zurList{.setting = "ZurList", .title = "ZUR", .cell = "hangar/ZurCell", .canLock = true};
constexpr UnitList::Kind weaponList{.setting = "WeaponList", .title = "兵装", .cell = "hangar/WeaponCell", .axis = ListAxis::Vertical,
                                    .lanes = 4, .spacing = {24, 16}, .canLock = true};

Formation* OpenFormation()
{
    return SceneManager::Instance().GetViewModel<Formation>();
}

/// What the place that is being filled holds now.
int64_t HeldBy(OrganizeItem item)
{
    auto const* formation = OpenFormation();
    return formation ? formation->GetSelectElementId(item) : 0;
}

void Fill(OrganizeItem item, int64_t id)
{
    if (auto* formation = OpenFormation())
    {
        formation->OnSetChangeItem(item);
        formation->SetDecideId(id);
    }
}

UnitList& Open(Component& scene, std::optional<Scenes> opener)
{
    scene.Object().GetOrAdd<Canvas>();
    auto& view = LoadTemplate<UnitList>("hangar/List", scene.Object());
    view.header->onBack.Subscribe(scene, [&scene, opener] { ClosePage(scene.Object(), opener); });
    if (OpenFormation())
        view.header->onHome.Subscribe(scene, [] { OpenFormation()->OnHome(); });
    return view;
}

}

Task<> CharacterListScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    view = Open(*this, Argument().fromScene);
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(id); });
    view->onHold.Subscribe(*this, [this](int64_t id) { ShowStatus(id); });
    bool const isForSquad = Argument().fromScene == Scenes::Organize;
    view->Prepare(pilotList, [isForSquad](auto const& filter, auto const& sort) {
        return ListedPilots(filter, sort, isForSquad ? HeldBy(OrganizeItem::Character) : 0);
    });
    co_return;
}

void CharacterListScene::Choose(int64_t id)
{
    auto const opener = Argument().fromScene;
    if (opener != Scenes::Organize && opener != Scenes::Expedition)
        return ShowStatus(id);
    if (opener == Scenes::Organize)
        Fill(OrganizeItem::Character, id);
    isChanged = true;
    chosenId = id;
    ClosePage(Object(), opener);
}

void CharacterListScene::ShowStatus(int64_t id)
{
    CharacterParameterSceneArgument argument;
    argument.fromScene = Scenes::Hunger_CharacterList;
    argument.characterId = id;
    for (auto const each : view->Ids())
        argument.characterIdList.push_back({each, 0});
    SceneManager::OpenAbove(std::move(argument));
}

Task<> CharacterListScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback(isChanged);
    if (Argument().onLeaveToListCallback)
        Argument().onLeaveToListCallback(chosenId);
    co_return;
}

Task<> SupportCharacterListScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    auto& view = Open(*this, Argument().fromScene);
    view.onTap.Subscribe(*this, [this](int64_t id) {
        Fill(OrganizeItem::Support, id);
        isChanged = true;
        chosenId = id;
        ClosePage(Object(), Argument().fromScene);
    });
    auto const helped = Argument().characterId;
    auto const chosen = Argument().supportId;
    auto const attribute = Argument().supportCharacterCategory;
    view.Prepare(supportList, [=](auto const& filter, auto const& sort) {
        return ListedPilots(filter, sort, chosen, [&](data::rt::Character const& pilot) {
            return pilot.Id() != helped && (attribute == -1 || int(pilot.MasterRow().attribute) == attribute);
        });
    });
    co_return;
}

Task<> SupportCharacterListScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback(isChanged);
    if (Argument().onLeaveToListCallback)
        Argument().onLeaveToListCallback(chosenId);
    co_return;
}

Task<> ZurListScene::Prepare(bool)
{
    bool const isForSquad = Argument().transitionType == ZurListTransitionType::FromOrganize;
    view = Open(*this, isForSquad ? std::optional(Scenes::Organize) : std::nullopt);
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(id); });
    view->onHold.Subscribe(*this, [this](int64_t id) { ShowStatus(id); });
    view->Prepare(zurList, [isForSquad](auto const& filter, auto const& sort) {
        return ListedZurs(filter, sort, isForSquad ? HeldBy(OrganizeItem::ZUR) : 0);
    });
    if (Argument().loadSceneCallback)
        Argument().loadSceneCallback();
    co_return;
}

void ZurListScene::Choose(int64_t id)
{
    if (view->IsLocking())
        return TurnLock(id).EndWith(Token()).Forget();
    if (Argument().transitionType != ZurListTransitionType::FromOrganize)
        return ShowStatus(id);
    Fill(OrganizeItem::ZUR, id);
    ClosePage(Object(), Scenes::Organize);
}

void ZurListScene::ShowStatus(int64_t id)
{
    ZurParameterSceneArgument argument;
    argument.prevScene = Scenes::Hunger_ZurList;
    argument.zurId = id;
    argument.zurIdList = view->Ids();
    SceneManager::OpenAbove(std::move(argument));
}

/// A ZUR that the server doesn't know to be locked must not look as if it were.
Task<> ZurListScene::TurnLock(int64_t id)
{
    auto const record = UserData::Instance()->userZurData.getById(id);
    if (!record)
        co_return;
    bool const wasLocked = record->isLocked;
    Api<UnitApi>().ZurLocked(id, !wasLocked);
    auto const result = co_await Api<UnitApi>().ZurLockedSend();
    if (!result)
        record->isLocked = wasLocked;
    view->Refresh();
}

Task<> WeaponListScene::Prepare(bool)
{
    view = Open(*this, Argument().prevScene);
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(id).EndWith(Token()).Forget(); });
    auto const kind = Argument().zurWeaponKind;
    auto const chosen = Argument().weaponId;
    view->Prepare(weaponList, [=](auto const& filter, auto const& sort) {
        return ListedWeapons(filter, sort, chosen, [&](data::rt::Weapon const& weapon) {
            return !weapon.cannotRecycle() && (kind == -1 || weapon.MasterRow().weaponKind == kind);
        });
    });
    if (Argument().loadSceneCallback)
        Argument().loadSceneCallback();
    co_return;
}

Task<> WeaponListScene::Choose(int64_t id)
{
    if (view->IsLocking())
    {
        auto const weapon = RuntimeData::Instance()->GetWeapon(id);
        co_await Api<UnitApi>().WeaponLocked(id, !weapon->UserData()->isLocked);
        view->Refresh();
        co_return;
    }
    if (Argument().zurId < 1)
        co_return;
    auto const result = co_await Api<UnitApi>().ZurSetWeapon(Argument().zurId, id);
    if (!result)
        co_return;
    if (Argument().unloadSceneCallback)
        Argument().unloadSceneCallback(true);
    if (auto* formation = OpenFormation())
        formation->ReloadOrganize();
    ClosePage(Object(), Argument().prevScene);
}

}
