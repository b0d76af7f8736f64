#include "scenes/story/SpeechBox.h"

#include "platform/Clock.h"
#include "utility/Text.h"

namespace ziz {

namespace {

constexpr float CharactersPerSecond = 32;

}

void SpeechBox::Say(std::string_view speaker, std::string wanted)
{
    whole = std::move(wanted);
    length = Utf16Length(whole);
    shownCharacters = 0;

    name->SetActive(!speaker.empty());
    name->GetInChildren<Text>(true)->SetText(std::string(speaker));
    ShowText();
}

void SpeechBox::PointAt(std::optional<float> pixel)
{
    tail->SetActive(pixel.has_value());
    if (!pixel)
        return;
    auto& place = *tail->transform.rect;
    place.SetAnchoredPosition({Object().transform.rect->ToLocal({*pixel, 0}).x, place.AnchoredPosition().y});
}

void SpeechBox::TypeAll()
{
    shownCharacters = float(length);
    ShowText();
}

void SpeechBox::OnUpdate()
{
    if (IsTyped())
        return;
    shownCharacters += CharactersPerSecond * speed * GetClock().unscaledDelta;
    ShowText();
}

/// The rest is there but can't be seen, so that no word jumps to the next line while it is typed.
void SpeechBox::ShowText()
{
    next->SetActive(IsTyped());
    auto end = ByteOfUtf16(whole, size_t(shownCharacters));
    text->SetText(IsTyped() ? whole : whole.substr(0, end) + "<color=#00000000>" + whole.substr(end) + "</color>");
}

}
