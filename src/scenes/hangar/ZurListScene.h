// The list of the player's ZURs: to look at, to protect, to take apart, or to choose from for another screen.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "scenes/hangar/UnitList.h"
#include "scenes/hangar/ZurDisassembly.h"

namespace ziz {

class ZurListView : public LockingList
{
public:
    Ref<ZurDisassembly> disassembly;
    Ref<Button> disassemblyButton;

private:
    FIELDS_AFTER(LockingList, ZurListView, disassembly, disassemblyButton)
};

class ZurListScene : public SceneBase<ZurListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    std::vector<ListedUnit> Listed(ListSetting const& setting) const;
    void SetDisassemblyMode(bool isOn);

    void GoBack();
    void Choose(int64_t id);
    void ShowStatus(int64_t id);
    Task<> TurnLock(int64_t id);
    Task<> AskToLend(int64_t id);

    Ref<ZurListView> view;
};

}
