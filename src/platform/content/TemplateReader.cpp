#include "platform/content/TemplateReader.h"

#include "platform/content/Template.h"
#include "platform/ui/Control.h"
#include "platform/ui/Look.h"
#include "platform/world/Layers.h"

namespace platform {

namespace {

/// What "Object:" says of an object. What it doesn't say stays.
struct ObjectSettings
{
    std::optional<std::string> tag;
    std::optional<std::string> layer;
    std::optional<bool> active;
    std::optional<glm::vec3> position;     ///< of a widget: from its anchor
    std::optional<glm::vec3> rotation;     ///< degrees around each axis
    std::optional<glm::vec3> scale;
    std::optional<glm::vec2> anchor, pivot, size;
    std::optional<glm::vec4> margin;       ///< to its parent: left, top, right, bottom
    std::optional<std::string> text;       ///< what it says, or the first text below it
    std::shared_ptr<Sprite const> icon;    ///< what its `icon` shows

    void Apply(SceneObject& object) const;
    void Apply(RectTransform& rect) const;

    FIELDS(ObjectSettings, tag, layer, active, position, rotation, scale, anchor, pivot, size, margin, text, icon)
};

/// Controls make their own parts first, so that the text is one of them.
void Say(SceneObject& object, std::string const& text)
{
    if (auto* control = object.Get<Control>())
        control->Dress();
    auto* label = object.GetInChildren<Text>(true);
    (label ? *label : Look::AddLabel(object, {})).SetText(text);
}

/// Trees that may have an icon keep it off until they are given one.
void ShowIcon(SceneObject& object, std::shared_ptr<Sprite const> const& picture)
{
    auto* place = object.FindDeep("icon");
    auto* icon = place ? place->Get<Image>() : nullptr;
    if (!icon)
        throw std::runtime_error(fmt::format("{} has no icon", object.name));
    place->SetActive(true);
    icon->SetSprite(picture);
}

void ObjectSettings::Apply(SceneObject& object) const
{
    auto& transform = object.transform;
    object.tag = tag.value_or(object.tag);
    object.layer = layer ? LayerNumber(*layer) : object.layer;
    object.SetActive(active.value_or(object.IsActiveSelf()));
    transform.localScale = scale.value_or(transform.localScale);
    if (rotation)
        transform.localRotation = glm::quat(glm::radians(*rotation));
    if (anchor || size || margin)
        object.GetOrAdd<RectTransform>();
    if (transform.rect)
        Apply(*transform.rect);
    else
        transform.localPosition = position.value_or(transform.localPosition);
    if (text)
        Say(object, *text);
    if (icon)
        ShowIcon(object, icon);
}

void ObjectSettings::Apply(RectTransform& rect) const
{
    if (margin)
    {
        rect.FillParent();
        rect.SetOffsets({margin->x, margin->w}, {-margin->z, -margin->y});
    }
    // Who says how large it is does not want it to grow with its parent.
    if (anchor || (size && rect.AnchorMin() != rect.AnchorMax()))
        rect.SetAnchors(anchor.value_or(glm::vec2(0.5f)));
    rect.SetPivot(pivot.value_or(anchor.value_or(rect.Pivot())));
    rect.SetSizeDelta(size.value_or(rect.SizeDelta()));
    if (position || anchor)
        rect.SetAnchoredPosition(glm::vec2(position.value_or(glm::vec3(0))));
}

/// "Text: …" belongs to a component; all other lines begin with the name of a child.
std::string_view ComponentName(ContentLine const& line)
{
    auto word = line.text.substr(0, line.text.find(' '));
    return word.ends_with(':') && !word.starts_with('"') ? word.substr(0, word.size() - 1) : std::string_view();
}

/// Whether a wrong, missing, additional or swapped letter makes one of the other.
bool AreConfused(std::string_view one, std::string_view other)
{
    constexpr size_t shortest = 4;
    if (one.size() > other.size())
        std::swap(one, other);
    if (one == other || one.size() < shortest || other.size() - one.size() > 1)
        return false;
    auto at = size_t(std::ranges::mismatch(one, other).in1 - one.begin());
    auto const rest = one.substr(at), otherRest = other.substr(at);
    if (one.size() < other.size())
        return rest == otherRest.substr(1);
    bool isNumber = std::isdigit(uint8_t(rest[0])) && std::isdigit(uint8_t(otherRest[0]));
    bool isSwapped = rest.size() > 1 && rest[0] == otherRest[1] && rest[1] == otherRest[0] && rest.substr(2) == otherRest.substr(2);
    return isSwapped || (!isNumber && rest.substr(1) == otherRest.substr(1));
}

}

void TemplateReader::Read()
{
    ReadStructure(root, file.Lines());
    tree.Finish();
    FindMisspelt();
    for (auto const& each : settings)
        file.Guard(each.line->number, [&] { ReadSettings(each); });
}

void TemplateReader::FindMisspelt() const
{
    root.Walk([&](SceneObject& object) {
        for (auto const& [name, line] : added)
            if (tree.IsMade(object) && AreConfused(name, object.name))
                WarnOnce(fmt::format("{}, line {}: no field is called {}. Is {} meant?", file.Name(), line, name, object.name));
        return true;
    });
}

/// Components first: their fields ask for objects that the lines may describe.
void TemplateReader::ReadStructure(SceneObject& object, std::vector<ContentLine> const& lines)
{
    for (auto const& line : lines)
        if (auto name = ComponentName(line); !name.empty())
            file.Guard(line.number, [&] { ReadComponent(object, line, name); });
    for (auto const& line : lines)
        if (ComponentName(line).empty())
            file.Guard(line.number, [&] { ReadChild(object, line); });
}

void TemplateReader::ReadComponent(SceneObject& object, ContentLine const& line, std::string_view name)
{
    if (name == "Object")
        return settings.push_back({&object, nullptr, &line});
    auto const* type = FindComponentType(name);
    if (!type)
        file.Fail(line.number, "the name of a component", name);
    settings.push_back({&object, &tree.Add(object, *type), &line});
}

/// "name", or "name = path" for a copy of another template.
void TemplateReader::ReadChild(SceneObject& parent, ContentLine const& line)
{
    LineReader reader(file, line);
    auto name = reader.Word("the name of an object");
    auto path = reader.Take('=') ? reader.Word("the path of a template") : std::string();
    reader.End();

    auto* known = FindOpen(parent, name);
    bool isNew = !known || tree.IsMade(*known);
    if (!path.empty())
    {
        auto& copy = LoadTemplate(path, parent);
        copy.name = name;
        if (known)
            known->DestroyNow();
        known = &copy;
    }
    if (!known)
        added.emplace_back(name, line.number);
    auto& child = known ? *known : tree.AddChild(parent, name);
    described.emplace(&child, Keep(&child));
    tree.TakeOver(child);
    if (isNew)
        Place(child, parent);
    ReadStructure(child, line.below);
}

/// The child that a line of this name is about, if it is there: a part of the object, or what was made for a field of
/// something above and has its place here. Each is described once; a second line makes another one.
SceneObject* TemplateReader::FindOpen(SceneObject& parent, std::string_view name) const
{
    for (auto* above = &parent; above; above = above->Parent())
        for (auto const& child : above->GetChildren())
            if (child->name == name && !described.contains(child.Get()) && (above == &parent || tree.IsMade(*child)))
                return child.Get();
    return nullptr;
}

/// In the order of the lines, and behind what the file leaves open, so that this can still be seen.
void TemplateReader::Place(SceneObject& child, SceneObject& parent) const
{
    if (child.Parent() != &parent)
        child.SetParent(&parent);
    size_t index = 0;
    for (auto const& sibling : parent.GetChildren())
        index += sibling.Get() != &child && !tree.IsMade(*sibling);
    child.SetSiblingIndex(index);
}

void TemplateReader::ReadSettings(Settings const& each)
{
    AimReference aim = [&](Type const& type, void* reference, std::string const& path) {
        return Aim(*each.object, type, reference, path);
    };
    LineReader line(file, *each.line, &aim);
    line.Word({});
    if (!each.component)
    {
        ObjectSettings object;
        line.AllMembers(ObjectSettings::Fields(), &object);
        return object.Apply(*each.object);
    }

    // Who says what it hangs from does not want the place that it was given as a stand-in.
    if (auto* rect = dynamic_cast<RectTransform*>(each.component); rect && each.line->text.find("anchorM") != std::string_view::npos)
        rect->SetAnchoredPosition(glm::vec2(0));
    if (line.TakeWord("off"))
    {
        each.component->SetEnabled(false);
        line.Take(',');
    }
    line.AllMembers(each.component->GetType().fields(), each.component);
}

bool TemplateReader::Aim(SceneObject& from, Type const& type, void* reference, std::string const& path)
{
    auto* last = ObjectOf(type.ref->get(reference));
    auto* target = path == "none" ? nullptr : Resolve(from, type, path);
    if (!target)
        type.ref->set(reference, nullptr);
    if (path != "none" && (!target || !platform::Aim(type, reference, *target)))
        return false;

    // What was made for this reference has no use any more.
    if (last && last != target && tree.IsMade(*last))
        last->DestroyNow();
    return true;
}

/// A path below the object or from the top, "." for the object itself, or "@path" for the original of another template.
SceneObject* TemplateReader::Resolve(SceneObject& from, Type const& type, std::string_view path) const
{
    if (path == ".")
        return &from;
    if (path.starts_with('@'))
    {
        auto room = TemplateRoom::In(root);
        room.isRow = true;
        return &GetTemplate(path.substr(1), type.ref->component(), room);
    }
    auto* found = from.Find(path);
    return found ? found : root.Find(path);
}

}
