#include "ui/kit/TellsMore.h"

namespace ziz {

void TellsMore::OnStart()
{
    if (auto* button = Object().Get<Button>(); button && tellsMore)
        button->onClick.Subscribe(*this, [this] { TellMore(); });
}

void TellsMore::OnPointerEnter(PointerEvent&)
{
    if (auto* button = Object().GetInParents<Button>(); button && tellsMore)
        holding = button->onLongPress.Subscribe([this] { TellMore(); });
}

}
