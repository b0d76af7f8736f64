// Reads a model's file and those that it is made from.
#pragma once

#include "platform/content/LineReader.h"
#include "platform/world/Model.h"

namespace platform {

class ModelReader
{
public:
    ModelReader(std::filesystem::path folder, Model& model) : folder(std::move(folder)), model(model) {}

    void Read(std::string const& name);

private:
    enum class Side { Left, Middle, Right };

    /// A node as the text describes it, before the left half gets its mirror image.
    struct Part
    {
        Part* Find(std::string_view wanted);

        std::string name;
        glm::vec3 position{0}, rotation{0};
        std::vector<std::shared_ptr<Shape const>> shapes;
        std::vector<std::unique_ptr<Part>> parts;

        FIELDS(Part, position, rotation)
    };

    void ReadFile(Part& part, std::string const& name);
    void ReadLines(Part& part, ContentFile const& file, std::vector<ContentLine> const& lines);
    void ReadComponent(Part& part, LineReader& line, std::string_view name);
    void ReadChild(Part& part, ContentFile const& file, ContentLine const& each, LineReader& line, std::string const& name);
    void ReadPaint(LineReader& line);
    void Emit(Part const& part, int parent, glm::mat4 const& above, Side side);
    void MeasureFoot(ModelNode& foot, Part const& part) const;

    std::filesystem::path folder;
    Model& model;
};

}
