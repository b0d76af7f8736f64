#include "platform/ui/UIBlurImage.h"

#include "platform/Frame.h"
#include "platform/graphics/ScreenBlur.h"

namespace platform {

/// The picture is that of the whole window.
void UIBlurImage::Draw(DrawList& list, Rect const&, Color const& shown)
{
    list.PushClip(rect.WorldRect());
    list.SetTransform({});
    list.DrawTexture(ScreenBlur::Texture, {{0, 0}, GetFrame().size}, shown);
    list.PopClip();
}

}
