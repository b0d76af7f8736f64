#include "platform/world/model/ModelReader.h"

#include "platform/content/Nesting.h"
#include "platform/world/model/Shape.h"

namespace platform {

namespace {

struct Paint
{
    std::optional<Color> main, second, trim, frame, steel, glow;

    FIELDS(Paint, main, second, trim, frame, steel, glow)
};

struct MotionsLine
{
    std::string path;

    FIELDS(MotionsLine, path)
};

bool IsLeft(std::string_view name)
{
    return name.ends_with("_L") || name == "OffsetL";
}

ModelNode::Kind KindOf(std::string_view name)
{
    return name.starts_with("Foot") ? ModelNode::Foot : name.starts_with("Hand") ? ModelNode::Hand : ModelNode::Other;
}

}

auto ModelReader::Part::Find(std::string_view wanted) -> Part*
{
    if (name == wanted)
        return this;
    for (auto const& part : parts)
        if (auto* found = part->Find(wanted))
            return found;
    return nullptr;
}

void ModelReader::Read(std::string const& name)
{
    Part top;
    ReadFile(top, name);
    model.paint.try_emplace("frame", *ParseColor("#343a46"));
    model.paint.try_emplace("steel", *ParseColor("#8c95a3"));
    for (auto const& part : top.parts)
        Emit(*part, -1, glm::mat4(1), Side::Middle);
}

void ModelReader::ReadFile(Part& part, std::string const& name)
{
    Nesting const reading(name + ".tree");
    if (auto file = ContentFile::Open(folder / (name + ".tree"), "nothing is shown for it"))
        ReadLines(part, *file, file->Lines());
}

void ModelReader::ReadLines(Part& part, ContentFile const& file, std::vector<ContentLine> const& lines)
{
    for (auto const& each : lines)
        file.Guard(each.number, [&] {
            LineReader line(file, each);
            auto const name = line.Word("the name of a node or a shape");
            if (name.ends_with(':'))
                ReadComponent(part, line, std::string_view(name).substr(0, name.size() - 1));
            else
                ReadChild(part, file, each, line, name);
        });
}

void ModelReader::ReadComponent(Part& part, LineReader& line, std::string_view name)
{
    if (name == "Object")
        return line.AllMembers(Part::Fields(), &part);
    if (name == "Paint")
        return ReadPaint(line);
    if (name == "Motions")
    {
        MotionsLine motions;
        line.AllMembers(MotionsLine::Fields(), &motions);
        model.motions = model.motions.empty() ? motions.path : model.motions;
        return;
    }
    auto shape = std::shared_ptr(NewShape(name));
    if (!shape)
        line.Fail("a shape, Object, Paint or Motions");
    line.AllMembers(shape->GetFields(), shape.get());
    part.shapes.push_back(shape);
}

/// The outermost file is read first, and its colours count.
void ModelReader::ReadPaint(LineReader& line)
{
    Paint paint;
    line.AllMembers(Paint::Fields(), &paint);
    for (auto const& field : Paint::Fields())
        if (auto const& color = *reinterpret_cast<std::optional<Color> const*>(reinterpret_cast<char const*>(&paint) + field.offset))
            model.paint.try_emplace(std::string(field.name), *color);
}

void ModelReader::ReadChild(Part& part, ContentFile const& file, ContentLine const& each, LineReader& line, std::string const& name)
{
    auto* child = part.Find(name);
    if (!child)
    {
        child = part.parts.emplace_back(std::make_unique<Part>()).get();
        child->name = name;
    }
    if (line.Take('='))
        ReadFile(*child, line.Word("the name of a model"));
    line.End();
    ReadLines(*child, file, each.below);
}

void ModelReader::Emit(Part const& part, int parent, glm::mat4 const& above, Side side)
{
    bool const isMirrored = side == Side::Right;
    auto const flip = isMirrored ? -1.f : 1.f;
    ModelNode node{part.name, parent, part.position * glm::vec3(flip, 1, 1), part.rotation * glm::vec3(1, flip, flip), KindOf(part.name)};
    if (isMirrored && IsLeft(node.name))
        node.name.back() = 'R';
    auto const index = int(model.nodes.size());
    auto const place = above * PlaceAt(node.position, node.degrees);
    node.built = place[3];
    if (node.kind == ModelNode::Foot)
        MeasureFoot(node, part);
    model.nodes.push_back(node);

    for (auto const& shape : part.shapes)
        if (shape->only.empty() || (shape->only == "R") == isMirrored)
            model.parts.push_back({shape, index, isMirrored});
    for (auto const& child : part.parts)
    {
        bool const isPair = side == Side::Middle && IsLeft(child->name);
        Emit(*child, index, place, isPair ? Side::Left : side);
        if (isPair)
            Emit(*child, index, place, Side::Right);
    }
}

void ModelReader::MeasureFoot(ModelNode& foot, Part const& part) const
{
    for (auto const& shape : part.shapes)
    {
        auto const place = PlaceAt(shape->at, shape->turn, shape->scale);
        for (auto const& face : shape->Make(true).faces)
            for (auto const& corner : face.corners)
            {
                auto const z = (place * glm::vec4(corner.position, 1)).z;
                foot.toes = std::max(foot.toes, z);
                foot.heel = std::min(foot.heel, z);
            }
    }
}

}
