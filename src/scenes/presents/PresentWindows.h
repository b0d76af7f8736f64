// A present that is opened, and what came out of all of them.
#pragma once

#include "api/ItemRecords.h"
#include "app/window/GeneralWindow.h"
#include "scenes/presents/PresentRow.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Ok takes it.
class PresentWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "presents/Open";

    void Prepare(Present present);

private:
    Ref<Text> title, itemName, itemQuantity, content, itemDate;
    Ref<ItemIcon> mailItem;

    FIELDS(PresentWindow, title, itemName, itemQuantity, content, itemDate, mailItem)
};

class PresentsTakenWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "presents/Taken";

    void Prepare(std::vector<AddItemResult> results);

private:
    Ref<RowList<ItemIcon>> items;
    Ref<Text> restrictionsText;

    FIELDS(PresentsTakenWindow, items, restrictionsText)
};

}
