#include "platform/ui/Canvas.h"

#include "platform/Frame.h"
#include "platform/ui/UiFrame.h"

namespace platform {

static std::vector<Canvas*> canvases;

float CanvasScaler::FactorFor(glm::vec2 screen) const
{
    if (mode == ScaleMode::Pixels || referenceResolution.x <= 0 || referenceResolution.y <= 0)
        return factor;

    auto const [x, y] = std::pair(screen.x / referenceResolution.x, screen.y / referenceResolution.y);
    switch (screenMatch)
    {
    case ScreenMatch::Expand: return std::min(x, y);
    case ScreenMatch::Shrink: return std::max(x, y);
    case ScreenMatch::WidthOrHeight: break;
    }
    return std::exp2(glm::mix(std::log2(x), std::log2(y), match));
}

Canvas::Canvas()
{
    rect.canvas = this;
    canvases.push_back(this);
    RunUiInFrames();
}

Canvas::~Canvas()
{
    rect.canvas = nullptr;
    std::erase(canvases, this);
}

bool Canvas::IsRoot() const
{
    auto const* parent = rect.Parent();
    return !parent || !parent->GetCanvas();
}

Canvas& Canvas::Root()
{
    auto* parent = rect.Parent();
    auto* above = parent ? parent->GetCanvas() : nullptr;
    return above ? above->Root() : *this;
}

float Canvas::ScaleFactor() const
{
    auto& root = const_cast<Canvas*>(this)->Root();
    return root.scaler.FactorFor(root.Area().Size());
}

Rect Canvas::PlaceIn(glm::vec2 window)
{
    if (!shapes)
        return {{0, 0}, window};
    auto const size = glm::min(window, glm::vec2(window.y * shapes->widest, window.x / shapes->narrowest));
    return Rect::At((window - size) * 0.5f, size);
}

Rect Canvas::Area() const
{
    glm::vec2 const window = GetFrame().size;
    return fillsWindow ? Rect{{0, 0}, window} : PlaceIn(window);
}

/// One unit of the world is a pixel of the window, from its lower left corner.
void Canvas::PlaceOnScreen() const
{
    auto const screen = Area();
    float const scale = scaler.FactorFor(screen.Size());
    glm::vec2 const size = scale > 0 ? screen.Size() / scale : glm::vec2(0);

    auto& transform = Object().transform;
    transform.localPosition = {screen.min + screen.Size() * rect.pivot, transform.localPosition.z};
    transform.localScale = {scale, scale, scale};
    rect.placed = transform.localPosition;
    rect.sizeDelta = size;
    rect.anchoredPosition = rect.placed;
    rect.rect = Rect::At(-size * rect.pivot, size);
}

/// From the tree down: which child of which child.
static std::vector<size_t> PathOf(SceneObject const& object)
{
    std::vector<size_t> path;
    for (auto const* at = &object; at; at = at->Parent())
        path.push_back(at->SiblingIndex());
    auto const& trees = SceneTree::All();
    path.push_back(size_t(std::ranges::find(trees, &object.Tree()) - trees.begin()));
    std::ranges::reverse(path);
    return path;
}

std::vector<Canvas*> Canvas::Layers()
{
    std::vector<std::tuple<int, std::vector<size_t>, Canvas*>> order;
    for (auto* canvas : canvases)
        if (canvas->IsActiveAndEnabled() && (canvas->overrideSorting || canvas->IsRoot()))
            order.emplace_back(canvas->sortingOrder, PathOf(canvas->Object()), canvas);
    std::ranges::sort(order);

    std::vector<Canvas*> layers;
    for (auto const& [number, path, canvas] : order)
        layers.push_back(canvas);
    return layers;
}

}
