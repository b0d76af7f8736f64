// A pilot or a ZUR with all that tells what it is worth.
#pragma once

#include "data/runtime/Character.h"
#include "data/runtime/ItemContainer.h"
#include "data/runtime/Zur.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/Stars.h"
#include "ui/kit/TellsMore.h"

namespace ziz {

/// `kit/Card` is its look.
class UnitCard : public TellsMore
{
public:
    void Show(data::rt::Character const& pilot) { Show(pilot.MasterRow(), pilot.Level()); }
    void Show(Master::CharacterRecord const& pilot, int pilotLevel);
    void Show(data::rt::ZUR const& zur);

private:
    void TellMore() override;
    void ShowRarity(Rarity shown);

    data::rt::ItemContainer unit;  ///< what it shows, as a thing that can be had
    Ref<Image> icon, frame, rarity, attribute;
    Ref<Text> name, level;
    Ref<Stars> stars;

    FIELDS(UnitCard, icon, frame, rarity, attribute, name, level, stars)
};

}
