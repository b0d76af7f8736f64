#pragma once

#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

/// The player's picture, name and level.
class HomeProfile : public Component
{
public:
    void Show();

private:
    Ref<Image> icon, fill;
    Ref<Text> charaName, number;

    FIELDS(HomeProfile, icon, fill, charaName, number)
};

}
