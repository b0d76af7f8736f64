// A person who speaks: the pilot at home, who keeps a shop, who hands out a bonus.
#pragma once

#include "app/sound/Sound.h"
#include "master/character/Character.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "ui/kit/LivingPicture.h"

namespace ziz {

struct SpokenLine
{
    std::string text;
    int voiceId = 0;  ///< 0: nobody has spoken it
};

/// How the content has somebody stand, seen from his place in the layout.
struct Stance
{
    glm::vec3 offset{0};
    float scale = 1;  ///< 0, where nobody has filled it in, counts as 1
};

/// A balloon holds three short lines.
std::vector<std::string> SpeechPages(std::string_view line);

/// His figure, and the balloon with what he says, a `kit/Bubble` with a `kit/NextPage`. A touch has him speak, or fall silent.
class Speaker : public Component
{
public:
    void Stand(std::string picture, std::string called, Stance const& wanted = {});
    void Stand(Master::CharacterRecord const& pilot, Stance const& wanted = {});
    /// Pilots have such a face, too. It's theirs until they stand there anew.
    void Smile(bool smiles);

    /// Goes by itself after so many seconds, when the voice has ended; 0: only by a touch. Without a text he falls silent.
    void Say(SpokenLine const& line, double seconds = 0);
    void FallSilent();
    bool IsSpeaking() const { return isSpeaking; }

    /// What he says when he is touched; none: nothing.
    std::function<SpokenLine()> answer;

private:
    void OnWake() override;
    void OnUpdate() override;
    void OnDisable() override { FallSilent(); }
    virtual void Touch();
    /// His balloon is touched away.
    virtual void CloseBubble() { HideBubble(); }  // the voice goes on
    void HideBubble();
    void ShowPage(size_t wanted);
    bool IsListening() const;

    std::string picture;
    std::vector<std::string> pages;
    size_t page = 0;
    Stance stance;
    Sound::Element voice;
    double spokeAt = 0, hideAt = 0;
    bool isSpeaking = false;
    Tween closing;

    Ref<LivingPicture> figure;
    Ref<Button> touch, bubble, nextPage;
    Ref<Text> text, name;

    FIELDS(Speaker, figure, touch, bubble, nextPage, text, name)
};

}
