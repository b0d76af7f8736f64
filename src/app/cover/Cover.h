// A plain colour over the whole window that comes and goes, whether or not the game's time stands still.
#pragma once

#include "platform/content/Tween.h"
#include "platform/ui/Image.h"

namespace ziz {

class Cover : public Component
{
public:
    /// Hidden. It lives as long as the program.
    static Cover& Make(std::string name, int sortingOrder);

    /// Both start from what can be seen now, and end whatever fade still runs.
    Task<> Show(float seconds) { return FadeTo(1, seconds); }
    Task<> Hide(float seconds) { return FadeTo(0, seconds); }
    /// Between two colours, each as opaque as it is.
    Task<> Fade(Color from, Color to, float seconds);
    void SetAlpha(float alpha);
    float Alpha() const;

    void SetColor(Color const& color);

private:
    Task<> FadeTo(float alpha, float seconds);

    Ref<Image> image;
    Tween fade;

    FIELDS(Cover, image)
};

}
