#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"

namespace ziz {

/// Shows what the player is about to get for his fragments, and how many of it.
class ConfirmItemWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/ConfirmItem";
    static constexpr std::string_view UsualQuestion = "選択した欠片を汎用欠片に交換します。よろしいですか？";

    void Prepare(data::rt::ItemContainer wanted, std::string question = std::string(UsualQuestion))
    {
        item->Show(wanted);
        message->SetText(std::move(question));
    }

private:
    Ref<ItemIcon> item;
    Ref<Text> message;

    FIELDS(ConfirmItemWindow, item, message)
};

}
