#include "platform/world/Model.h"

#include "platform/world/model/ModelReader.h"

#include <glm/ext/matrix_transform.hpp>

namespace platform {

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

glm::mat4 PlaceAt(glm::vec3 position, glm::vec3 degrees, glm::vec3 scale)
{
    return glm::scale(glm::translate(glm::mat4(1), position) * glm::mat4_cast(glm::quat(glm::radians(degrees))), scale);
}

}
