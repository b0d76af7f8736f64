#include "platform/content/Template.h"

#include "platform/content/Animator.h"
#include "platform/content/Nesting.h"
#include "platform/content/TemplateReader.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LayoutElement.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/Look.h"
#include "platform/ui/QuadClipImage.h"
#include "platform/ui/ScrollRect.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UIBlurImage.h"
#include "platform/world/Camera.h"
#include "platform/world/Collider.h"
#include "platform/world/EffectPool.h"
#include "platform/world/Laser.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/Navigation.h"
#include "platform/world/NavigationAgent.h"
#include "platform/world/Stage.h"
#include "platform/world/TimelinePlayer.h"
#include "platform/world/Trail.h"
#include "platform/world/WorldImage.h"

namespace platform {

namespace {

/// Classes that content files name though no code may do so.
template <class... C>
constexpr std::array<ComponentType const& (*)(), sizeof...(C)> Known{&ComponentTypeOf<C>...};

[[maybe_unused]] constexpr auto const* world = &Known<
    Camera, Collider, Effect, EffectPool, Laser, ModelInstance, NavigationAgent, NavigationField, NavigationObstacle, Stage, TimelinePlayer, Trail, WorldImage>;

[[maybe_unused]] constexpr auto const* widgets = &Known<
    Animator, Button, Canvas, CanvasGroup, ContentSizeFitter, Dropdown, GridLayoutGroup, HorizontalLayoutGroup, Image,
    InputField, LayoutElement, Mask, PreferredSizeCopy, QuadClipImage, RawImage, RectTransform, Scrollbar, ScrollRect, Slider, Text,
    Toggle, ToggleGroup, UIBlurImage, VerticalLayoutGroup>;

constexpr float rowHeight = 160;

using Clock = std::chrono::steady_clock;

struct Original
{
    SceneObject* object = nullptr;
    Clock::time_point lastUse;
    bool isReferredTo = false;  ///< lists make rows of it whenever they need some
};

std::map<std::string, Original> originals;

/// Never ends: at the program's end its objects would outlive what they need.
SceneTree& Originals()
{
    static auto& tree = *new Own<SceneTree>(Make<SceneTree>("Templates"));
    return *tree;
}

/// Screens that were left long ago cost no memory, above all not for their pictures. Whoever comes back loads them as at first.
void DropUnused(Clock::time_point now)
{
    constexpr std::chrono::minutes kept(3), pause(1);
    static Clock::time_point last;
    if (now - last < pause)
        return;
    last = now;
    std::erase_if(originals, [&](auto const& entry) {
        auto const& original = entry.second;
        bool const isUnused = !original.isReferredTo && now - original.lastUse > kept;
        if (isUnused)
            original.object->DestroyNow();
        return isUnused;
    });
}

void PlaceIn(TemplateRoom const& room, SceneObject& object)
{
    if (!room.size)
        return;
    auto& rect = object.GetOrAdd<RectTransform>();
    rect.FillParent();
    if (!room.isRow)
        return;
    rect.SetAnchors({0, 0.5f}, {1, 0.5f});
    rect.SetSizeDelta({0, rowHeight});
}

void Build(SceneObject& object, std::string const& path, ComponentType const* type, TemplateRoom const& room)
{
    PlaceIn(room, object);
    FieldTree tree(room.size);
    if (type)
        tree.Add(object, *type);

    auto instead = type ? fmt::format("it is made from the fields of {}", type->name) : "a sign stands in for it";
    if (auto file = ContentFile::Open(ContentPath(path + ".tree"), instead))
        TemplateReader(*file, object, tree).Read();
    else if (!type && room.size)
        Look::AddLabel(object, path).SetColor({1, 0, 1, 1});
}

}

TemplateRoom TemplateRoom::In(SceneObject const& parent)
{
    auto const* rect = parent.GetInParents<RectTransform>();
    if (!rect)
        return {};
    auto size = rect->Size();
    if (parent.Get<LayoutGroup>())
        return {true, glm::vec2(size.x > 0 ? size.x : DesignSize.x, rowHeight)};
    return {false, size.x > 0 && size.y > 0 ? size : DesignSize};
}

static Original& Find(std::string_view path, ComponentType const* type, TemplateRoom const& room)
{
    auto const now = Clock::now();
    DropUnused(now);
    auto key = fmt::format("{} {} {}{}", path, type ? type->name : "", room.size.has_value(), room.isRow);
    if (auto known = originals.find(key); known != originals.end())
    {
        known->second.lastUse = now;
        return known->second;
    }

    Nesting const reading(fmt::format("{}.tree", path));
    auto& object = Originals().Add(std::string(path.substr(path.rfind('/') + 1)));
    Build(object, std::string(path), type, room);
    return originals[key] = {&object, Clock::now()};
}

SceneObject& GetTemplate(std::string_view path, ComponentType const* type, TemplateRoom const& room)
{
    auto& original = Find(path, type, room);
    original.isReferredTo = true;
    return *original.object;
}

SceneObject& LoadTemplate(std::string_view path, SceneObject& parent, ComponentType const* type)
{
    auto const& original = *Find(path, type, TemplateRoom::In(parent)).object;
    auto& copy = Instantiate(original, &parent);
    copy.name = original.name;
    return copy;
}

void ForgetTemplates()
{
    originals.clear();
}

}
