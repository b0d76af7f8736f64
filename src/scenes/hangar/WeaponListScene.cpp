#include "scenes/hangar/WeaponListScene.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/hangar/BookingWindows.h"
#include "scenes/hangar/ListScene.h"
#include "scenes/hangar/WeaponComparisonWindow.h"
#include "ui/details/WeaponWindow.h"

namespace ziz {

using data::rt::Weapon, data::rt::ZUR;

namespace {

constexpr int help = 83;
constexpr UnitList::Kind weapons{.filter = "WeaponList", .sort = "WeaponList", .cell = "hangar/WeaponCell", .axis = ListAxis::Vertical,
                                 .lanes = 4, .spacing = {24, 16}};

/// Empty if its weapon can be changed now. Out on a quest a ZUR may still lay down its own.
std::string_view Hindrance(ZUR const& carrier, int64_t nextCarrierId)
{
    if (data::rt::IsOnSortie(carrier.Id()))
        return carrier.Id() == nextCarrierId ? "" : "出撃中の機体が装備しているため\n兵装を入れ替えできません。";
    bool const isLent = RuntimeData::Instance()->userStatus->unitZurId == carrier.Id();
    return isLent ? "貸出ユニットに登録中のため\n兵装を入れ替えできません。" : "";
}

}

Task<> WeaponListScene::Prepare(bool)
{
    view = OpenList<WeaponListView>(Object(), "hangar/WeaponList", help);
    view->header->onBack.Subscribe(*this, [this] { GoBack(isRecycled); });
    view->PrepareLocks({"help"});
    view->recycleButton->onClick.Subscribe(*this, [this] { OpenRecycling(); });
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(id); });
    view->onHold.Subscribe(*this, [this](int64_t id) {
        if (view->IsLocking())
            return;
        SoundUtility::PlaySE(SEType::Touch);
        ShowParameters(id);
    });
    auto const zur = RuntimeData::Instance()->GetZur(Argument().zurId);
    view->machine->SetActive(zur != nullptr);
    if (zur)
        ShowMachine(*zur);
    view->Prepare(weapons, [this](ListSetting const& setting) { return Listed(setting); });
    if (Argument().loadSceneCallback)
        Argument().loadSceneCallback();
    co_return;
}

Task<> WeaponListScene::Leave()
{
    Api<UnitApi>().WeaponClearFlags().Forget();
    co_return;
}

void WeaponListScene::ShowMachine(ZUR const& zur)
{
    view->header->SetTitle(zur.MasterRow().Name() + "の兵装");
    view->ShowHoldHint();
    ExternalResources::Show(view->machine, PicturePaths::Zur(zur.MasterRow(), ZurPicture::Illust)).Forget();
}

/// For a ZUR those that it can carry, whatever kinds the player filters for. What can't be recycled is nobody's to choose.
/// A newcomer is to see a change.
std::vector<ListedUnit> WeaponListScene::Listed(ListSetting const& setting) const
{
    auto const zur = RuntimeData::Instance()->GetZur(Argument().zurId);
    if (!zur)
        return ListedWeapons(setting, {}, [](Weapon const& weapon) { return !weapon.cannotRecycle(); });

    auto filter = setting.filter;
    if (auto* kinds = filter.Find(FilterKind::WeaponKind))
        kinds->SetAll(true);
    ListSetting const forZur{filter, setting.sort, setting.display};
    ListAim const aim{.chosen = zur->UserWeaponId()};
    bool const hasOwn = TutorialManager::Instance().IsEnd();
    return ListedWeapons(forZur, aim, [&](Weapon const& weapon) {
        return (hasOwn || weapon.Id() != zur->UserWeaponId()) && !weapon.cannotRecycle() && weapon.MasterRow().weaponKind == zur->MasterRow().weaponKind;
    });
}

void WeaponListScene::GoBack(bool isChanged)
{
    if (Argument().zurId > 0 && Argument().unloadSceneCallback)
        Argument().unloadSceneCallback(isChanged);
    if (auto* formation = OpenFormation(); formation && isChanged)
        formation->ReloadOrganize();
    Ways::Back(Object());
}

void WeaponListScene::Choose(int64_t id)
{
    if (view->IsLocking())
        TurnLock(id).EndWith(Token()).Forget();
    else if (Argument().zurId > 0)
        Equip(id).EndWith(Token()).Forget();
    else
        ShowParameters(id);
}

void WeaponListScene::ShowParameters(int64_t id)
{
    if (auto const weapon = RuntimeData::Instance()->GetWeapon(id))
        DialogManager::Open<WeaponWindow>(std::vector{weapon}, id).Forget();
}

void WeaponListScene::OpenRecycling()
{
    RecycleSceneArgument argument;
    argument.fromScene = Scenes::Hunger_WeaponList;
    argument.onLeaveCallback = [this](bool isChanged) { isRecycled |= isChanged; };
    SceneManager::OpenAbove(std::move(argument));
}

Task<> WeaponListScene::TurnLock(int64_t id)
{
    co_await TurnWeaponLock(id);
    view->Refresh();
}

Task<> WeaponListScene::Equip(int64_t id)
{
    int64_t const zurId = Argument().zurId;
    auto const carrier = CarrierOf(id);
    bool const isOwn = carrier && carrier->Id() == zurId;
    if (std::string const hindrance(carrier ? Hindrance(*carrier, zurId) : ""); !hindrance.empty())
    {
        co_await WindowUtility::Tell(hindrance);
        co_return;
    }
    if (carrier && !isOwn)
    {
        auto const answer = co_await DialogManager::Open<AttentionMessageZURArmsBookingWindow>(carrier->Id(), zurId, id);
        if (answer != WindowResult::Ok)
            co_return;
    }
    auto const answer = co_await DialogManager::Open<WeaponComparisonWindow>(zurId, id);
    if (answer != WindowResult::Ok)
        co_return;
    auto const result = co_await Api<UnitApi>().ZurSetWeapon(zurId, isOwn ? 0 : id);
    if (!result)
        co_return;
    SoundUtility::PlaySE(SEType::ZurEquipWeapon);
    GoBack(true);
}

}
