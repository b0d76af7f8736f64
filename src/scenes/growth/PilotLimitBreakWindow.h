// A pilot at his highest level learns how far a limit break would take him.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/Character.h"
#include "platform/ui/Text.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// A limit-break stage, and the highest level that belongs to it.
class LevelLimit : public Component
{
public:
    void Show(data::rt::Character const& pilot, int stage);

private:
    Ref<Stars> stars;
    Ref<Text> level;

    FIELDS(LevelLimit, stars, level)
};

/// Ok if the player wants one.
class PilotLimitBreakWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/LevelCap";

    void Prepare(std::shared_ptr<data::rt::Character> pilot);

private:
    Ref<LevelLimit> now, then;

    FIELDS(PilotLimitBreakWindow, now, then)
};

}
