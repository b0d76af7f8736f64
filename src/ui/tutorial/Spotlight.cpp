#include "ui/tutorial/Spotlight.h"

#include "app/CanvasOrder.h"
#include "platform/Clock.h"
#include "platform/IsBelow.h"
#include "platform/content/Template.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/UiInput.h"

namespace ziz {

CONTENT_COMPONENT(Spotlight)

namespace {

/// Takes the drags that begin on a lit control, so that its list doesn't carry it away.
class Steady : public Component, public DragHandler
{
};

bool DoMeet(Rect const& one, Rect const& other) { return !(one & other).IsEmpty(); }

/// Also for what only shows something.
bool CanBePressed(SceneObject const& object)
{
    auto const* control = object.Get<Selectable>();
    return object.IsActive() && (!control || control->IsInteractable());
}

bool IsCalled(SceneObject const& object, std::string_view name)
{
    if (name == "*")
        return object.Get<Selectable>();
    auto const* written = object.Get<Text>();
    return object.name == name || (written && written->GetText() == name);
}

/// A text stands on what can be pressed.
SceneObject& ControlOf(SceneObject& object)
{
    auto const* control = object.GetInParents<Selectable>();
    return control ? control->Object() : object;
}

}

Spotlight& Spotlight::Open()
{
    auto& canvas = SceneTree::Persistent().Add("Spotlight").Add<Canvas>();
    canvas.sortingOrder = CanvasOrder::Spotlight;
    return LoadTemplate<Spotlight>("tutorial/Spotlight", canvas.Object());
}

void Spotlight::OnWake()
{
    UiInput::Get().onClicked.Subscribe(*this, [this](Ref<SceneObject> const& object) {
        if (control && object && (object == &control->Object() || IsBelow(object.Get(), Object())))
            onTouched.Send();
    });
    SetActive(false);
}

void Spotlight::Light(RectTransform& lit, std::string words, bool isToLookAt)
{
    constexpr float darkness = 0.82f;
    Release();
    control = lit;
    steady = lit.Object().Add<Steady>();
    list = lit.Object().GetInParents<ScrollRect>();
    if (list)
        list->isLocked = true;
    since = GetClock().unscaledTime;
    glass->SetActive(isToLookAt);
    finger->SetActive(!isToLookAt);
    guide->SetActive(!words.empty());
    for (auto const& part : dark)
    {
        part->GetGraphic()->SetAlpha(words.empty() ? 0 : darkness);
        part->GetGraphic()->SetTouchable(!words.empty());  // what looks as usual does as usual
    }
    text->SetText(std::move(words));
    SetActive(true);
    OnLateUpdate();
}

void Spotlight::LightToo(SceneObject& other)
{
    auto& canvas = other.GetOrAdd<Canvas>();
    others.push_back({canvas, std::exchange(canvas.overrideSorting, true), std::exchange(canvas.sortingOrder, CanvasOrder::Spotlight + 1)});
}

bool Spotlight::IsLit() const { return control && CanBePressed(control->Object()); }

void Spotlight::Release()
{
    if (steady)
        steady->Destroy();
    if (list)
        list->isLocked = false;
    for (auto const& [canvas, hadOrder, order] : std::exchange(others, {}) | std::views::reverse)  // one may have been lit twice
        if (canvas)
            canvas->overrideSorting = hadOrder, canvas->sortingOrder = order;
    control = nullptr;
    SetActive(false);
}

RectTransform* Spotlight::Find(SceneObject const& top, std::string_view path) const
{
    auto const slash = path.find('/');
    RectTransform* found = nullptr;
    top.Walk([&](SceneObject& object) {
        if (!IsCalled(object, path.substr(0, slash)))
            return true;
        if (slash != path.npos)
            found = Find(object, path.substr(slash + 1));
        else if (auto& control = ControlOf(object); IsFree(control))
            found = control.transform.rect;
        return !found;
    }, false);
    return found;
}

/// Nothing but this light stands in front of its middle.
bool Spotlight::IsFree(SceneObject const& object) const
{
    if (!object.transform.rect || !CanBePressed(object))
        return false;
    for (auto const* hit : UiInput::Get().HitsAt(object.transform.rect->WorldRect().Center()))
        if (!IsBelow(&hit->Object(), Object()))
            return IsBelow(&hit->Object(), object);
    return false;
}

void Spotlight::OnLateUpdate()
{
    if (!control)
        return Release();
    auto lit = AreaOf(*control);
    if (auto const* name = control->Object().Find("name"); name && name->IsActive() && name->transform.rect)
    {
        auto const below = AreaOf(*name->transform.rect);
        lit = {glm::min(lit.min, below.min), glm::max(lit.max, below.max)};
    }
    Darken(lit);
    Point(lit);
    MakeRoom(lit);
}

Rect Spotlight::AreaOf(RectTransform const& rect) const
{
    auto const& own = *Object().transform.rect;
    auto const pixels = rect.WorldRect();
    return {own.ToLocal(pixels.min), own.ToLocal(pixels.max)};
}

static void Put(RectTransform& rect, Rect const& area)
{
    rect.SetAnchors({0.5f, 0.5f});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSize(glm::max(area.Size(), glm::vec2(0)));
    rect.SetAnchoredPosition(area.Center());
}

/// What a finger may miss by a little stays free around small controls.
void Spotlight::Darken(Rect const& lit)
{
    constexpr glm::vec2 smallest{110};
    auto const all = Object().transform.rect->LocalRect();
    auto const half = glm::max(lit.Size(), smallest) * 0.5f;
    auto const free = Rect{lit.Center() - half, lit.Center() + half} & all;
    Rect const areas[] = {{all.min, {free.min.x, all.max.y}},
                          {{free.max.x, all.min.y}, all.max},
                          {{free.min.x, free.max.y}, {free.max.x, all.max.y}},
                          {{free.min.x, all.min.y}, {free.max.x, free.min.y}}};
    for (size_t i = 0; i < dark.size(); ++i)
        Put(*dark[i], areas[i]);
}

/// The finger taps its lower right corner.
void Spotlight::Point(Rect const& lit)
{
    constexpr float edge = 34, seconds = 0.9f, way = 16;
    constexpr glm::vec2 fromCorner{24, -40};
    Put(*frame, {lit.min - edge, lit.max + edge});

    auto const all = Object().transform.rect->LocalRect();
    auto const half = finger->Size() * 0.5f;
    auto const tip = glm::clamp(glm::vec2(lit.max.x, lit.min.y) + fromCorner, all.min + half, all.max - half);
    finger->SetAnchoredPosition(tip);
    double const lasted = GetClock().unscaledTime - since;
    finger->shift = glm::vec2(way * float(std::sin(lasted / seconds * 2 * std::numbers::pi)));
}

/// She stands at the left, or else at the right. Beside a wide control there is only room for what she says.
void Spotlight::MakeRoom(Rect const& lit)
{
    struct Place
    {
        glm::vec2 corner;
        bool hasPerson;
    };
    constexpr Place places[] = {{{0, 0}, true}, {{1, 0}, true}, {{0.5f, 0}, false}, {{0.5f, 1}, false}};
    constexpr glm::vec2 margin{96, 45};
    constexpr float fromEdge = 364;
    for (auto const& [corner, hasPerson] : places)
    {
        auto const inward = glm::vec2(1) - corner * 2.0f;
        bubble->SetAnchors(corner);
        bubble->SetPivot(corner);
        bubble->SetAnchoredPosition(inward * margin);
        person->SetActive(hasPerson);
        tail->SetActive(hasPerson);
        person->SetAnchors({corner.x, 0});
        person->SetAnchoredPosition({inward.x * fromEdge, person->AnchoredPosition().y});
        if (!DoMeet(AreaOf(*bubble), lit) && !(hasPerson && DoMeet(AreaOf(*person), lit)))
            return;
    }
}

}
