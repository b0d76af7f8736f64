#include "scenes/growth/ZurBuildWindows.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ZurDetailSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "framework/effect/AnimationPlayer.h"
#include "ui/HangarFull.h"
#include "ui/details/Details.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(ZURManufacturedWindow)

namespace {

Master::ZurRecord const& MachineOf(int zurId) { return Master::OrDefault(Master::ZurMaster::GetById(zurId, 1)); }

}

void ZURBuildWindow::Prepare(int fragmentId)
{
    data::rt::ItemContainer const one(ItemContainerType::Item, fragmentId, 1);
    auto const& item = Master::OrDefault(one.Item());
    auto const& zur = MachineOf(item.param_1);
    constexpr int mostShown = 9999;
    int const owned = RuntimeData::Instance()->itemData.getItemNum(fragmentId), needed = item.param_2;
    ExternalResources::Show(machine, PicturePaths::Zur(zur, ZurPicture::Illust)).Forget();
    rarity->SetSprite(Marks::Letters(zur.rarity));
    modelNumber->SetText(zur.modelNumber());
    zurName->SetText(zur.Name());
    fragment->Show(one);
    fragmentName->SetText(one.Name());
    share->Show(std::min(owned, mostShown), needed);
    yes->SetInteractable(owned >= needed);
    fragmentButton->onClick.Subscribe(*this, [fragmentId, needed] { ShowNeeded({ItemContainerType::Item, fragmentId, needed}, true); });
    profileButton->onClick.Subscribe(*this, [this, id = zur.zurId] {
        Press(WindowResult::Transition);
        ZurDetailSceneArgument argument;
        argument.masterZurId = id;
        argument.fromDictionary = true;
        SceneManager::OpenAbove(std::move(argument));
    });
}

void ZURManufacturedWindow::Prepare(int zurId)
{
    auto const& zur = MachineOf(zurId);
    showSeType = SEType::ZurReroll;
    ExternalResources::Show(machine, PicturePaths::Zur(zur, ZurPicture::Illust)).Forget();
    rarity->SetSprite(Marks::Letters(zur.rarity));
    glm::vec3 const light(Marks::LineColor(zur.rarity));
    rays->SetColor({light, 0.5f});
    glow->SetColor({light, 0.6f});
    text->SetText(fmt::format("{} {}を製造しました。", zur.modelNumber(), zur.Name()));
}

Task<> ZURManufacturedWindow::Appear()
{
    co_await Object().Get<AnimationPlayer>()->Play("Built");
    isThere = true;
}

void ZURManufacturedWindow::OnPressed(WindowResult code)
{
    if (isThere)
        GeneralWindow::OnPressed(code);
}

Task<> BuildZur(int fragmentId)
{
    auto const answer = co_await DialogManager::Open<ZURBuildWindow>(fragmentId);
    if (answer != WindowResult::Ok)
        co_return;
    bool const hasRoom = co_await HasRoomFor(ItemContainerType::Zur, "組み立てられません。");
    if (!hasRoom)
        co_return;
    auto const built = co_await Api<UnitApi>().ZurAssembly(fragmentId);
    if (!built)
        co_return;
    int const zurId = Master::OrDefault(Master::ItemMaster::GetById(fragmentId)).param_1;
    co_await DialogManager::Open<ZURManufacturedWindow>(zurId);
}

}
