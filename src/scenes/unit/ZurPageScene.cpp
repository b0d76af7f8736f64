#include "scenes/unit/ZurPageScene.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/motion/Motion.h"
#include "app/scene/argument/SkillReinforcementSceneArgument.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "app/scene/argument/ZurDetailSceneArgument.h"
#include "app/scene/argument/ZurLimitBreakSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Growth.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/LimitStages.h"
#include "scenes/growth/TraitWindows.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::Weapon, data::rt::ZUR;

CONTENT_COMPONENT(ZurPageView)

namespace {

/// As it can become: whoever looks at it may not own it.
std::shared_ptr<ZUR> AtItsBest(int zurId)
{
    auto const record = std::make_shared<UserZur>();
    record->zurId = zurId;
    record->exceedLimitStage = Master::LastLimitStage;
    record->zurSkillLv = record->passiveSkillLv_1 = record->passiveSkillLv_2 = data::rt::HighestSkillLevel;
    auto zur = std::make_shared<ZUR>();
    zur->Init(record);
    return zur;
}

}

void ZurPageView::Show(ZUR const& zur, Weapon const* weapon, bool hasLevels)
{
    auto const& master = zur.MasterRow();
    hall->SetupZurForCurrentCrane(zur);
    rarity->SetSprite(Marks::Letters(master.rarity));
    modelNumber->SetText(master.modelNumber());
    zurName->SetText(master.Name());
    note->SetText(fmt::format("第{}世代　燃料 {}", master.generation, zur.Stamina()));
    stars->Show(zur.ExceedLimitStage());
    ShowValues(zur);
    skills->Show(PagesOf(zur), [hasLevels](SkillRow& row, auto const& skill) { row.Show(skill, hasLevels); });
    ShowTraits(*traits, zur.RandomProperties());
    traits->SetActive(!zur.RandomProperties().empty());
    ShowWeapon(weapon, master.weaponKind);
}

/// They run from those of the ZUR before.
void ZurPageView::ShowValues(ZUR const& zur)
{
    std::array const values{zur.Durable(), int(zur.Mobility()), zur.Reload()};
    std::array const texts{durable, mobility, reload};
    for (size_t i = 0; i < values.size(); ++i)
    {
        counting[i].Stop();
        counting[i] = Motion::Count(*texts[i], std::exchange(counted[i], values[i]), values[i]);
    }
    bool const hasReload = data::rt::HasReload(zur.MasterRow());
    reload->SetActive(hasReload);
    noReload->SetActive(!hasReload);
}

void ZurPageView::ShowWeapon(Weapon const* weapon, int kind)
{
    weaponRarity->SetActive(weapon != nullptr);
    ExternalResources::ShowOrHide(weaponPicture, weapon ? PicturePaths::Weapon(weapon->WeaponId(), WeaponPicture::IconM)
                                                        : PicturePaths::WeaponKind(kind, WeaponKindPicture::IconEmpty));
    weaponName->SetText(weapon ? weapon->MasterRow().Name() : "");
    if (weapon)
        weaponRarity->SetSprite(Marks::Letters(weapon->MasterRow().rarity));
}

Task<> ZurPageScene::Prepare(bool)
{
    FindZurs();
    Open("unit/Zur");
    view->swipe->onSwipeLeft.Subscribe(*this, [this] { Step(1); });
    view->swipe->onSwipeRight.Subscribe(*this, [this] { Step(-1); });
    view->weaponButton->onClick.Subscribe(*this, [this] {
        if (IsOwn())
            ChooseWeapon();
        else if (!Argument().followUserData)
            ShowWeapon();
    });
    view->weaponButton->onLongPress.Subscribe(*this, [this] {
        if (Argument().dataType != UnitDataType::Master)
            ShowWeapon();
    });
    view->traitButton->OnClick(*this, &ZurPageScene::DrawTraits);
    Show();
    view->hall->RaiseCrane();
    if (auto const zur = Shown(); IsOwn() && zur && zur->UserData()->isNew)
        Api<UnitApi>().ZurClearFlags({zur->Id()}).Forget();
    co_return;
}

void ZurPageScene::FindZurs()
{
    auto const& argument = Argument();
    bool const isMaster = argument.dataType == UnitDataType::Master;
    if (isMaster)
        all.assign(argument.zurMasterIdList.begin(), argument.zurMasterIdList.end());
    else if (IsOwn())
        all = argument.zurIdList;
    int64_t const first = isMaster ? argument.zurMasterId : argument.zurId;
    auto const found = std::ranges::find(all, first);
    isListed = found != all.end();
    place = isListed ? size_t(found - all.begin()) : 0;
    if (!isListed)
        all = {first};
}

