// Where the pictures of people, machines, weapons and goods lie, for ExternalResources:
//     ExternalResources::Show(icon, PicturePaths::Pilot(1001, PilotPicture::IconM)).Forget();
// A path is empty if there is no such thing or it has no such picture.
#pragma once

#include "platform/Enum.h"

namespace data::rt { struct ItemContainer; }
namespace ziz::Master { struct CharacterRecord; struct ZurRecord; }

namespace ziz {

/// `IllustS` and `StandS` are triumphant. Who has none shows his usual one.
ENUM(PilotPicture, Name, NameBattle, IconBattle, IconL, IconM, IconS, IconSlot, IconSupport, Illust, IllustS, Stand, StandS, Cutscene)
ENUM(ZurPicture, Name, IconM, IconS, IconSlot, Piece, Illust)
ENUM(WeaponPicture, Name, IconM, IconS)
/// Of all weapons of a kind: what empty places show.
ENUM(WeaponKindPicture, Name, Icon, IconEmpty)
ENUM(EnemyPicture, Name, IconM, Illust)

enum class IconSize { Small, Medium };

namespace PicturePaths {

/// By a number they look as they do at first, by a row as at its limit.
std::string Pilot(int characterId, PilotPicture picture);
std::string Pilot(Master::CharacterRecord const& pilot, PilotPicture picture);
/// `Illust` or `Stand`, triumphant for pilots above rarity R.
std::string Triumph(Master::CharacterRecord const& pilot, PilotPicture usual);
std::string Zur(int zurId, ZurPicture picture);
std::string Zur(Master::ZurRecord const& zur, ZurPicture picture);
std::string Weapon(int weaponId, WeaponPicture picture);
std::string WeaponKind(int kindId, WeaponKindPicture picture);
std::string ExtendedWeapon(int extendedWeaponId);
/// Enemies that nobody has met have a picture too: their number is 0.
std::string Enemy(int enemyId, EnemyPicture picture);
/// Without a picture of its own it looks as the first of its kind that has one, or else as the placeholder.
std::string Item(int itemId);
std::string ItemPlaceholder(int itemId);
/// What files are called that aren't drawn yet.
std::string_view Placeholder(PilotPicture picture);
std::string_view Placeholder(ZurPicture picture);

/// By the name that a skill's or a property's row has. Either may lie with the other.
std::string Skill(std::string_view iconName);
std::string RandomProperty(std::string_view iconName);

/// An event has points of up to two kinds; 0: the first.
std::string EventPoint(int eventId, int pointId = 0);

/// What something is worth to the player: pilot, machine, weapon, item or currency.
std::string Icon(data::rt::ItemContainer const& thing, IconSize size = IconSize::Medium);

}

}
