// What is missing for something, and where it is to be had.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"
#include "ui/kit/Share.h"

namespace ziz {

class ShortItem : public Component
{
public:
    void Show(data::rt::ItemContainer const& wanted);

    data::rt::ItemContainer needed;
    Ref<Button> wayButton;

private:
    Ref<ItemIcon> m_Icon;
    Ref<Text> itemName;
    Ref<Share> m_Text_ItemNumber;

    FIELDS(ShortItem, wayButton, m_Icon, itemName, m_Text_ItemNumber)
};

/// `Open<ItemsShortWindow>(price, message)`: of all that is needed it shows the items of which the player has too few.
/// Transition: he has gone to get one, which battles then count for him.
class ItemsShortWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "shop/ItemsShort";

    void Prepare(std::vector<data::rt::ItemContainer> needed, std::string message);

private:
    Task<> ShowWays(data::rt::ItemContainer item);

    Ref<Text> m_Text_Message;
    Ref<RowList<ShortItem>> m_Elements;

    FIELDS(ItemsShortWindow, m_Text_Message, m_Elements)
};

}
