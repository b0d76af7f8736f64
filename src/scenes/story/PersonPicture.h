// Somebody on the stage of a story: breathes, blinks, moves the lips, and steps back while others speak.
#pragma once

#include "framework/story/Player.h"
#include "platform/ui/Image.h"

namespace ziz {

class PersonPicture : public Component
{
public:
    /// Shows nobody for an empty one.
    void Show(Modules::Story::Person const& person);
    bool isLit = true;             ///< others step back
    bool isSpeaking = false;       ///< the words are his
    bool isTalking = false;        ///< the lips move
    bool isMirrored = false;       ///< looks to the right

private:
    /// A face with open eyes and closed lips, and what else it does.
    enum Look { Calm, Shut, Talking, ShutTalking, Looks };

    void OnUpdate() override;
    Task<> Load(std::string face);

    Modules::Story::Person person;
    std::array<std::shared_ptr<Sprite const>, Looks> looks;
    float light = 1;
    double seconds = 0;
};

}
