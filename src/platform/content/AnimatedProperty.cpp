#include "platform/content/AnimatedProperty.h"

#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"

#include <glm/gtc/quaternion.hpp>

namespace platform {

namespace {

/// In its parent: of the pivot from the anchors for a widget.
glm::vec4 Position(SceneObject const& object)
{
    auto const* rect = object.transform.rect;
    return rect ? glm::vec4(rect->AnchoredPosition(), 0, 0) : glm::vec4(object.transform.localPosition, 0);
}

void SetPosition(SceneObject& object, glm::vec4 const& position)
{
    if (auto* rect = object.transform.rect)
        rect->SetAnchoredPosition(position);
    else
        object.transform.localPosition = position;
}

glm::vec4 Rotation(SceneObject const& object)
{
    return {glm::degrees(glm::eulerAngles(object.transform.localRotation)), 0};
}

void SetRotation(SceneObject& object, glm::vec4 const& degrees)
{
    object.transform.localRotation = glm::quat(glm::radians(glm::vec3(degrees)));
}

/// Of all that is below the object if it has a group, else of the object alone.
glm::vec4 Alpha(SceneObject const& object)
{
    if (auto const* group = object.Get<CanvasGroup>())
        return glm::vec4(group->alpha);
    auto const* graphic = object.Get<Graphic>();
    return glm::vec4(graphic ? graphic->Alpha() : 1);
}

void SetAlpha(SceneObject& object, glm::vec4 const& alpha)
{
    if (auto* group = object.Get<CanvasGroup>())
        group->alpha = alpha.x;
    else if (auto* graphic = object.Get<Graphic>())
        graphic->SetAlpha(alpha.x);
    else
        object.Add<CanvasGroup>().alpha = alpha.x;
}

/// A model's nodes take these all together (world/model/Pose.h); nothing else has them.
glm::vec4 NoPose(SceneObject const&) { return {}; }
void SetNoPose(SceneObject&, glm::vec4 const&) {}

constexpr AnimatedProperty properties[] = {
    {"shift", &TypeOf<glm::vec3>, 0, NoPose, SetNoPose},
    {"aim", &TypeOf<glm::vec3>, 0, NoPose, SetNoPose},
    {"hold", &TypeOf<glm::vec3>, 0, NoPose, SetNoPose},
    {"position", &TypeOf<glm::vec3>, 0, Position, SetPosition},
    {"rotation", &TypeOf<glm::vec3>, 0, Rotation, SetRotation},
    {"angle", &TypeOf<float>, 0,
     [](SceneObject const& object) { return glm::vec4(Rotation(object).z); },
     [](SceneObject& object, glm::vec4 const& degrees) { SetRotation(object, {0, 0, degrees.x, 0}); }},
    {"scale", &TypeOf<glm::vec3>, 1,
     [](SceneObject const& object) { return glm::vec4(object.transform.localScale, 0); },
     [](SceneObject& object, glm::vec4 const& scale) { object.transform.localScale = scale; }},
    {"alpha", &TypeOf<float>, 0, Alpha, SetAlpha},
    {"color", &TypeOf<glm::vec4>, 1,
     [](SceneObject const& object) { auto const* graphic = object.Get<Graphic>(); return graphic ? graphic->GetColor() : White; },
     [](SceneObject& object, glm::vec4 const& color) { if (auto* graphic = object.Get<Graphic>()) graphic->SetColor(color); }},
    {"fill", &TypeOf<float>, 0,
     [](SceneObject const& object) { auto const* image = object.Get<Image>(); return glm::vec4(image ? image->FillAmount() : 1); },
     [](SceneObject& object, glm::vec4 const& amount) { if (auto* image = object.Get<Image>()) image->SetFillAmount(amount.x); }},
    {"active", &TypeOf<float>, 0,
     [](SceneObject const& object) { return glm::vec4(object.IsActiveSelf()); },
     [](SceneObject& object, glm::vec4 const& active) { object.SetActive(active.x >= 0.5f); }}};

}

std::span<AnimatedProperty const> AnimatedProperties()
{
    return properties;
}

AnimatedProperty const* FindAnimatedProperty(std::string_view name)
{
    auto const* found = std::ranges::find(properties, name, &AnimatedProperty::name);
    return found == std::end(properties) ? nullptr : found;
}

}
