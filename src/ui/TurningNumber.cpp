#include "ui/TurningNumber.h"

#include "platform/content/Tween.h"

namespace ziz {

Task<> TurnTo(Ref<Text> text, std::string number)
{
    constexpr float seconds = 0.12f, delay = 0.7f;
    auto const setHeight = [text](float height) { text->Object().transform.localScale.y = height; };
    auto const flat = TweenValue(*text, 1, 0, seconds, setHeight, {.delay = delay, .unscaled = true});
    co_await flat;
    text->SetText(number);
    auto const whole = TweenValue(*text, 0, 1, seconds, setHeight, {.ease = Ease::OutBack, .unscaled = true});
    co_await whole;
}

}
