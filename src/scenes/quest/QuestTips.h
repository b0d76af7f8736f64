#pragma once

#include "platform/ui/Button.h"

namespace ziz {

/// A word of advice that goes by itself, or when it is touched.
class QuestTips : public Component
{
public:
    void Open();

private:
    void OnWake() override;

    Task<> showing;
    Ref<Button> bubble;
    Ref<Text> text;

    FIELDS(QuestTips, bubble, text)
};

}
