#include "battle/hud/BuffSigns.h"

#include "app/motion/Motion.h"
#include "app/sound/Sound.h"
#include "master/text/KeyedText.h"
#include "rules/PlayerDamageCalcParams.h"

namespace ziz::Battle {

CONTENT_COMPONENT(BuffSigns)

namespace {

constexpr int MostIcons = 4, FirstDebuff = 4;
constexpr int NewState = 6640;       // a sound

}

/// States that another unit was in already are no news, and nobody is told of those of the one before.
void BuffSigns::Update()
{
    auto* unit = battle->units->PosessedUnit();
    bool const isOtherUnit = std::exchange(led, unit) != unit;
    States isOn{};
    std::array<std::string, Count> names;
    if (unit)
        unit->Record().GetAbnormalBuffs(isOn, names);
    if (isOtherUnit)
    {
        telling.Cancel();
        messages.clear();
        pilotBuffMsg->SetActive(false);
        return ShowIcons(isOn);
    }
    for (size_t i = 0; i < Count; ++i)
        if (isOn[i] && !shown[i])
            messages.push_back({Master::TextMaster::GetTextByKey(names[i]), i >= FirstDebuff});
    ShowIcons(isOn);
    if (telling.IsDone() && !messages.empty())
        telling = Tell().EndWith(Token());
}

void BuffSigns::ShowIcons(States const& wanted)
{
    shown = wanted;
    int count = 0;
    for (size_t i = 0; i < Count; ++i)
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
        Sound::Se(NewState);
        co_await Motion::ShowFor(pilotBuffMsg->Object(), pilotBuffWait);
        co_await NextFrame();
    }
}

}
