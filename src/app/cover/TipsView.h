// The tip that a loading screen shows.
#pragma once

#include "master/text/Banner.h"
#include "platform/SceneObject.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

class TipsView : public Component
{
public:
    /// Draws the next one by weight and brings its picture, so that it is there at once.
    Task<> LoadNext();
    /// False if there is none.
    bool ShowNext();

private:
    void DrawNext();

    std::optional<Master::TipsRecord> next;
    std::shared_ptr<Sprite const> nextPicture;  ///< stays loaded until it has been shown
    Ref<Text> text;
    Ref<Image> picture;

    FIELDS(TipsView, text, picture)
};

}
