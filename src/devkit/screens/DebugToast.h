// Short messages for whoever tries something out: they stack at the upper left, stay for a moment, and are in the log.
#pragma once

#include "platform/Clock.h"
#include "platform/ui/Text.h"

namespace ziz::devkit {

class ToastChip : public Component
{
public:
    void Show(std::string words) { text->SetText(std::move(words)); }

private:
    void OnUpdate() override;

    double const since = GetClock().unscaledTime;
    Ref<Text> text;

    FIELDS(ToastChip, text)
};

class DebugToast : public Component
{
public:
    static void Show(std::string text);

    static inline bool isOn = true;

private:
    void OnUpdate() override;

    static inline Ref<DebugToast> shown;
    std::vector<Ref<ToastChip>> chips;   ///< the oldest first
};

}
