// Before a limit break: which fragments the player gives.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/growth/GrowthRows.h"
#include "ui/kit/RowList.h"

namespace ziz {

class LimitBreakWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/ConfirmLimitBreak";

    void Prepare(data::rt::LimitBreak step);

    /// How many of the unit's own fragments, and how many that stand in for them.
    struct ResultData
    {
        int own = 0, general = 0;
    };
    ResultData result;

protected:
    void OnPressed(WindowResult code) override;

private:
    Ref<FragmentSplit> split;
    Ref<RowList<MaterialRow>> materials;

    FIELDS(LimitBreakWindow, split, materials)
};

}
