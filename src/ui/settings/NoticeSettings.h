// What the player is reminded of while he is away.
#pragma once

#include "ui/settings/Choice.h"

namespace ziz {

/// Kept at once; what is planned changes with it.
class NoticeSettings : public Component
{
private:
    void OnWake() override;
    void OnEnable() override;

    std::vector<Ref<Choice>> switches;  ///< expeditions, fuel, money, repeats in the background

    FIELDS(NoticeSettings, switches)
};

}
