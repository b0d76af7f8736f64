// What tells rarities and attributes apart, by colour and by shape.
#pragma once

#include "master/Enums.h"
#include "platform/ui/Image.h"

namespace ziz {

/// As players call them.
LABELS(AttributeType, {AttributeType::RED, "赤"}, {AttributeType::GREEN, "緑"}, {AttributeType::BLUE, "青"})

}

namespace ziz::Marks {

/// Of lines and slots.
Color LineColor(Rarity rarity);
/// Around the weapon of a squad's or a friend's unit.
Color WeaponFrameColor(Rarity rarity);
/// Of what stands beside its sign.
Color LineColor(AttributeType attribute);
/// Around a leader and those whom he brings up to his level, and of the levels that he gives them.
Color LevelSyncFrameColor(AttributeType attribute);
Color LevelSyncTextColor(AttributeType attribute);
/// Behind a pilot or a machine.
Color BackColor(Rarity rarity);

/// Its letters with their lamps.
std::shared_ptr<Sprite const> Letters(Rarity rarity);
/// The frame of a card.
std::shared_ptr<Sprite const> Frame(Rarity rarity);
std::shared_ptr<Sprite const> Attribute(AttributeType attribute);

/// A pilot's number, in the colour of the album that has him.
std::string AlbumNumber(std::string_view number, int album);

}
