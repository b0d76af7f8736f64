#include "data/guide/Routes.h"

#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/runtime/RuntimeData.h"
#include "data/runtime/ShopProducts.h"
#include "data/user/UserData.h"
#include "master/shop/Gacha.h"

namespace data::rt {

namespace {

/// What a place is called and whether it is open.
struct Place
{
    std::string name;
    bool isOpen = true;
};
using Found = std::optional<Place>;

RuntimeData const& Runtime() { return *RuntimeData::Instance(); }

Found MainStage(int id)
{
    auto const stage = Runtime().questMainData.getQuestStageById(id);
    return stage ? Found(Place{stage->subtitle(), stage->isOpen()}) : std::nullopt;
}

Found TicketStage(int id)
{
    auto const* stage = Master::TicketQuestStageMaster::GetById(id);
    return stage ? Found(Place{stage->subTitle, Runtime().ticketQuestData.getQuestStageById(id) != nullptr}) : std::nullopt;
}

Found EventStage(int id)
{
    auto const& events = Runtime().eventGroupData;
    auto const stage = events.GetEventQuestStage(id);
    if (!stage || stage->master.isStory)
        return std::nullopt;
    return Place{stage->subtitle(), stage->isOpen() && events.GetEventData(stage->master.eventId)->isEventActive()};
}

/// Open once it was cleared. Which floors are is told late, how high the player has come at once.
Found TowerStage(int id)
{
    auto const* floor = Master::HiveStageMaster::GetById(id);
    if (!floor)
        return std::nullopt;
    auto const& hive = Runtime().hiveData;
    return Place{floor->subTitle, floor->stageNumber < hive.ReachedFloor(floor->hiveId) || hive.IsHiveStageClear(id)};
}

Found OpenGacha(int id)
{
    auto const* gacha = Master::GachaMaster::GetById(id);
    auto const now = ServerClock::NetworkDate();
    return gacha && gacha->StartDate() <= now && now < gacha->EndDate() ? Found(Place{gacha->title}) : std::nullopt;
}

template <class Products>
auto const* ProductOf(Products const& products, int id)
{
    auto const found = std::ranges::find(products, id, [](auto const& product) { return product.master.id; });
    return found == products.end() ? nullptr : &*found;
}

Found Exchange(int id)
{
    auto const products = ShopProducts::ForPoints();
    auto const* product = ProductOf(products, id);
    return product && Master::LeftToBuy(product->master.purchaseLimit, product->times) != 0 ? Found(Place{"交換ショップ"}) : std::nullopt;
}

template <bool isSpecial>
Found Pack(int id)
{
    auto const packs = ShopProducts::Packs(isSpecial);
    auto const* pack = ProductOf(packs, id);
    return pack && !ShopProducts::IsOver(pack->master) ? Found(Place{"パック", !ShopProducts::IsSoldOut(*pack)}) : std::nullopt;
}

Found ForMoney(int id)
{
    auto const products = ShopProducts::ForMoney();
    auto const* product = ProductOf(products, id);
    return product && Master::LeftToBuy(product->master.limit, product->times) != 0 ? Found(Place{"アイテム(資金)"}) : std::nullopt;
}

/// Shops stay open longer than their events.
Found EventShop(int eventId)
{
    auto const* event = Master::EventMaster::GetById(eventId);
    return event && Runtime().eventGroupData.GetEventShopData(eventId) ? Found(Place{event->title}) : std::nullopt;
}

struct Way
{
    ObtainKind kind;
    ObtainKind listedAs;  ///< in the table
    std::string_view name;
    Found (*find)(int id);
};

/// In the order in which they are shown.
constexpr Way ways[] = {
    {ObtainKind::Reward, ObtainKind::Reward, "クリア報酬", MainStage},
    {ObtainKind::TicketReward, ObtainKind::TicketReward, "クリア報酬", TicketStage},
    {ObtainKind::EventReward, ObtainKind::EventReward, "クリア報酬", EventStage},
    {ObtainKind::Drop, ObtainKind::Drop, "ドロップ", MainStage},
    {ObtainKind::TicketDrop, ObtainKind::TicketDrop, "ドロップ", TicketStage},
    {ObtainKind::EventDrop, ObtainKind::EventDrop, "ドロップ", EventStage},
    {ObtainKind::Distribution, ObtainKind::Distribution, "配布", nullptr},
    {ObtainKind::Exchange, ObtainKind::Exchange, "交換", Exchange},
    {ObtainKind::Gacha, ObtainKind::Gacha, "召集", OpenGacha},
    {ObtainKind::Purchase, ObtainKind::Purchase, "ショップ", Pack<false>},
    {ObtainKind::MoneyPurchase, ObtainKind::MoneyPurchase, "ショップ", ForMoney},
    {ObtainKind::PurchaseSpecialPack, ObtainKind::Purchase, "ショップ", Pack<true>},
    {ObtainKind::EventExchange, ObtainKind::EventExchange, "交換", EventShop},
    {ObtainKind::HiveReward, ObtainKind::HiveReward, "クリア報酬", TowerStage},
    {ObtainKind::HiveDrop, ObtainKind::HiveDrop, "ドロップ", TowerStage}};

Route::Levels Compare(int highest, ItemContainer const& wanted)
{
    if (wanted.itemType != ItemContainerType::Weapon || (wanted.param1 < 1 && wanted.param2 < 1))
        return Route::Levels::None;
    return highest == wanted.param2 ? Route::Levels::Same : highest < wanted.param2 ? Route::Levels::Lower : Route::Levels::Higher;
}

/// A gacha's weapons can have more levels than its row tells.
int HighestLevel(ObtainKind kind, Master::ObtainItem const& place)
{
    constexpr int ofGachas = 5;
    return kind == ObtainKind::Gacha && place.param1 == 1 && place.param2 == 1 ? ofGachas : place.param2;
}

/// All weapons with one number in the encyclopedia are had in the same places.
Master::ObtainRecord const* PlacesOf(ItemContainer const& thing)
{
    auto const* weapon = thing.Weapon();
    int const id = weapon ? weapon->dictionaryNumber : thing.itemId;
    for (auto const* row : Master::ObtainMaster::Group(&Master::ObtainRecord::itemId, id))
        if (row->itemType == thing.itemType)
            return row;
    return nullptr;
}

bool IsInMail(ItemContainer const& thing)
{
    return std::ranges::any_of(UserData::Instance()->userMailData.data, [&](auto const& mail) {
        return !mail->readFlag && mail->itemType == thing.itemType && mail->itemId == thing.itemId;
    });
}

struct Sought
{
    explicit Sought(ItemContainer const& thing) : thing(thing), places(PlacesOf(thing)) {}

