// The pilot whom the player has chosen to stand at home.
#pragma once

#include "app/sound/Sound.h"
#include "data/runtime/Character.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "scenes/home/SecretarySpeech.h"
#include "ui/kit/LivingPicture.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// His figure, which speaks when it is touched.
class HomePilot : public Component
{
public:
    void Show(data::rt::Character const& pilot);
    /// The player has come home.
    void Greet();

private:
    void OnWake() override;
    void OnUpdate() override;
    void OnDisable() override { StopSpeech(); }

    /// Another touch ends what he says.
    void Touch();
    void Speak();
    void StopSpeech();
    void HideBubble();
    void ShowPage(size_t wanted);
    bool IsListening() const;

    int characterId = 0;
    SecretarySpeech speech;
    std::vector<std::string> pages;
    size_t page = 0;
    Sound::Element voice;
    double spokeAt = 0;
    double hideAt = 0;  ///< 0: not by itself
    Tween blinking;

    Ref<LivingPicture> figure;
    Ref<Button> touch, bubble, nextPage;
    Ref<Text> text, name;

    FIELDS(HomePilot, figure, touch, bubble, nextPage, text, name)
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
