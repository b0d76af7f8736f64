#pragma once

#include "platform/ui/Image.h"

namespace ziz {

/// On the image of a person, who breathes, blinks and moves the lips.
class LivingPicture : public Component
{
public:
    /// Beside it lie the other looks: shut eyes, open lips, and both.
    void Show(std::string path);
    void ShowNobody();

    bool isTalking = false;  ///< the lips move
    float size = 1;          ///< times this, for who puts him further away

protected:
    void OnUpdate() override;

    bool isMirrored = false;

private:
    enum Look { Calm, Shut, Talking, ShutTalking, Looks };

    Task<> Load(std::string path);

    std::string shown;
    std::array<std::shared_ptr<Sprite const>, Looks> looks;
    double seconds = 0, blinkAt = -1;
};

}
