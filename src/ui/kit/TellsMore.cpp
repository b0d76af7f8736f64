#include "ui/kit/TellsMore.h"

namespace ziz {

void TellsMore::OnStart()
{
    auto* button = Object().GetInParents<Button>();
    if (!button || !tellsMore)
        return;
    if (&button->Object() == &Object())
        button->onClick.Subscribe(*this, [this] { TellMore(); });
    button->onLongPress.Subscribe(*this, [this] {
        if (isUnderFinger)
            TellMore();
    });
}

}
