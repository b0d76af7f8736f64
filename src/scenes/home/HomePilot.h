// The pilot whom the player has chosen to stand at home.
#pragma once

#include "data/runtime/Character.h"
#include "scenes/home/SecretarySpeech.h"
#include "ui/kit/Stars.h"

namespace ziz {

class HomePilot : public Speaker
{
public:
    void Show(data::rt::Character const& pilot);

private:
    SecretarySpeech speech;
};

/// One of his values: a number, and a gauge of the most that there can be.
class HomePilotValue : public Component
{
public:
    void Show(int amount, int most);

private:
    Ref<Text> value;
    Ref<Image> fill;

    FIELDS(HomePilotValue, value, fill)
};

/// His name, limit breaks and strength.
class HomePilotValues : public Component
{
public:
    void Show(data::rt::Character const& pilot);

private:
    Ref<Image> namePlateImage;
    Ref<Stars> limitBreakImages;
    Ref<HomePilotValue> fight, shoot, hit, avoid, hp;

    FIELDS(HomePilotValues, namePlateImage, limitBreakImages, fight, shoot, hit, avoid, hp)
};

}
