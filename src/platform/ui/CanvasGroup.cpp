#include "platform/ui/CanvasGroup.h"

namespace platform {

CanvasGroup::CanvasGroup() { rect.group = this; }
CanvasGroup::~CanvasGroup() { rect.group = nullptr; }

bool CanvasGroup::AllowInput(RectTransform const& rect)
{
    for (auto const* at = &rect; at; at = at->Parent())
        if (at->group && at->group->IsEnabled() && (!at->group->interactable || at->group->ignoreParentGroups))
            return at->group->interactable;
    return true;
}

Mask::Mask() { rect.mask = this; }
Mask::~Mask() { rect.mask = nullptr; }

}
