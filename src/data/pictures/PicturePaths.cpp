#include "data/pictures/PicturePaths.h"

#include "data/runtime/EventPoints.h"
#include "data/runtime/GeneralItem.h"
#include "framework/assets/ExternalResources.h"
#include "master/battle/Enemy.h"
#include "master/event/Event.h"
#include "master/mecha/ExtendedWeapon.h"
#include "platform/Log.h"

namespace ziz::PicturePaths {

namespace {

using namespace Master;

/// A kind of picture: its folder, the member that names the file, and what stands there for one that isn't drawn yet.
template <class Set>
struct Place
{
    std::string_view folder;
    std::string Set::*file;
    std::string_view placeholder = {};
};

using Pilots = CharacterIllustSetRecord;
constexpr Place<Pilots> pilotPlaces[] = {
    {"Character/Name", &Pilots::name, "Pilot_Name_xxxx"},
    {"Character/Name", &Pilots::nameBattle, "Chara_nameplate_xxxx"},
    {"Character/IconBattle", &Pilots::iconBattle, "Ingame_pilotIcon_Battle_xxxx"},
    {"Character/IconL", &Pilots::iconL, "Outgame_pilotIcon_L_xxxx"},
    {"Character/IconM", &Pilots::iconM, "Outgame_pilotIcon_M_xxxx"},
    {"Character/IconS", &Pilots::iconS, "Outgame_pilotIcon_S_xxxx"},
    {"Character/IconSlot", &Pilots::iconSlot, "Outgame_pilotIcon_Slot_xxxx"},
    {"Character/IconSupport", &Pilots::iconSupport, "Outgame_pilotIcon_Support_xxxx"},
    {"Character/illust", &Pilots::illust, "Chara_Pilot_xxxx"},
    {"Character/illust", &Pilots::illust_s, "Chara_Pilot_xxxx_s"},
    {"Character/CharaPrefabs", &Pilots::charaPrefab, "Chara_Pilot_xxxx"},
    {"Character/CharaPrefabs", &Pilots::charaPrefab_s, "Chara_Pilot_xxxx"},
    {"Character/Cutscene", &Pilots::cutscene, "Chara_Cutscene_xxxx"}};

using Zurs = ZurIllustSetRecord;
constexpr Place<Zurs> zurPlaces[] = {
    {"ZUR/Name", &Zurs::name, "Outgame_ZURname_00xxxx.png"},
    {"ZUR/IconM", &Zurs::iconM, "Outgame_zuricom_M_00xxxx.png"},
    {"ZUR/IconS", &Zurs::iconS, "Outgame_zuricom_S_00xxxx.png"},
    {"ZUR/IconSlot", &Zurs::iconSlot, "Outgame_zuricom_Slot_00xxxx.png"},
    {"Items", &Zurs::pieceIcon, "Item_Icon_ZURFragment_00xxxx.png"},
    {"ZUR/Illust", &Zurs::illust, "Outgame_zurillust_00xxxx.png"}};

using Weapons = WeaponIllustSetRecord;
constexpr Place<Weapons> weaponPlaces[] = {{"Arms/Name", &Weapons::name}, {"Arms/IconM", &Weapons::iconM}, {"Arms/IconS", &Weapons::iconS}};

using Kinds = WeaponKindRecord;
constexpr Place<Kinds> kindPlaces[] = {{"Arms/Name", &Kinds::nameEmpty}, {"Arms/IconS", &Kinds::icon}, {"Arms/IconM", &Kinds::iconEmpty}};

using Enemies = EnemyIllustSetRecord;
constexpr Place<Enemies> enemyPlaces[] = {{"Enemy/Name", &Enemies::name}, {"Enemy/IconM", &Enemies::iconM}, {"Enemy/Illust", &Enemies::iconM}};

std::string PathOf(std::string_view folder, std::string_view name)
{
    return name.empty() ? "" : fmt::format("Contents/{}/{}.png", folder, name);
}

template <class Set, size_t count, class Picture>
std::string PathOf(Set const* set, Place<Set> const (&places)[count], Picture picture)
{
    auto const& place = places[size_t(picture)];
    return set ? PathOf(place.folder, set->*place.file) : "";
}

template <class SetMaster, class Record>
auto const* SetOf(Record const* record)
{
    return record ? SetMaster::GetById(record->illustSetId) : nullptr;
}

/// The first of these that there is.
std::string Existing(std::string_view iconName, std::initializer_list<std::string_view> folders)
{
    for (auto const folder : folders)
        if (auto path = PathOf(folder, iconName); !path.empty() && ExternalResources::ExistAsset(path))
            return path;
    return "";
}

}

std::string Pilot(int characterId, PilotPicture picture)
{
    auto const* pilot = CharacterMaster::GetById(characterId, 1);
    return pilot ? Pilot(*pilot, picture) : "";
}

std::string Pilot(CharacterRecord const& pilot, PilotPicture picture)
{
    auto path = PathOf(SetOf<CharacterIllustSetMaster>(&pilot), pilotPlaces, picture);
    if (path.empty() && picture == PilotPicture::IllustS)
        return Pilot(pilot, PilotPicture::Illust);
    if (path.empty() && picture == PilotPicture::StandS)
        return Pilot(pilot, PilotPicture::Stand);
    return path;
}

std::string Triumph(CharacterRecord const& pilot, PilotPicture usual)
{
    auto const triumphant = usual == PilotPicture::Stand ? PilotPicture::StandS : PilotPicture::IllustS;
    return Pilot(pilot, pilot.rarity > Rarity::R ? triumphant : usual);
}

std::string Zur(int zurId, ZurPicture picture)
{
    auto const* zur = ZurMaster::GetById(zurId, 1);
    return zur ? Zur(*zur, picture) : "";
}

std::string Zur(ZurRecord const& zur, ZurPicture picture)
{
    return PathOf(zur.illustSet(), zurPlaces, picture);
}

std::string_view Placeholder(PilotPicture picture) { return pilotPlaces[size_t(picture)].placeholder; }
std::string_view Placeholder(ZurPicture picture) { return zurPlaces[size_t(picture)].placeholder; }

std::string Weapon(int weaponId, WeaponPicture picture)
{
    return PathOf(SetOf<WeaponIllustSetMaster>(WeaponMaster::GetById(weaponId)), weaponPlaces, picture);
}

std::string WeaponKind(int kindId, WeaponKindPicture picture)
{
    return PathOf(WeaponKindMaster::GetById(kindId), kindPlaces, picture);
}

std::string ExtendedWeapon(int extendedWeaponId)
{
    auto const* set = SetOf<ExtendedWeaponIllustSetMaster>(ExtendedWeaponMaster::GetById(extendedWeaponId));
    return set ? PathOf("Icon", set->icon) : "";
}

std::string Enemy(int enemyId, EnemyPicture picture)
{
    if (enemyId < 1)
        return picture == EnemyPicture::Name ? "Contents/Enemy/Name/Enemy_Name_unknown.png" : "Contents/Enemy/IconM/Outgame_enemyIcon_M_Unknown.png";
    return PathOf(SetOf<EnemyIllustSetMaster>(EnemyMaster::GetById(enemyId)), enemyPlaces, picture);
}

std::string Item(int itemId)
{
    if (itemId == data::rt::ExchangedFragment)
        return "Contents/Items/Item_Icon_999.png";
    auto const* item = ItemMaster::GetById(itemId);
    if (!item)
        return "";
    auto const standsIn = [&](ItemRecord const& other) { return other.itemKind == item->itemKind && !other.IllustSet().icon.empty(); };
    if (item->IllustSet().icon.empty())
        item = ItemMaster::First(standsIn);
    return item ? PathOf("Items", item->IllustSet().icon) : ItemPlaceholder(itemId);
}

std::string ItemPlaceholder(int itemId)
{
    constexpr std::string_view any[] = {"Parts_Item_kari", "Parts_Item_Stamina_L_kari", "Parts_Item_Stamina_S_kari", "parts_Item_ZURpieces_kari"};
    constexpr std::string_view fuel[] = {"Parts_Item_Stamina_s", "Parts_Item_Stamina_m", "Parts_Item_Stamina_l"};
    constexpr int firstFuel = 200, ticketForAll = 300;
    auto const common = [](std::string_view name) { return fmt::format("Assets/ProjectQevarro/UI/Outgame/Common/Outgame_{}.png", name); };
    auto const* item = ItemMaster::GetById(itemId);
    if (!item)
        return itemId < 0 ? "" : common(any[itemId % 4]);
    switch (item->itemKind)
    {
    case ItemKind::None: return common(any[0]);
    case ItemKind::Fragment: return "Assets/ProjectQevarro/UI/ZUR/PieceIcon/Outgame_zurPiece_017000_Z10.png";
    case ItemKind::Stamina: return common(itemId >= firstFuel && itemId < firstFuel + 3 ? fuel[itemId - firstFuel] : any[1]);
    case ItemKind::QuestTicket: return common(itemId == ticketForAll ? "parts_QuestTicket_all" : "parts_QuestTicket10");
    case ItemKind::GachaTicket: return common("parts_GachaTicket10");
    default:
        Log("GetItemIconImagePath: {} id: {} icon name: {}", ToString(item->itemKind), itemId, item->IllustSet().icon);
        return common(any[itemId % 4]);
    }
}

std::string Skill(std::string_view iconName)
{
    return Existing(iconName, {"SkillIcon", "Icon/RandomProperty"});
}

std::string RandomProperty(std::string_view iconName)
{
    return Existing(iconName, {"Icon/RandomProperty", "SkillIcon"});
}

std::string EventPoint(int eventId, int pointId)
{
    auto const* event = EventMaster::GetById(eventId);
    auto const* set = SetOf<EventIllustSetMaster>(event);
    if (!set)
        return "";
    return pointId == 0 || pointId == event->eventPointId1 ? set->eventPointIcon1 : pointId == event->eventPointId2 ? set->eventPointIcon2 : "";
}

std::string Icon(data::rt::ItemContainer const& thing, IconSize size)
{
    bool const isSmall = size == IconSize::Small;
    switch (thing.itemType)
    {
    case ItemContainerType::Character: return Pilot(thing.itemId, isSmall ? PilotPicture::IconS : PilotPicture::IconM);
    case ItemContainerType::Zur: return Zur(thing.itemId, isSmall ? ZurPicture::IconS : ZurPicture::IconM);
    case ItemContainerType::Weapon: return Weapon(thing.itemId, isSmall ? WeaponPicture::IconS : WeaponPicture::IconM);
    case ItemContainerType::Item: return Item(thing.itemId);
    case ItemContainerType::Money: return "Contents/Items/Item_Icon_000003.png";
    case ItemContainerType::Dia:
    case ItemContainerType::DiaPaid: return "Contents/Items/Item_Icon_000002.png";
    case ItemContainerType::Stamina: return "Contents/Common/Outgame_Parts_Stamina.png";
    case ItemContainerType::RecyclePoint: return "Contents/Items/Item_Icon_000004.png";
    case ItemContainerType::ZurPoint: return "Contents/Common/Outgame_Parts_ZUR_Points.png";
    case ItemContainerType::EventPoint: return EventPoint(OrDefault(EventOf(thing)).id, EventPointId(thing));
    default: return "";
    }
}

}
