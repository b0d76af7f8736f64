// The jump out of a danger: its button with a lamp for each jump that is left. Time stands still while the player chooses where to.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class AvoidanceButton : public HudView
{
public:
    void Update() override;
    void Finish() override;

private:
    void OnShow() override;
    bool CanChoose() const;
    void Toggle();
    void Open();
    void Close();

    Ref<Button> avoidanceButton;
    Ref<SceneObject> avoidanceArea;
    Ref<Text> caption;
    std::vector<Ref<Image>> icons;
    bool isChoosing = false;

    FIELDS(AvoidanceButton, avoidanceButton, avoidanceArea, caption, icons)
};

}
