#include "ui/details/ThingWindow.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/ZurDetailSceneArgument.h"
#include "data/guide/Owned.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Log.h"
#include "platform/content/ContentFile.h"
#include "ui/details/FollowRoute.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(RouteRow)
CONTENT_COMPONENT(ThingWindow)

using data::rt::Route;

namespace {

/// The machine that fragments are put together to; null for everything else.
Master::ZurRecord const* MachineOf(data::rt::ItemContainer const& fragment)
{
    auto const* item = fragment.Item();
    return item && item->itemKind == ItemKind::Fragment ? Master::ZurMaster::GetById(item->param_1, 1) : nullptr;
}

std::string_view KindOf(data::rt::ItemContainer const& thing)
{
    switch (thing.itemType)
    {
    case ItemContainerType::Character: return "操縦士";
    case ItemContainerType::Zur: return "ZUR";
    case ItemContainerType::Weapon: return "兵装";
    default: return MachineOf(thing) ? "ZURの欠片" : "アイテム";
    }
}

/// Developers may ask for any number.
std::string NameOf(data::rt::ItemContainer const& thing)
{
    if (thing.itemType != ItemContainerType::Item || thing.Item())
        return thing.Name();
    Log("アイテム id: null");
    return fmt::format("no data (id:{})", thing.itemId);
}

/// Of fragments every single one counts.
std::string OwnedText(data::rt::ItemContainer const& thing)
{
    constexpr int64_t mostShown = 9999;
    auto const number = OwnedNumber(thing);
    return fmt::to_string(thing.Item() && !MachineOf(thing) ? std::min(number, mostShown) : number);
}

}

void RouteRow::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

void RouteRow::Show(Route const& route)
{
    shown = route;
    Object().Get<Button>()->SetInteractable(route.isOpen);
    textKind->SetText(route.kindName);
    textName->SetText(route.name);
    auto const show = [](Image& image, std::string_view icon) { image.SetSprite(Sprite::Load(ContentPath(fmt::format("icons/{}.png", icon)))); };
    show(*state, route.isOpen ? "next" : "lock");
    levels->SetActive(route.levels != Route::Levels::None);
    show(*levels, route.levels == Route::Levels::Same ? "check" : route.levels == Route::Levels::Higher ? "up" : "down");
}

void ThingWindow::Prepare(data::rt::ItemContainer shown, Offer offer, bool showsMachine)
{
    title->SetText(std::string(KindOf(shown)));
    textName->SetText(NameOf(shown));
    textDescription->SetText(shown.Description());
    textGetCount->SetText(OwnedText(shown));
    owned->SetActive(!shown.Character());
    textLevel->SetText(fmt::format("Lv{} ～ Lv{}", shown.param1, shown.param2));
    textLevel->SetActive(shown.Weapon() && (shown.param1 > 0 || shown.param2 > 0));
    ShowPicture(shown);
    machineButton->SetActive(false);
    if (showsMachine)
        ShowMachineOf(shown);

    exchange->SetActive(offer == Offer::RoutesAndExchange);
    okButton->SetActive(offer != Offer::RoutesAndExchange);
    leads->SetActive(offer != Offer::Nothing);
    constexpr float wholeWidth = 1426;
    if (offer == Offer::Nothing)
        description->SetWidth(wholeWidth);
    else
        ShowRoutes(shown);
}

void ThingWindow::ShowPicture(data::rt::ItemContainer const& shown)
{
    auto const* pilot = shown.Character();
    auto const* zur = shown.Zur();
    auto& picture = pilot ? *figure : zur ? *machine : *thing;
    for (auto const& each : {figure, machine, thing})
        each->SetActive(each == &picture);
    ExternalResources::Show(&picture, pilot ? PicturePaths::Pilot(*pilot, PilotPicture::Illust)
                                      : zur ? PicturePaths::Zur(*zur, ZurPicture::Illust)
                                            : PicturePaths::Icon(shown)).Forget();
    rarity->SetSprite(Marks::Letters(ItemIcon::RarityOf(shown)));
    attribute->SetActive(pilot != nullptr);
    if (pilot)
        attribute->Show(pilot->attribute, pilot->attributeCoef);
}

void ThingWindow::ShowMachineOf(data::rt::ItemContainer const& fragment)
{
    auto const* built = MachineOf(fragment);
    machineButton->SetActive(built != nullptr);
    if (!built)
        return;
    machineButton->onClick.Subscribe(*this, [id = built->zurId] {
        RuntimeData::Instance()->targetItem.Clear();  // he only looks at it
        ZurDetailSceneArgument argument;
        argument.masterZurId = id;
        argument.fromDictionary = true;
        SceneManager::OpenAbove(std::move(argument));
    });
}

void ThingWindow::ShowRoutes(data::rt::ItemContainer const& shown)
{
    auto const found = RoutesTo(shown);
    nowhere->SetActive(found.empty());
    routes->onNewRow = [this](RouteRow& row) {
        row.onChosen.Subscribe(*this, [this](Route const& route) { Follow(route).EndWith(Token()).Forget(); });
    };
    routes->Show(found);
}

/// Who sets out for a thing that he needs wants to know how many he has got.
void ThingWindow::OnPressed(WindowResult code)
{
    auto& target = RuntimeData::Instance()->targetItem;
    if (code == WindowResult::Transition)
        target.Commit();
    else
        target.Clear();
    GeneralWindow::OnPressed(code);
}

Task<> ThingWindow::Follow(Route route)
{
    bool const mayFollow = co_await MayFollow(route);
    if (!mayFollow)
        co_return;
    OnPressed(WindowResult::Transition);  // the route was heard already
    ziz::Follow(route);
}

}
