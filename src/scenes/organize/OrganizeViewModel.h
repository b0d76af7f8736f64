// The squad on the screen: which one it is, where it is to go, and what the player has changed in it but not yet saved.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "data/quest/NextSortie.h"
#include "scenes/organize/TrialCombat.h"

namespace ziz {

class OrganizeViewModel : public ViewModel, public Formation
{
public:
    void Prepare(OrganizeSceneArgument const& argument);

    /// The squad looks different now.
    Event<> onChange;

    SortieMode Mode() const { return sortieMode; }
    QuestType Quest() const { return questType; }
    int StageId() const { return stageId; }
    data::rt::StageDemands const& Stage() const { return stage; }  ///< asks nothing without a sortie

    LocalOrgs const& Places() const { return places; }
    data::rt::Squad Units() const { return UnitsOf(places); }
    int Fuel() const;  ///< what is taken if they go; without a stage what a battle would cost them
    /// The player whose unit is among them. Null without one, and if he is in no list any more.
    std::shared_ptr<data::rt::FollowUser> Lender() const;

    void ChangeGroup(int number);
    /// From the first change until the player decides or takes it back.
    bool IsEditing() const { return isEditing; }
    /// To replace is what a player begins without a change.
    void BeginEditing(bool isToReplace = false);
    bool IsReplacing() const { return isEditing && isReplacing; }
    void Edit(std::function<void(LocalOrgs&)> const& change);
    /// In practice the unit to try stays.
    void FillBest(AttributeType preferred);
    void Restore();
    /// False if the server refuses: then the squad is shown as it was saved last.
    Task<bool> Save();

    /// For whoever has opened the screen to choose a squad.
    void Choose() const;

    /// What the next choice in a list fills.
    void Select(int chosenPlace, OrganizeItem chosenItem);

    /// True, and the player is told, while the squad is out on a quest: nobody changes it then.
    bool IsAway() const;

    /// Null unless another player's unit is tried out.
    std::shared_ptr<TrialCombat> const& Trial() const { return trial; }
    void PlaceTrialUnit();

    void OnSetChangeItem(OrganizeItem changed) override { item = changed; }
    void SetDecideId(int64_t id) override;
    void SetMercenaryUnit(std::shared_ptr<data::rt::FollowUser> user) override;
    void ReloadOrganize() override;
    void OnChangeModeNormal() override { Restore(); }
    Pending WhatIsPending() const override { return trial ? Pending::Trial : isEditing ? Pending::Placing : Pending::Nothing; }
    Task<bool> AskToRestore() override;
    void OnHome() override;

    int64_t GetSelectElementId(OrganizeItem asked) const override;
    bool CheckElementListRestriction(int64_t id, OrganizeItem asked) const override { return data::rt::WouldBreak(stage, places, place, asked, id); }
    bool CheckFollowFollowerRestriction(data::rt::FollowUser const& user) const override;
    int GetEditingGroupNumber() const override { return group; }
    LocalOrgs GetLocalOrgs() const override { return places; }

private:
    void Open(OrganizeSceneArgument const& argument);
    void Load(int number);
    bool IsLentByFriend() const;

    SortieMode sortieMode = SortieMode::Off;
    QuestType questType = QuestType::Main;
    int stageId = 0, otherSquad = 0;
    data::rt::StageDemands stage;
    std::shared_ptr<NextSortie> sortie;  ///< that begins here
    std::function<void(int)> onChosen;

    LocalOrgs places;
    int group = 1, place = 0;
    OrganizeItem item = OrganizeItem::Character;
    bool isEditing = false, isReplacing = false;
    bool isFilledBest = false;
    std::shared_ptr<TrialCombat> trial;
};

/// Whether the player says yes to a warning.
Task<bool> Agrees(std::string_view question);
/// True if nothing is unsaved, or the player gives it up.
Task<bool> MayLeaveSquad(OrganizeViewModel const& squad);

}
