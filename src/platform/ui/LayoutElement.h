// Sizes that widgets ask for by hand, and rectangles that follow their content.
#pragma once

#include "platform/ui/Layout.h"

namespace platform {

/// Below 0 the graphic and the layout group of the object decide.
class LayoutElement : public LayoutPart
{
public:
    glm::vec2 minSize{-1};
    glm::vec2 preferredSize{-1};
    glm::vec2 flexibleSize{-1};
    bool ignoreLayout = false;

    LayoutSize Measure(int axis) const override { return {minSize[axis], preferredSize[axis], flexibleSize[axis]}; }
    int Priority() const override { return 1; }

    FIELDS(LayoutElement, minSize, preferredSize, flexibleSize, ignoreLayout)
};

ENUM(SizeFit, Free, Min, Preferred)

class ContentSizeFitter : public LayoutPart
{
public:
    SizeFit horizontal = SizeFit::Free;
    SizeFit vertical = SizeFit::Free;
    float widest = 0;                ///< its content gets no more; 0 is any width

    void FitSelf(int axis) override;

    FIELDS(ContentSizeFitter, horizontal, vertical, widest)
};

/// Takes as much room as another rectangle asks for.
class PreferredSizeCopy : public LayoutPart
{
public:
    Ref<RectTransform> source;
    bool horizontal = false, vertical = false;
    glm::vec2 smallest{0}, largest{1e6f};
    glm::vec2 padding{0};            ///< around that

    LayoutSize Measure(int axis) const override;
    int Priority() const override { return 2; }
    void FitSelf(int axis) override;

private:
    void OnLateUpdate() override;

    glm::vec2 known{0};

    FIELDS(PreferredSizeCopy, source, horizontal, vertical, smallest, largest, padding)
};

}
