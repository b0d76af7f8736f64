// Another player with the unit that he lends. Each part of it can be touched.
#pragma once

#include "data/quest/LocalOrg.h"
#include "data/runtime/FollowUser.h"
#include "platform/ui/Button.h"
#include "ui/kit/Stars.h"
#include "ui/list/ListCell.h"

namespace ziz {

using OtherPlayer = std::shared_ptr<data::rt::FollowUser>;

/// A part of the unit, or the player himself.
using PlayerTouch = std::optional<OrganizeItem>;

/// How a list shows its players.
struct PlayerLook
{
    bool isOwn = false;                                          ///< whom the player follows, or who follow him
    bool showsFuel = true;
    bool showsRate = false;                                      ///< how much more a lent unit takes
    std::function<bool(data::rt::FollowUser const&)> isBarred;   ///< whose unit can't be used now; none: all can
};

class PlayerCell : public ListCell<OtherPlayer>
{
public:
    Task<> Show(OtherPlayer const& player) override;

    PlayerLook const* look = nullptr;
    Event<OtherPlayer, PlayerTouch> onTouch;
    Event<OtherPlayer, PlayerTouch> onHold;

private:
    void OnWake() override;
    void ShowPlayer();
    void ShowUnit(data::rt::Unit const& unit);

    OtherPlayer shown;
    Ref<Button> playerButton, pilotButton, supportButton, zurButton, weaponButton;
    Ref<Text> playerName, playerLevel, lastLogin, message, charaLevel, albumNumber, energy, totalEnergy;
    Ref<Image> picture, charaImage, zurImage, rarity, supportImage, weaponImage;
    Ref<Stars> stars;
    Ref<SceneObject> mutualMark, newMark, lockMark, restriction, unitEnergy;

    FIELDS(PlayerCell, playerButton, pilotButton, supportButton, zurButton, weaponButton, playerName, playerLevel, lastLogin, message, charaLevel,
           albumNumber, energy, totalEnergy, picture, charaImage, zurImage, rarity, stars, supportImage, weaponImage, mutualMark, newMark, lockMark,
           restriction, unitEnergy)
};

}
