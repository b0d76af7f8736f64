// One of the player's squads in the windows where he chooses who goes.
#pragma once

#include "data/quest/SortieSquads.h"
#include "platform/ui/Button.h"
#include "scenes/quest/SortieStage.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// A pilot with his ZUR, or an empty place.
class SquadMember : public Component
{
public:
    struct Look
    {
        data::rt::Unit const& unit;
        bool isLeader = false;  ///< the others may fight at his level
        int levelBonus = 0;
        int eventBonus = 0;     ///< in percent
        bool isShared = false;  ///< with the other squad
        Master::DefenseBattleRecord const* gate = nullptr;  ///< that its pilot protects
    };
    void Show(Look const& look);

private:
    void ShowPilot(data::rt::Character const& pilot);
    void ShowGate(Master::DefenseBattleRecord const* protectedGate);

    Ref<SceneObject> filled, empty, lending, duplicateWarning, expedition;
    Ref<Label> eventBonus, gate;
    Ref<Image> zurImage, charaImage, frame, levelSyncFrame, attribute, gateAttribute;
    Ref<Text> levelText, addLevel;

    FIELDS(SquadMember, filled, empty, lending, duplicateWarning, expedition, eventBonus, gate, zurImage, charaImage, frame, levelSyncFrame,
           attribute, gateAttribute, levelText, addLevel)
};

class SquadRow : public Component
{
public:
    /// What `other` has too is marked.
    void Show(SortieStage const& stage, int number, int other = 0);
    /// 1 or 2: the place in the sortie that it has; 0 for none.
    void SetPlace(int place);

    Ref<Button> selectButton, editButton, mercenaryButton, releaseButton;

private:
    Ref<Text> targetGroup, teamPowerText, cost;
    Ref<Label> hex;
    Ref<SceneObject> selected, restriction, figures;
    Ref<RowList<SquadMember>> members;

    FIELDS(SquadRow, selectButton, editButton, mercenaryButton, releaseButton, targetGroup, teamPowerText, cost, hex, selected, restriction, figures,
           members)
};

}
