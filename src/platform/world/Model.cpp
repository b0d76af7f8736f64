#include "platform/world/Model.h"

#include "platform/content/LineReader.h"

namespace platform {

namespace {

/// A node as the text describes it, before the left half gets its mirror image.
struct Part
{
    std::string name;
    glm::vec3 position{0}, rotation{0};
    std::vector<std::unique_ptr<Part>> parts;

    Part* Find(std::string_view wanted)
    {
        if (name == wanted)
            return this;
        for (auto const& part : parts)
            if (auto* found = part->Find(wanted))
                return found;
        return nullptr;
    }

    FIELDS(Part, position, rotation)
};

enum class Side { Left, Middle, Right };

class ModelReader
{
public:
    ModelReader(std::filesystem::path folder, Model& model) : folder(std::move(folder)), model(model) {}

    void Read(std::string const& name)
    {
        Part top;
        ReadFile(top, name);
        for (auto const& part : top.parts)
            Emit(*part, -1, Side::Middle);
    }

private:
    void ReadFile(Part& part, std::string const& name)
    {
        if (auto file = ContentFile::Open(folder / (name + ".tree"), "its nodes are missing"))
            ReadLines(part, *file, file->Lines());
    }

    void ReadLines(Part& part, ContentFile const& file, std::vector<ContentLine> const& lines)
    {
        for (auto const& each : lines)
            file.Guard(each.number, [&] {
                LineReader line(file, each);
                auto const name = line.Word("the name of a node or a component");
                if (name == "Object:")
                    line.AllMembers(Part::Fields(), &part);
                if (!name.ends_with(':'))
                    ReadChild(part, file, each, line, name);
            });
    }

    void ReadChild(Part& part, ContentFile const& file, ContentLine const& each, LineReader& line, std::string const& name)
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

    static bool IsLeft(std::string const& name) { return name.ends_with("_L") || name == "OffsetL"; }

    void Emit(Part const& part, int parent, Side side)
    {
        auto const flip = side == Side::Right ? -1.f : 1.f;
        auto const index = int(model.nodes.size());
        auto& node = model.nodes.emplace_back(ModelNode{part.name, parent, part.position * glm::vec3(flip, 1, 1), part.rotation * glm::vec3(1, flip, flip)});
        if (side == Side::Right && IsLeft(node.name))
            node.name.back() = 'R';
        for (auto const& child : part.parts)
        {
            bool const isPair = side == Side::Middle && IsLeft(child->name);
            Emit(*child, index, isPair ? Side::Left : side);
            if (isPair)
                Emit(*child, index, Side::Right);
        }
    }

    std::filesystem::path folder;
    Model& model;
};

}

int Model::Find(std::string_view node) const
{
    auto const found = std::ranges::find(nodes, node, &ModelNode::name);
    return found == nodes.end() ? -1 : int(found - nodes.begin());
}

std::shared_ptr<Model const> Model::Load(std::filesystem::path const& file)
{
    static auto& loaded = *new std::map<std::filesystem::path, std::weak_ptr<Model const>>;
    if (auto known = loaded[file].lock())
        return known;
    auto model = std::make_shared<Model>();
    model->name = file.stem().string();
    ModelReader(file.parent_path(), *model).Read(model->name);
    loaded[file] = model;
    return model;
}

}
