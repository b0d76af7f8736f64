// Other players: whom the player follows, who follows him, and whom he might like.
#pragma once

#include "app/scene/argument/FollowFollowerSceneArgument.h"
#include "scenes/friends/PlayerCell.h"
#include "ui/Tabs.h"
#include "ui/list/ListBar.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class FriendView : public Component
{
public:
    void Open();

private:
    /// What a touch on a player does.
    enum class Mode { Look, Release, Lock };

    std::vector<OtherPlayer> Players() const;
    void Refresh();
    void SetMode(Mode wanted);
    void Touch(OtherPlayer player);
    Task<> Release(OtherPlayer player);
    Task<> Lock(OtherPlayer player);
    Task<> Search();
    Task<> LookAtOthers();

    Mode mode = Mode::Look;
    double mayLookAgainAt = 0;
    Ref<TabToggleController> tabs;
    Ref<ListBar> listBar;
    Ref<RecyclingList> players;
    Ref<Text> followFollowerNum, followFollowerMax, modeText;
    Ref<SceneObject> counter, nothing, tools, modePanel;
    Ref<Button> releaseButton, lockButton, refreshButton, searchButton, modeEnd;

    FIELDS(FriendView, tabs, listBar, players, followFollowerNum, followFollowerMax, modeText, counter, nothing, tools, modePanel, releaseButton,
           lockButton, refreshButton, searchButton, modeEnd)
};

class FriendScene : public SceneBase<FollowFollowerSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
