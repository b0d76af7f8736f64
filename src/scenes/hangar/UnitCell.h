// What the hangar's lists show of each pilot, ZUR or weapon. Each kind has a layout of its own.
#pragma once

#include "master/Enums.h"
#include "scenes/hangar/UnitDetails.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/Stars.h"
#include "ui/list/ListCell.h"

namespace ziz {

struct ListedUnit
{
    int64_t id = 0;
    std::string name, note, picture;
    Rarity rarity = Rarity::N;
    Color color = White;                   ///< behind the picture
    std::string number;                    ///< what the list is sorted by; without one the rarity is shown
    std::string kind;                      ///< of a weapon
    int stars = 0;
    bool hasGoldenStars = false;           ///< a pilot who has learnt all that he can
    std::optional<AttributeType> attribute;
    int attributeWorth = 0;                ///< percent
    std::string emblem;                    ///< a ZUR's kind of weapon, or the ZUR that carries a weapon: a picture's path
    Rarity emblemRarity = Rarity::N;
    std::string place, news, bonus;        ///< where it serves, why to look at it, what it earns more in an event
    std::string bonusIcon;                 ///< of that event's points
    bool isLocked = false;
    bool isBarred = false;                 ///< the quest doesn't allow it
    bool isChosen = false;                 ///< it is what the player is about to replace
    bool isMarked = false;                 ///< it will be taken apart

    int display = 0;                       ///< 0 shows what it is worth, n the n-th kind of details
    std::vector<UnitDetail> details;
};

class UnitCell : public ListCell<ListedUnit>
{
public:
    Task<> Show(ListedUnit const& unit) override;
    int64_t Id() const { return id; }

private:
    void ShowMarks(ListedUnit const& unit);

    int64_t id = 0;
    Ref<Image> back, picture, frame, letters, emblem, emblemLine;
    Ref<Text> name, note, kind;
    Ref<AttributeMark> attribute;
    Ref<Stars> stars;
    Ref<SceneObject> worth, number, emblemBase, place, news, bonus, locked, barred, chosen, marked;
    std::vector<Ref<DetailPanel>> displays;

    FIELDS(UnitCell, back, picture, frame, letters, emblem, emblemLine, name, note, kind, attribute, stars, worth, number,
           emblemBase, place, news, bonus, locked, barred, chosen, marked, displays)
};

}
