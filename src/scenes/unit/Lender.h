#pragma once

#include "data/runtime/FollowUser.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"

namespace ziz {

/// Whose unit it is, where the player's own has its buttons. On `unit/Lender`.
class LenderPlate : public Component
{
public:
    void Show(std::shared_ptr<data::rt::FollowUser> player);

private:
    void OnWake() override;
    /// In a squad of the player's.
    void TryOut();

    std::shared_ptr<data::rt::FollowUser> lender;
    Ref<Text> level, playerName;
    Ref<SceneObject> mutual;
    Ref<Button> tryButton;

    FIELDS(LenderPlate, level, playerName, mutual, tryButton)
};

}
