#pragma once

#include "app/window/GeneralWindow.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

/// Asks before keys are used.
class UseKeyWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "story/side/UseKey";

    struct Input
    {
        std::string title, message;
        int itemId = 0, owned = 0, cost = 0;
    };

    void Prepare(Input const& input)
    {
        ExternalResources::Show(itemIcon, PicturePaths::Item(input.itemId)).Forget();
        title->SetText(input.title);
        guideMessage->SetText(input.message);
        keyNum->SetText(fmt::to_string(input.owned));
        usedKeyNum->SetText(fmt::to_string(input.owned - input.cost));
    }

private:
    Ref<Image> itemIcon;
    Ref<Text> title, keyNum, usedKeyNum, guideMessage;
    Ref<ResultButton> buttonCancel, buttonOk;

    FIELDS(UseKeyWindow, itemIcon, title, keyNum, usedKeyNum, guideMessage, buttonCancel, buttonOk)
};

}
