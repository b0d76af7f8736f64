#include "ui/details/ThingWindow.h"

#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "app/scene/argument/ExchangeShopSceneArgument.h"
#include "app/scene/argument/ExchangeShopTopSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "data/guide/Owned.h"
#include "data/pictures/PicturePaths.h"
#include "master/quest/QuestStage.h"
#include "platform/content/ContentFile.h"
#include "platform/ui/Button.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Marks.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(RouteRow)

using data::rt::Route;

namespace {

std::string DescriptionOf(data::rt::ItemContainer const& thing)
{
    if (auto const* pilot = thing.Character())
        return pilot->Description();
    if (auto const* machine = thing.Zur())
        return machine->description();
    if (auto const* weapon = thing.Weapon())
        return weapon->flavorText();
    auto const* item = thing.Item();
    return item ? item->Description() : "";
}

std::string_view KindOf(ItemContainerType type)
{
    switch (type)
    {
    case ItemContainerType::Character: return "操縦士";
    case ItemContainerType::Zur: return "ZUR";
    case ItemContainerType::Weapon: return "兵装";
    default: return "アイテム";
    }
}

template <class TArgument>
void Go(TArgument argument)
{
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open(std::move(argument));
}

/// Opens the screen and the stage's details there.
template <class TArgument>
void GoToStage(TArgument argument, QuestType type, int stageId)
{
    argument.onPrepareCallback = [type, stageId] {
        if (auto* pages = SceneManager::Instance().GetViewModel<StagePages>())
            pages->OpenStage(type, stageId);
    };
    Go(std::move(argument));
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

void ThingWindow::Prepare(data::rt::ItemContainer thing)
{
    constexpr int64_t mostShown = 9999;
    title->SetText(std::string(KindOf(thing.itemType)));
    textName->SetText(thing.Name());
    textGetCount->SetText(GroupDigits(std::min(OwnedNumber(thing), mostShown)));
    textDescription->SetText(DescriptionOf(thing));
    rarity->SetSprite(Marks::Letters(ItemIcon::RarityOf(thing)));
    ExternalResources::Show(this->thing, PicturePaths::Icon(thing)).Forget();

    auto const found = RoutesTo(thing);
    nowhere->SetActive(found.empty());
    routes->onNewRow = [this](RouteRow& row) { row.onChosen.Subscribe(*this, [this](Route const& route) { Follow(route); }); };
    routes->Show(found);
}

void ThingWindow::Follow(Route const& route)
{
    auto const toQuests = [&](QuestType type) {
        QuestTopSceneArgument argument;
        argument.firstOpenTab = type;
        GoToStage(std::move(argument), type, route.id);
    };
    auto const toShop = [](ShopTabType tab) {
        ShopSceneArgument argument;
        argument.tabType = tab;
        Go(std::move(argument));
    };
    switch (route.kind)
    {
    case ObtainKind::Reward:
    case ObtainKind::Drop: GoToStage(StageSelectSceneArgument(), QuestType::Main, route.id); break;
    case ObtainKind::TicketReward:
    case ObtainKind::TicketDrop: toQuests(QuestType::Ticket); break;
    case ObtainKind::HiveReward:
    case ObtainKind::HiveDrop: toQuests(QuestType::Hive); break;
    case ObtainKind::EventReward:
    case ObtainKind::EventDrop:
    {
        EventSceneArgument argument;
        argument.eventId = Master::OrDefault(Master::EventQuestStageMaster::GetById(route.id)).eventId;
        argument.showListPage = true;
        GoToStage(std::move(argument), QuestType::Event, route.id);
        break;
    }
    case ObtainKind::Gacha:
    {
        GachaSceneArgument argument;
        argument.gachaId = route.id;
        Go(std::move(argument));
        break;
    }
    case ObtainKind::EventExchange:
    {
        ExchangeShopSceneArgument argument;
        argument.eventId = route.id;
        Go(std::move(argument));
        break;
    }
    case ObtainKind::Exchange: Go(ExchangeShopTopSceneArgument()); break;
    case ObtainKind::Distribution: Go(MailBoxSceneArgument()); break;
    case ObtainKind::MoneyPurchase: toShop(ShopTabType::Money); break;
    case ObtainKind::PurchaseSpecialPack: toShop(ShopTabType::SpecialPack); break;
    default: toShop(ShopTabType::Pack); break;
    }
    Press(WindowResult::Transition);
}

}
