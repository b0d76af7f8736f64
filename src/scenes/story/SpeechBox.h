// What somebody says, letter by letter. It runs on while the game below stands still.
#pragma once

#include "platform/ui/Text.h"

namespace ziz {

class SpeechBox : public Component
{
public:
    /// An empty name is narration.
    void Say(std::string_view speaker, std::string text);
    /// Who says it stands above this pixel of the window; none if he isn't seen.
    void PointAt(std::optional<float> pixel);
    bool IsTyped() const { return shownCharacters >= length; }
    void TypeAll();
    /// How long a reader needs for what it says.
    float ReadingSeconds() const { return 1.2f + 0.07f * float(length); }

    float speed = 1;               ///< of the letters

private:
    void OnUpdate() override;
    void ShowText();

    Ref<Text> text;
    Ref<SceneObject> name, tail, next;

    std::string whole;
    size_t length = 0;
    float shownCharacters = 0;

    FIELDS(SpeechBox, text, name, tail, next)
};

}
