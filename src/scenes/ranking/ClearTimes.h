// How fast a stage was cleared: by the player, by others of late, and by the best.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/ranking/RankedRow.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

/// One of the two lists, as the server has told it.
struct ClearTimes
{
    bool isRanking = false;
    std::vector<RankedResult> rows;
    std::optional<RankedResult> own;  ///< what the player reached last, beside the latest of others
};

/// Whom the player wants to look at, and which list he leaves.
struct RankedWish
{
    RankedResult whom;
    bool wantsSquad = false;
    ClearTimes list;
};

/// Transition for a wish.
class TrackRecordWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "ranking/ClearTimes";

    RankedWish result;

    void Prepare(int battleStageId, std::string stageName, ClearTimes list);

protected:
    SEType ButtonSE(WindowResult code) const override { return code == WindowResult::Transition ? SEType::Open : GeneralWindow::ButtonSE(code); }

private:
    Task<> Switch();
    void Show(ClearTimes list);
    void Wish(RankedResult const& whom, bool wantsSquad);

    int stageId = 0;

    Ref<Text> title, caption;
    Ref<Button> RankingButton;
    Ref<SceneObject> ownPart, NoDataGroup;
    Ref<RankedRow> OwnLatestClear;
    Ref<RecyclingList> ClearTrackListRoot;

    FIELDS(TrackRecordWindow, title, caption, RankingButton, ownPart, NoDataGroup, OwnLatestClear, ClearTrackListRoot)
};

/// Whoever the player looks at from there, he comes back to the list.
Task<> ShowClearTimes(int battleStageId, std::string stageName);

/// "01:58.04" of hundredths of a second.
std::string ClearTimeText(int hundredths);

}
