// How fast a stage was cleared: by the player, by others of late, and by the best.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/ranking/RankedRow.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

/// Whom the player wants to look at, and which list he leaves.
struct RankedWish
{
    RankedResult whom;
    bool wantsSquad = false;
    bool isRanking = false;
};

/// Transition for a wish.
class TrackRecordWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "ranking/ClearTimes";

    RankedWish result;

    void Prepare(int battleStageId, std::string stageName, bool isRanking);

protected:
    Task<> Load() override { return ShowList(); }

private:
    Task<> Switch();
    Task<> ShowList();
    Task<> ShowLatest();
    Task<> ShowRanking();
    void Wish(RankedResult const& whom, bool wantsSquad);

    int stageId = 0;
    std::string stage;

    Ref<Text> title, nobody;
    Ref<Button> RankingButton;
    Ref<SceneObject> caption, ownPart, NoDataGroup;
    Ref<RankedRow> OwnLatestClear;
    Ref<RecyclingList> ClearTrackListRoot;

    FIELDS(TrackRecordWindow, title, caption, nobody, RankingButton, ownPart, NoDataGroup, OwnLatestClear, ClearTrackListRoot)
};

/// Whoever the player looks at from there, he comes back to the list.
Task<> ShowClearTimes(int battleStageId, std::string stageName, bool isRanking = false);

/// "01:58.04" of hundredths of a second.
std::string ClearTimeText(int hundredths);

}
