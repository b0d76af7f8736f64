#include "battle/hud/BuffSigns.h"

#include "app/sound/Sound.h"
#include "master/text/KeyedText.h"

namespace ziz::Battle {

CONTENT_COMPONENT(BuffSigns)

namespace {

constexpr int MostIcons = 4, FirstDebuff = 4;
constexpr int NewState = 6640;       // a sound

}

void BuffSigns::UpdateBuffIcons(std::span<bool const, BuffIconCount> isOn, std::span<std::string const, BuffIconCount> names, bool isOtherUnit)
{
    if (!isOtherUnit && std::ranges::equal(isOn, shown))
        return;
    for (size_t i = 0; i < isOn.size(); ++i)
        if (isOn[i] && !shown[i] && !isOtherUnit)
            messages.push_back({Master::TextMaster::GetTextByKey(names[i]), i >= FirstDebuff});
    std::ranges::copy(isOn, shown.begin());
    ShowIcons();
    if (telling.IsDone() && !messages.empty())
        telling = Tell().EndWith(Token());
}

void BuffSigns::ShowIcons()
{
    int count = 0;
    for (size_t i = 0; i < shown.size(); ++i)
        pilotBuffIconList[i]->SetActive(shown[i] && ++count <= MostIcons);
}

Task<> BuffSigns::Tell()
{
    while (!messages.empty())
    {
        auto const message = std::move(messages.front());
        messages.pop_front();
        pilotBuffMsgText->SetText(message.text);
        pilotBuffMsg->SetColor(*ParseColor(message.isDebuff ? "loss" : "good"));
        pilotBuffMsg->SetActive(true);
        Sound::Se(NewState);
        co_await Seconds(pilotBuffWait);
        pilotBuffMsg->SetActive(false);
        co_await NextFrame();
    }
}

void BuffSigns::ClearBuffIcons()
{
    telling.Cancel();
    pilotBuffMsg->SetActive(false);
    shown.fill(false);
    ShowIcons();
}

}
