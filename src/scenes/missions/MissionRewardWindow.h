#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// What one mission has brought, or all together.
class MissionRewardWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "missions/Reward";

    void Prepare(std::vector<Goods> const& rewards, bool isBulk);

private:
    Ref<RowList<ItemIcon>> items;
    Ref<Text> limit;

    FIELDS(MissionRewardWindow, items, limit)
};

}
