// What loaded screens let others do with them, so that squads, lists, friends and quests needn't know each other.
// A screen's view model derives from its contract, and `SceneManager::Instance().GetViewModel<Formation>()` finds it, or none.
#pragma once

#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "data/quest/LocalOrg.h"

namespace ziz {

/// The squads.
class Formation
{
public:
    /// What the next choice fills.
    virtual void OnSetChangeItem(OrganizeItem item) = 0;
    /// The player chose this one in a list.
    virtual void SetDecideId(int64_t id) = 0;
    /// He borrows this player's unit for the place.
    virtual void SetMercenaryUnit(std::shared_ptr<data::rt::FollowUser> user) = 0;
    /// A list or a status page changed something.
    virtual void ReloadOrganize() = 0;
    virtual void OnChangeModeNormal() = 0;
    /// What would be lost if the player went elsewhere without being asked: moves of units, or the trial of a friend's unit.
    enum class Pending { Nothing, Placing, Trial };
    virtual Pending WhatIsPending() const { return Pending::Nothing; }
    /// Puts moved units back where they were. False if the player would rather keep on.
    virtual Task<bool> AskToRestore() = 0;
    /// Asks first whether changes may be lost.
    virtual void OnHome() = 0;

    virtual int64_t GetSelectElementId(OrganizeItem item) const = 0;
    /// Whether the stage forbids this one in the place that is being filled: lists bar him.
    virtual bool CheckElementListRestriction(int64_t id, OrganizeItem item) const = 0;
    virtual bool CheckFollowFollowerRestriction(data::rt::FollowUser const& user) const = 0;
    virtual int GetEditingGroupNumber() const = 0;
    /// As shown, saved or not.
    virtual LocalOrgs GetLocalOrgs() const = 0;

protected:
    ~Formation() = default;
};

/// Stages are named by number: each reply of the server makes new records of them.
class StagePages
{
public:
    /// Opens the stage's details, on the tab and in the chapter or event where it stands.
    virtual void OpenStage(QuestType type, int stageId) = 0;

protected:
    ~StagePages() = default;
};

/// Asks first, if the player has left a quest in the middle: he may take it up again in place of going to others.
inline Task<bool> (*mayGoToQuests)() = nullptr;

/// The shop, for who wants something else there.
class ShopTabs
{
public:
    /// With this product in view; 0: from the start.
    virtual void OpenTab(ShopTabType tab, int productId) = 0;

protected:
    ~ShopTabs() = default;
};

}
