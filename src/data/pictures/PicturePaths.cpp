#include "data/pictures/PicturePaths.h"

#include "data/runtime/EventPoints.h"
#include "data/runtime/GeneralItem.h"
#include "framework/assets/ExternalResources.h"
#include "master/battle/Enemy.h"
#include "master/event/Event.h"
#include "master/mecha/ExtendedWeapon.h"

namespace ziz::PicturePaths {

namespace {

using namespace Master;

/// A kind of picture: its folder, and the member that names the file.
template <class Set>
struct Place
{
    std::string_view folder;
    std::string Set::*file;
};

using Pilots = CharacterIllustSetRecord;
constexpr Place<Pilots> pilotPlaces[] = {
    {"Character/Name", &Pilots::name}, {"Character/Name", &Pilots::nameBattle}, {"Character/IconBattle", &Pilots::iconBattle},
    {"Character/IconL", &Pilots::iconL}, {"Character/IconM", &Pilots::iconM}, {"Character/IconS", &Pilots::iconS},
    {"Character/IconSlot", &Pilots::iconSlot}, {"Character/IconSupport", &Pilots::iconSupport},
    {"Character/illust", &Pilots::illust}, {"Character/illust", &Pilots::illust_s},
    {"Character/CharaPrefabs", &Pilots::charaPrefab}, {"Character/CharaPrefabs", &Pilots::charaPrefab_s},
    {"Character/Cutscene", &Pilots::cutscene}};

using Zurs = ZurIllustSetRecord;
constexpr Place<Zurs> zurPlaces[] = {
    {"ZUR/Name", &Zurs::name}, {"ZUR/IconM", &Zurs::iconM}, {"ZUR/IconS", &Zurs::iconS}, {"ZUR/IconSlot", &Zurs::iconSlot},
    {"Items", &Zurs::pieceIcon}, {"ZUR/Illust", &Zurs::illust}};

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
    auto const& [folder, file] = places[size_t(picture)];
    return set ? PathOf(folder, set->*file) : "";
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
    return PathOf(SetOf<ZurIllustSetMaster>(&zur), zurPlaces, picture);
}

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
    auto const standsIn = [&](ItemRecord const& other) { return other.itemKind == item->itemKind && !other.IllustSet().icon.empty(); };
    if (item && item->IllustSet().icon.empty())
        item = ItemMaster::First(standsIn);
    return item ? PathOf("Items", item->IllustSet().icon) : "";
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
    return pointId == event->eventPointId1 ? set->eventPointIcon1 : pointId == event->eventPointId2 ? set->eventPointIcon2 : "";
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
