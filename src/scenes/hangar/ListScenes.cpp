#include "scenes/hangar/ListScenes.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/ListOrder.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/application/BlockInput.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "ui/kit/Marks.h"

namespace ziz {

namespace {

using LocalData::FilterData, LocalData::SortData;
using data::rt::Character, data::rt::Weapon, data::rt::ZUR;

constexpr UnitList::Kind pilotList{.setting = "CharacterList", .title = "操縦士", .cell = "hangar/PilotCell"};
constexpr UnitList::Kind supportList{.setting = "CharacterListSupport", .title = "サポート操縦士", .cell = "hangar/PilotCell"};
constexpr UnitList::Kind zurList{.setting = "ZurList", .title = "ZUR", .cell = "hangar/ZurCell", .canLock = true};
constexpr UnitList::Kind weaponList{.setting = "WeaponList", .title = "兵装", .cell = "hangar/WeaponCell", .axis = ListAxis::Vertical,
                                    .lanes = 4, .spacing = {24, 16}, .canLock = true};

std::string SquadOf(auto isMember)
{
    for (auto const& squad : RuntimeData::Instance()->groups)
        if (std::ranges::any_of(squad.units, isMember))
            return squad.GroupName();
    return "";
}

ListedUnit Listed(Character const& pilot, SortData const& sort)
{
    auto const& master = pilot.MasterRow();
    return {.id = pilot.Id(),
            .name = master.Name(),
            .note = fmt::format("Lv {}", pilot.Level()),
            .picture = PicturePaths::Pilot(master, PilotPicture::IconSlot),
            .rarity = master.rarity,
            .color = Marks::BackColor(master.rarity),
            .number = SortNumber(pilot, sort),
            .stars = pilot.ExceedLimitStage(),
            .attribute = master.attribute,
            .place = SquadOf([&](auto const& unit) { return unit.character && unit.character->Id() == pilot.Id(); }),
            .isNew = pilot.UserData()->isNew};
}

ListedUnit Listed(ZUR const& zur, SortData const& sort)
{
    auto const& master = zur.MasterRow();
    return {.id = zur.Id(),
            .name = master.Name(),
            .note = fmt::format("第{}世代", master.generation),
            .picture = PicturePaths::Zur(master, ZurPicture::IconSlot),
            .rarity = master.rarity,
            .color = Marks::BackColor(master.rarity),
            .number = SortNumber(zur, sort),
            .stars = zur.ExceedLimitStage(),
            .emblem = PicturePaths::WeaponKind(master.weaponKind, WeaponKindPicture::Icon),
            .place = SquadOf([&](auto const& unit) { return unit.zur && unit.zur->Id() == zur.Id(); }),
            .isLocked = zur.UserData()->isLocked,
            .isNew = zur.UserData()->isNew};
}

ListedUnit Listed(Weapon const& weapon, SortData const&)
{
    auto const& master = weapon.MasterRow();
    auto const& zurs = RuntimeData::Instance()->zurs;
    auto const carrier = std::ranges::find(zurs, weapon.Id(), [](auto const& zur) { return zur->UserWeaponId(); });
    return {.id = weapon.Id(),
            .name = master.Name(),
            .note = fmt::format("{}  Lv {}", OrDefault(Master::WeaponKindMaster::GetById(master.weaponKind)).name, weapon.Level()),
            .picture = PicturePaths::Weapon(weapon.WeaponId(), WeaponPicture::IconS),
            .rarity = master.rarity,
            .color = Marks::LineColor(master.rarity),
            .number = weapon.FirePower(),
            .emblem = carrier == zurs.end() ? "" : PicturePaths::Zur((*carrier)->MasterRow(), ZurPicture::IconS),
            .isLocked = weapon.UserData()->isLocked,
            .isNew = weapon.UserData()->isNew};
}

/// What passes the filter and the test, sorted. What is about to be replaced comes first.
template <class View, class Test>
std::vector<ListedUnit> List(std::vector<std::shared_ptr<View>> const& owned, FilterData const& filter, SortData const& sort, int64_t chosen, Test test)
{
    std::vector<std::shared_ptr<View>> shown;
    std::ranges::copy_if(owned, std::back_inserter(shown), [&](auto const& unit) {
        return unit->isValid() && test(*unit) && data::rt::Passes(filter, unit->MasterRow());
    });
    SortUnits(shown, sort);
    std::ranges::stable_partition(shown, [&](auto const& unit) { return unit->Id() == chosen; });
    std::vector<ListedUnit> rows;
    for (auto const& unit : shown)
        rows.push_back(Listed(*unit, sort)), rows.back().isChosen = unit->Id() == chosen;
    return rows;
}

bool IsAny(auto const&) { return true; }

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

/// Over another screen the list gives way to it, else the player goes back.
void Close(Component const& scene, std::optional<Scenes> opener)
{
    auto& scenes = SceneManager::Instance();
    if (opener && scenes.IsSceneLoaded(*opener) && scenes.FindAppendSceneInstance(scene.Object()))
        scenes.UnloadTransition(*opener, scene.Object());
    else
        scenes.TransitionBack();
}

UnitList& Open(Component& scene, std::optional<Scenes> opener)
{
    scene.Object().GetOrAdd<Canvas>();
    auto& view = LoadTemplate<UnitList>("hangar/List", scene.Object());
    view.header->onBack.Subscribe(scene, [&scene, opener] { Close(scene, opener); });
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
        return List(RuntimeData::Instance()->characters, filter, sort, isForSquad ? HeldBy(OrganizeItem::Character) : 0, IsAny<Character>);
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
    Close(*this, opener);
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
        Close(*this, Argument().fromScene);
    });
    auto const helped = Argument().characterId;
    auto const chosen = Argument().supportId;
    auto const attribute = Argument().supportCharacterCategory;
    view.Prepare(supportList, [=](auto const& filter, auto const& sort) {
        return List(RuntimeData::Instance()->characters, filter, sort, chosen, [&](Character const& pilot) {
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
        return List(RuntimeData::Instance()->zurs, filter, sort, isForSquad ? HeldBy(OrganizeItem::ZUR) : 0, IsAny<ZUR>);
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
    Close(*this, Scenes::Organize);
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
    Modules::BlockInput block;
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
        return List(RuntimeData::Instance()->weapons, filter, sort, chosen, [&](Weapon const& weapon) {
            return !weapon.cannotRecycle() && (kind == -1 || weapon.MasterRow().weaponKind == kind);
        });
    });
    if (Argument().loadSceneCallback)
        Argument().loadSceneCallback();
    co_return;
}

Task<> WeaponListScene::Choose(int64_t id)
{
    Modules::BlockInput block;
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
    Close(*this, Argument().prevScene);
}

}