    ItemContainer thing;
    Master::ObtainRecord const* places;
};

void AddRoutes(std::vector<Route>& routes, Way const& way, Sought const& sought, std::string_view suffix)
{
    auto const& [thing, places] = sought;
    auto const kindName = fmt::format("{}{}", way.name, suffix);
    if (way.kind == ObtainKind::Distribution)
    {
        if (IsInMail(thing))
            routes.push_back({.kind = way.kind, .kindName = kindName, .name = "BOX"});
        return;
    }
    auto const* listed = places ? places->GetByKind(way.listedAs) : nullptr;
    if (!listed)
        return;
    for (auto const& place : listed->data)
        if (auto found = way.find(place.id))
            routes.push_back({way.kind, place.id, kindName, std::move(found->name), found->isOpen, Compare(HighestLevel(way.kind, place), thing)});
}

}

std::vector<Route> RoutesTo(ItemContainer const& thing)
{
    using enum ItemContainerType;
    auto const* item = thing.Item();
    bool const isSought = thing.itemType == Character || thing.itemType == Zur || thing.itemType == Weapon || item;
    if (!isSought || (item && item->itemKind == ItemKind::GachaTicket))
        return {};

    auto const* machine = thing.Zur();
    Sought const whole(thing), fragments({Item, machine ? machine->rerollItemId : 0, 1});
    std::vector<Route> routes;
    for (auto const& way : ways)
    {
        AddRoutes(routes, way, whole, machine && way.kind == ObtainKind::Gacha ? "(付属)" : "");
        if (fragments.thing.itemId > 0)
            AddRoutes(routes, way, fragments, "(欠片)");
    }
    return routes;
}

}
