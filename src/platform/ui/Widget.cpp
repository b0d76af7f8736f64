#include "platform/ui/Widget.h"

namespace platform {

static RectTransform& RectOf(SceneObject& object, glm::vec2 size)
{
    if (object.transform.rect)
        return *object.transform.rect;

    auto& rect = object.Add<RectTransform>();
    rect.SetSizeDelta(size);
    return rect;
}

Widget::Widget(glm::vec2 size) : rect(RectOf(Object(), size)), rectMemory(&rect) {}

}
