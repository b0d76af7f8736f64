#include "scenes/story/side/VuverorScene.h"

#include "platform/content/Template.h"
#include "scenes/story/side/VuverorView.h"

namespace ziz {

Task<> VuverorScene::Prepare(bool)
{
    auto& view = LoadTemplate<VuverorView>("story/side/Chapter", Object());
    view.Prepare(Argument());
    co_return;
}

}
