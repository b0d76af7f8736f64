// Somebody on the stage of a story, who steps back while others speak.
#pragma once

#include "framework/story/Player.h"
#include "ui/kit/LivingPicture.h"

namespace ziz {

class PersonPicture : public LivingPicture
{
public:
    /// Shows nobody for an empty one. True if it is somebody else than before.
    bool Show(Modules::Story::Person const& wanted);
    using LivingPicture::isMirrored;  ///< looks to the right

    bool isLit = true;                ///< others step back
    bool isSpeaking = false;          ///< the words are his

private:
    void OnUpdate() override;

    std::string who;
    Modules::Story::Stance stance;
    float light = 1;
};

}
