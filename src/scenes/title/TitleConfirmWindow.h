#pragma once

#include "app/window/MessageWindow.h"

namespace ziz {

/// A warning or question of the title, with answers in words of its own.
class TitleConfirmWindow : public MessageWindow
{
public:
    void Prepare(std::string title, std::string text, ButtonTexts answers, std::string note)
    {
        Fill(title, std::move(text), answers);
        ShowNote(std::move(note));
        showSeType = SEType::Warning;
    }
};

}
