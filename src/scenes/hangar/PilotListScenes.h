// The lists of the player's pilots and of those who can support one. They are for looking, or for choosing for another screen.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/SupportCharacterListSceneArgument.h"
#include "scenes/hangar/SquadPlaces.h"
#include "scenes/hangar/UnitList.h"

#include <set>

namespace ziz {

class PilotList : public UnitList
{
public:
    Ref<Button> borrowButton;      ///< leads to friends who lend a unit

private:
    FIELDS_AFTER(UnitList, PilotList, borrowButton)
};

/// Tells its opener who was chosen.
template <class TArgument>
class PilotPicker : public SceneBase<TArgument>
{
public:
    Task<> Leave() override;

protected:
    /// Puts him into the place of the squad, if there is one to fill.
    void Decide(int64_t id, OrganizeItem item);
    void Close();
    /// The unit that the player lends has another pilot or support from now on.
    Task<> Lend(int64_t pilotId, int64_t supportId);

    Ref<PilotList> view;
    bool isChanged = false;
    int64_t chosenId = 0;
};

class CharacterListScene : public PilotPicker<CharacterListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    ListAim Aim() const;
    bool IsListed(data::rt::Character const& pilot) const;
    void Choose(int64_t id);
    Task<> AskToLend(int64_t id);
    void OpenLenders();
    void ShowStatus(int64_t id, std::vector<int64_t> const& others = {});

    std::set<int64_t> travellers;
};

class SupportCharacterListScene : public PilotPicker<SupportCharacterListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    Task<> Choose(int64_t id);
    void ShowStatus(int64_t id);
};

}
