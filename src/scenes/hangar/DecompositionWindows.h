// Before ZURs are taken apart, and what came of them.
#pragma once

#include "api/UnitRecords.h"
#include "app/window/CannedWindows.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// They don't come back.
class ZURDecompositionBefore : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "hangar/DecompositionBefore";
};

/// Why one can't be taken apart. It goes sooner than other words.
class ZurDisassemblyWarningWindow : public MomentaryMessageWindow
{
public:
    static constexpr std::string_view Layout = "windows/MomentaryMessageWindow";

    ZurDisassemblyWarningWindow() { autoCloseTime = 1.3; }
};

class ZURDecompositionAfter : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "hangar/DecompositionAfter";

    void Prepare(std::vector<ZurPart> fragments);

private:
    Ref<RowList<ItemIcon>> items;

    FIELDS(ZURDecompositionAfter, items)
};

}
