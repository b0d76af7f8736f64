// The units that other players lend, to borrow one for a sortie.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/FollowFollowerSortieSceneArgument.h"
#include "scenes/friends/PlayerList.h"

namespace ziz {

class MercenaryView : public Component
{
public:
    void Open();

    /// A touch on a part of his unit chooses it.
    Event<OtherPlayer> onChosen;

private:
    void Touch(OtherPlayer player, PlayerTouch part);

    Ref<PlayerList> list;
    Ref<Text> energyRate;
    Ref<Button> payCostDisplayButton, searchButton;

    FIELDS(MercenaryView, list, energyRate, payCostDisplayButton, searchButton)
};

class MercenaryScene : public SceneBase<FollowFollowerSortieSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    void Choose(OtherPlayer user);
};

}
