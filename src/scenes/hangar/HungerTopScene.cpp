#include "scenes/hangar/HungerTopScene.h"

#include "app/motion/Motion.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/Dictionary.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"

namespace ziz {

namespace {

DateTime AcquiredOn(auto const& unit)
{
    return unit->UserData()->acquisitionDate.Date();
}

/// Those of the first squad, and then whatever there is.
std::vector<std::shared_ptr<data::rt::ZUR>> ZursForCranes()
{
    auto const& runtime = *RuntimeData::Instance();
    std::vector<std::shared_ptr<data::rt::ZUR>> zurs;
    for (auto const& unit : runtime.groups.front().units)
        if (unit.zur)
            zurs.push_back(unit.zur);
    std::ranges::copy_if(runtime.zurs, std::back_inserter(zurs), [&](auto const& zur) { return std::ranges::count(zurs, zur) == 0; });
    return zurs;
}

/// Those that came last first.
template <class View>
std::vector<std::shared_ptr<View>> Latest(std::vector<std::shared_ptr<View>> units)
{
    std::erase_if(units, [](auto const& unit) { return !unit->isValid(); });
    std::ranges::stable_sort(units, std::ranges::greater(), [](auto const& unit) { return AcquiredOn(unit); });
    return units;
}

template <class View>
void ShowLatest(HangarEntry& entry, std::vector<std::shared_ptr<View>> const& owned, std::string amount, std::string news, auto pictureOf)
{
    auto const units = Latest(owned);
    std::vector<std::string> paths;
    for (auto const& unit : units | std::views::take(3))
        paths.push_back(pictureOf(*unit));
    entry.Show(std::move(amount), units.empty() ? DateTime() : AcquiredOn(units.front()), paths, std::move(news));
}

std::string NewsOf(auto const& units)
{
    if (std::ranges::any_of(units, [](auto const& unit) { return unit->isValid() && unit->UserData()->isNew; }))
        return "NEW";
    return std::ranges::any_of(units, [](auto const& unit) { return unit->isValid() && unit->canExceedLimit(); }) ? "限界突破できます" : "";
}

}

void HangarEntry::Show(std::string amount, DateTime latest, std::vector<std::string> const& paths, std::string news)
{
    capacity->SetText(std::move(amount));
    auto const day = latest.Parts();
    date->SetText(latest == DateTime() ? "" : fmt::format("最新 {}/{}", day.month, day.day));
    mark->SetActive(!news.empty());
    mark->GetInChildren<Text>(true)->SetText(std::move(news));
    for (size_t i = 0; i < pictures.size(); ++i)
    {
        pictures[i]->SetActive(i < paths.size());
        if (i < paths.size())
            ExternalResources::Show(pictures[i], paths[i]).Forget();
    }
}

void HungerTopView::Prepare()
{
    auto const& runtime = *RuntimeData::Instance();
    size_t const known = data::rt::Dictionary(data::rt::Catalogue::Characters).elements.size();
    ShowLatest(*pilots, runtime.characters, fmt::format("図鑑は全{}人", known), NewsOf(runtime.characters),
               [](auto const& pilot) { return PicturePaths::Pilot(pilot.MasterRow(), PilotPicture::IconSlot); });
    ShowLatest(*zurs, runtime.zurs, fmt::format("{}機まで", runtime.userStatus->inventoryZurMax), NewsOf(runtime.zurs),
               [](auto const& zur) { return PicturePaths::Zur(zur.MasterRow(), ZurPicture::IconSlot); });
    ShowLatest(*weapons, runtime.weapons, fmt::format("{}個まで", runtime.userStatus->inventoryWeaponMax), "",
               [](auto const& weapon) { return PicturePaths::Weapon(weapon.WeaponId(), WeaponPicture::IconS); });

    auto const zursToShow = ZursForCranes();
    for (size_t i = 0; i < std::min<size_t>(zursToShow.size(), HangerSlideControl::CraneCount); ++i)
        hall->SetupZur(int(i), *zursToShow[i]);
    for (int i = 0; auto const& entry : {pilots, zurs, weapons})
        Motion::EnterCell(entry->Object(), i++);

    pilots->Object().Get<Button>()->onClick.Subscribe(*this, [] {
        CharacterListSceneArgument argument;
        argument.fromScene = Scenes::Hunger_HungerTop;
        SceneManager::Open(std::move(argument), true);
    });
    zurs->Object().Get<Button>()->onClick.Subscribe(*this, [] {
        ZurListSceneArgument argument;
        argument.transitionType = ZurListTransitionType::FromHungerTop;
        SceneManager::Open(std::move(argument), true);
    });
    weapons->Object().Get<Button>()->onClick.Subscribe(*this, [] { SceneManager::Open<WeaponListSceneArgument>({}, true); });
}

Task<> HungerTopScene::Prepare(bool)
{
    SoundUtility::PlayBGM(BGMType::Hangar);
    view = LoadTemplate<HungerTopView>("hangar/Top", Object());
    view->Prepare();
    view->hall->RaiseCrane();
    co_return;
}

void HungerTopScene::Enter(bool)
{
    view->hall->StartCraneAnimation();
}

}
