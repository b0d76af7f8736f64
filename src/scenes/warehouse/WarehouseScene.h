// The player's items, and what they are good for.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/WarehouseSceneArgument.h"
#include "scenes/warehouse/ItemCell.h"
#include "ui/Tabs.h"
#include "ui/list/ListBar.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class WarehouseView : public Component
{
public:
    void Open();
    /// What lay on the last shelf is new no more.
    void Leave();

private:
    void Refresh();
    void ShowFromStart();
    Task<> Use(OwnedItem item);

    Ref<TabToggleController> kinds;
    Ref<ListBar> listBar;
    Ref<RecyclingList> items;
    Ref<SceneObject> nothing;
    Ref<Button> recycle, exchange, zurFragmentExchange;

    FIELDS(WarehouseView, kinds, listBar, items, nothing, recycle, exchange, zurFragmentExchange)
};

class WarehouseScene : public SceneBase<WarehouseSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override
    {
        view->Leave();
        co_return;
    }

private:
    Ref<WarehouseView> view;
};

}
