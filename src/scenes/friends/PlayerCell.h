#pragma once

#include "scenes/friends/MercenaryScene.h"
#include "ui/list/ListCell.h"

namespace ziz {

using OtherPlayer = std::shared_ptr<data::rt::FollowUser>;

class PlayerCell : public ListCell<OtherPlayer>
{
public:
    Task<> Show(OtherPlayer const& player) override;

    Event<OtherPlayer> onChosen;

private:
    void OnWake() override;

    OtherPlayer shown;
    Ref<Button> button;
    Ref<LentUnit> unit;
    Ref<Text> lastLogin;
    Ref<SceneObject> newMark, lockMark;

    FIELDS(PlayerCell, button, unit, lastLogin, newMark, lockMark)
};

}
