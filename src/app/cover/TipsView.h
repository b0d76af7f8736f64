// The tip that a loading screen shows.
#pragma once

#include "platform/SceneObject.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

class TipsView : public Component
{
public:
    /// Draws one by weight. False if there is none.
    bool ShowNext();

private:
    Ref<Text> text;
    Ref<Image> picture;

    FIELDS(TipsView, text, picture)
};

}
