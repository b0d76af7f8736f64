#include "framework/application/ButtonInputBlockListener.h"

#include "framework/application/BlockInput.h"

namespace Modules {

CONTENT_COMPONENT(ButtonInputBlockListener)

void ButtonInputBlockListener::OnStart()
{
    auto& manager = BlockInputManager::Instance();
    if (manager.blockType != InputBlockType::Button)
        return;
    manager.onUpdateStatus.Subscribe(*this, [this](bool isBlocked) { UpdateInputBlock(isBlocked); });
    if (manager.IsBlocking())
        UpdateInputBlock(true);
}

/// What takes no touches anyway stays so.
void ButtonInputBlockListener::UpdateInputBlock(bool isBlocked)
{
    if (isBlocked)
    {
        covered.clear();
        for (auto* graphic : Object().GetAllInChildren<Graphic>(true))
            if (graphic->IsTouchable())
                covered.push_back(*graphic);
    }
    for (auto const& graphic : covered)
        if (graphic)
            graphic->SetTouchable(!isBlocked);
}

}
