// Windows that tell what the player has received.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

class GetItemResultWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Received";

    static constexpr std::string_view UsualText = "以下のアイテムを獲得しました。";

    /// The rarest first, and those of a kind together. Of what comes out of a box weapons stay apart, and each thing leads to where there is more.
    void Prepare(std::vector<data::rt::ItemContainer> received, std::string text = std::string(UsualText), bool isFromBox = false);

private:
    Ref<Text> message;
    Ref<RowList<ItemIcon>> items;
    Ref<ResultButton> close;

    FIELDS(GetItemResultWindow, message, items, close)
};

/// A single thing, with how many of it the player has now.
class GetItemResultSingleWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/ReceivedOne";

    void Prepare(data::rt::ItemContainer received);

private:
    Ref<ItemIcon> item;
    Ref<Text> numberOfItemsText;
    Ref<ResultButton> close;

    FIELDS(GetItemResultSingleWindow, item, numberOfItemsText, close)
};

/// For the goods that any reply brings: one thing fills the screen, several stand side by side under the text. Nothing opens without any.
Task<> ShowReceived(std::vector<Goods> goods);

}