std::shared_ptr<ZUR> ZurPageScene::Shown() const
{
    if (auto const& lender = Argument().followUserData)
        return lender->unit.zur;
    return Argument().dataType == UnitDataType::Master ? AtItsBest(int(all[place])) : RuntimeData::Instance()->GetZur(all[place]);
}

std::shared_ptr<Weapon> ZurPageScene::CarriedWeapon() const
{
    if (Argument().dataType != UnitDataType::Master)
        return Shown()->GetWeapon();
    int const shown = Argument().weaponMasterId;
    return shown > 0 ? RuntimeData::Instance()->getDefaultWeapon(shown) : nullptr;
}

int ZurPageScene::HelpTopic() const
{
    constexpr int ofTables = 102, ofFriend = 173, own = 400;
    return Argument().dataType == UnitDataType::Master ? ofTables : IsOwn() ? own : ofFriend;
}

Task<> ZurPageScene::OnTransition()
{
    view->hall->CorrectCranePosition();
    view->hall->RaiseCrane();
    co_return;
}

void ZurPageScene::Enter(bool isSceneBack)
{
    UnitPageScene::Enter(isSceneBack);
    SoundUtility::PlaySE(SEType::ZurAnimation);
    view->hall->StartCraneAnimation();
}

void ZurPageScene::Show()
{
    auto const zur = Shown();
    if (!zur)
        return;
    view->Show(*zur, CarriedWeapon().get(), Argument().dataType != UnitDataType::Master);
    bool const canDraw = IsOwn() && zur->MasterRow().randomPropertyTableId != 0;
    view->traitButton->SetActive(canDraw);
    view->tuning->SetActive(canDraw || !zur->RandomProperties().empty());
    view->change->SetActive(IsOwn());
    view->limitBadge->SetText(IsOwn() && zur->canExceedLimit() ? "!" : "");
    ShowOwner();
}

void ZurPageScene::Step(int by)
{
    if (!isListed || view->hall->IsSliding())
        return;
    SoundUtility::PlaySE(SEType::Touch);
    SoundUtility::PlaySE(SEType::ZurAnimation);
    by < 0 ? view->hall->OnLeftArrow() : view->hall->OnRightArrow();
    place = (place + all.size() + size_t(by)) % all.size();
    Show();
}

void ZurPageScene::OpenLimitBreak()
{
    ZurLimitBreakSceneArgument argument;
    argument.zurId = all[place];
    SceneManager::OpenAbove(std::move(argument));
}

void ZurPageScene::OpenSkills()
{
    SkillReinforcementSceneArgument argument;
    argument.zurId = all[place];
    SceneManager::OpenAbove(std::move(argument));
}

void ZurPageScene::OpenProfile()
{
    ZurDetailSceneArgument argument;
    argument.fromScene = Scenes::Hunger_ZurParameter;
    argument.masterZurId = Shown()->ZurId();
    SceneManager::OpenAbove(std::move(argument));
}

Task<> ZurPageScene::DrawTraits() { return ziz::DrawTraits(all[place]); }

/// The lent one changes only where the player sees that he changes it.
void ZurPageScene::ChooseWeapon()
{
    constexpr auto deed = "兵装を変更";
    bool const isSeen = SceneManager::Instance().IsSceneLoaded(Scenes::Organize) || SceneManager::Instance().IsSceneLoaded(Scenes::Mypage_MyPage);
    auto const hindrance = isSeen ? data::rt::HindranceOnSortie(all[place], deed) : data::rt::HindranceInUse(all[place], deed);
    if (!hindrance.empty())
        return WindowUtility::Tell(hindrance).Forget();
    WeaponListSceneArgument argument;
    argument.prevScene = Scenes::Hunger_ZurParameter;
    argument.zurId = all[place];
    argument.unloadSceneCallback = [this](bool) { Show(); };
    SceneManager::OpenAbove(std::move(argument));
}

void ZurPageScene::ShowWeapon()
{
    if (auto const weapon = CarriedWeapon())
        DialogManager::Open<WeaponWindow>(std::vector{weapon}, weapon->Id()).Forget();
}

}
