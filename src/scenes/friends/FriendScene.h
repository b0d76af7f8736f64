// Other players: they are looked at, followed, kept by a lock or let go.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/FollowFollowerSceneArgument.h"
#include "scenes/friends/PlayerList.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class FriendView : public Component
{
public:
    void Open();

private:
    /// What a touch on a unit does.
    enum class Mode { Look, Release, Lock };

    void OnUpdate() override;
    void TurnTo(Circle circle);
    void SetMode(Mode wanted);
    void Touch(OtherPlayer player, PlayerTouch part);
    Task<> Follow(OtherPlayer player);
    Task<> Release(OtherPlayer player);
    Task<> Lock(OtherPlayer player);

    Mode mode = Mode::Look;
    Ref<ScreenHeader> header;
    Ref<PlayerList> list;
    Ref<Text> modeText;
    Ref<SceneObject> tools, modePanel;
    Ref<Button> releaseButton, lockButton, payCostDisplayButton, searchButton, modeEnd;

    FIELDS(FriendView, header, list, modeText, tools, modePanel, releaseButton, lockButton, payCostDisplayButton, searchButton, modeEnd)
};

class FriendScene : public SceneBase<FollowFollowerSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> OnTransition() override;
};

}
