// Tabs with other players: whom the player follows, who follows him, and whom he might like. Both screens of other players have them.
#pragma once

#include "scenes/friends/PlayerCell.h"
#include "ui/Tabs.h"
#include "ui/kit/Label.h"
#include "ui/list/ListBar.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

/// In the order of the tabs.
enum class Circle { Followed, Followers, Others, Found };

/// Whom the player follows, and who follows him.
inline bool IsOwn(Circle circle) { return circle == Circle::Followed || circle == Circle::Followers; }

class PlayerList : public Component
{
public:
    /// In `screen`, above which the pages of players open.
    void Open(Scenes screen, Circle first);
    Circle Shown() const { return circle; }
    bool IsEmpty() const { return players->RowCount() == 0; }
    void Choose(Circle wanted) { tabs->SetActiveTab(int(wanted)); }
    void Refresh();
    /// Shows what the units cost, or hides it.
    void TurnFuel();
    Task<> Search();

    /// The page of this player or of this part of his unit.
    void OpenPage(OtherPlayer const& player, PlayerTouch part);

    PlayerLook look;
    Event<OtherPlayer, PlayerTouch> onTouch;
    /// Another tab or the found ones are shown.
    Event<> onCircle;

private:
    void OnUpdate() override;
    void Show(Circle wanted);
    void ShowFromStart();
    std::vector<OtherPlayer> Players() const;
    void ShowCount() const;
    Task<> LookAtOthers();

    Scenes screen{};
    Circle circle = Circle::Followed;
    bool isAsFound = false;  ///< who was found keeps the server's order until the player sorts
    Ref<TabToggleController> tabs;
    Ref<ListBar> listBar;
    Ref<RecyclingList> players;
    Ref<Text> followFollowerNum, followFollowerMax;
    Ref<SceneObject> counter, nothing, foundTab;
    Ref<Button> refreshButton;

    FIELDS(PlayerList, tabs, listBar, players, followFollowerNum, followFollowerMax, counter, nothing, foundTab, refreshButton)
};

}
