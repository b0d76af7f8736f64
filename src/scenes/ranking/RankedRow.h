// A player in a ranking, with the squad that he fought with and what it reached.
#pragma once

#include "api/RankingRecords.h"
#include "platform/ui/Button.h"
#include "ui/kit/Label.h"
#include "ui/list/ListCell.h"

namespace ziz {

struct RankedResult
{
    int rank = 0;  ///< 0: it has none
    PlayerInfo player;
    RankedSquad squad;
    std::string value;     ///< "01:58.04" or "38200"
    bool isScore = true;   ///< who reached one can't be looked at
    std::string reportId;  ///< of a clear time of another player

    bool IsOwn() const;
};

/// The badge of a place: gold, silver, bronze.
class RankBadge : public Component
{
public:
    void Show(int rank);

private:
    Ref<Text> number;

    FIELDS(RankBadge, number)
};

class RankedUnit : public Component
{
public:
    /// Null: an empty place.
    void Show(RankedSquad::OrganizeView const* unit);

private:
    Ref<SceneObject> filled, empty;
    Ref<Image> pilotLine, pilot, machineLine, machine;
    Ref<Text> level;

    FIELDS(RankedUnit, filled, empty, pilotLine, pilot, machineLine, machine, level)
};

class RankedRow : public ListCell<RankedResult>
{
public:
    Task<> Show(RankedResult const& result) override;

    Event<RankedResult const&> onPlayer, onSquad;

private:
    void OnWake() override;

    RankedResult shown;
    Ref<Button> UserDetailButton, TeamDetailButton;
    Ref<RankBadge> Ribbon;
    Ref<Text> PlayerNameText, PlayerLevelText, TeamCostText, TeamPowerText, ClearTimeText;
    Ref<SceneObject> own;
    std::vector<Ref<RankedUnit>> TeamMember;

    FIELDS(RankedRow, UserDetailButton, TeamDetailButton, Ribbon, PlayerNameText, PlayerLevelText, TeamCostText, TeamPowerText, ClearTimeText, own, TeamMember)
};

}
