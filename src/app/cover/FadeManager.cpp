#include "app/cover/FadeManager.h"

#include "app/CanvasOrder.h"

namespace ziz {

void FadeManager::OnCreate()
{
    cover = Cover::Make("Fade", CanvasOrder::Fade);
}

}
