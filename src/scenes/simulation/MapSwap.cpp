#include "scenes/simulation/MapSwap.h"

#include "app/sound/SoundUtility.h"

namespace ziz {

CONTENT_COMPONENT(MapSwap)

using Simulation::SwapAnswer;

Task<SwapAnswer> MapSwap::Ask(glm::vec2 place, int other)
{
    constexpr glm::vec2 beside{430, 30}, reach{900, 200};
    panel->SetAnchoredPosition(glm::clamp(place + beside, -reach, reach));
    m_UnitSelectionButton->SetText(fmt::format("部隊{}を動かす", other));
    SoundUtility::PlaySE(SEType::Open);
    SetActive(true);

    Completion<SwapAnswer> answer;
    Subscription const outside = Object().Get<Button>()->onClick.Subscribe([answer] { answer.Set(SwapAnswer::Nothing); });
    Subscription const change = m_PositionChangeButton->onClick.Subscribe([answer] { answer.Set(SwapAnswer::Swap); });
    Subscription const choose = m_UnitSelectionButton->onClick.Subscribe([answer] { answer.Set(SwapAnswer::Choose); });
    auto const given = co_await answer;
    if (given != SwapAnswer::Nothing)
        SoundUtility::PlaySE(SEType::Confirm);
    SetActive(false);
    co_return given;
}

}
