// Takes a picture of a 3D model before nothing, for the interface:
//     cutout content/world zur.png zur_1000                  armed and proud
//     cutout content/world zur.png zur_1000 Stand            in another pose, without a weapon
//     cutout content/world zur.png zur_1000 Stand weapon_1002
#include "platform/content/AnimatorController.h"
#include "platform/content/ContentFile.h"
#include "platform/graphics/Window.h"
#include "platform/world/model/ModelMesh.h"
#include "platform/world/model/Pose.h"
#include "platform/world/render/CutOut.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

using namespace platform;

namespace {

constexpr glm::ivec2 Size{900, 1180};

struct Order
{
    std::string model, pose, weapon;

    bool IsWeapon() const { return model.starts_with("weapon"); }
    bool IsPart() const { return model.starts_with("part"); }
};

/// What each machine carries when nothing else is asked for.
std::string WeaponOf(std::string const& model)
{
    static std::map<std::string, std::string> const weapons{
        {"zur_1000", "weapon_1001"}, {"zur_1100", "weapon_1002"}, {"zur_2000", "weapon_2003"},
        {"zur_2100", "weapon_1003"}, {"zur_3000", "weapon_2001"}, {"zur_3100", "weapon_2004"}};
    auto const found = weapons.find(model);
    return found == weapons.end() ? "" : found->second;
}

Order ReadOrder(std::vector<std::string> const& words)
{
    Order order{.model = words[2]};
    bool const isUsual = words.size() == 3;
    auto const usual = WeaponOf(order.model);
    order.pose = !isUsual ? words[3] : usual.empty() ? "" : "Proud";
    order.weapon = isUsual || (words.size() > 4 && words[4] == "armed") ? usual : words.size() > 4 ? words[4] : "";
    return order;
}

std::shared_ptr<Model const> LoadModel(std::string const& name)
{
    auto model = Model::Load(ContentPath("world/models/" + name + ".tree"));
    if (model->nodes.empty())
        throw std::runtime_error(fmt::format("there is no model {}", name));
    return model;
}

Pose PoseOf(Model const& model, std::string const& name)
{
    if (name.empty())
        return {};
    auto const states = AnimatorController::Load(ContentPath(model.motions));
    auto const* state = states->Find(name);
    if (!state)
        throw std::runtime_error(fmt::format("{} has no state {}", model.name, name));
    return PoseClip(*state, model).At(0);
}

/// Weapons lie across the picture; machines look to the lower left.
glm::mat4 PlaceOf(Order const& order)
{
    if (order.IsWeapon())
        return PlaceAt({}, {0, 0, -34}) * PlaceAt({}, {0, 98, 0}) * PlaceAt({}, {-90, 0, 0});
    return PlaceAt({}, {0, 205, 0});
}

void Aim(WorldPicture& picture, Order const& order, Model const& model)
{
    auto const mesh = MakeMesh(model, false);
    // A blade that is held down reaches furthest to the side.
    bool const isArmed = !order.weapon.empty(), isAtRest = isArmed && order.pose == "Stand";
    auto const width = mesh.reach * (order.IsPart() ? 1.5f : order.IsWeapon() ? 0.66f : 1.2f);
    auto const reach = std::max(mesh.height * 0.62f, width) * (isAtRest ? 1.17f : isArmed ? 1.12f : 1);
    glm::vec3 middle{mesh.height * (isAtRest ? -0.205f : isArmed ? -0.17f : 0), order.IsPart() ? 0 : mesh.height * 0.5f, 0};
    if (order.IsWeapon())
        middle = PlaceOf(order) * glm::vec4(0, 0, mesh.reach * 0.36f, 1);
    picture.eye = middle + glm::vec3(0, reach * 0.5f, -reach * 5.4f);
    picture.forward = glm::normalize(middle - picture.eye);
    picture.view = glm::lookAtLH(picture.eye, middle, glm::vec3(0, 1, 0));
    picture.fieldOfView = 22;
    picture.projection = glm::perspectiveLH_NO(glm::radians(22.f), float(Size.x) / float(Size.y), 2.f, 2500.f);
    picture.shadowReach = reach * 2;
    picture.shadowFocus = glm::vec3(0);
}

Bitmap Photograph(Order const& order)
{
    auto const model = LoadModel(order.model);
    auto const nodes = PlaceNodes(*model, PoseOf(*model, order.pose));
    WorldPicture picture{.stage = StageData::Load(ContentPath("world/stages/studio.tree"))};
    picture.figures.push_back({.model = model, .place = PlaceOf(order), .nodes = &nodes});
    std::vector<glm::mat4> weaponNodes;
    if (!order.weapon.empty())
    {
        auto const weapon = LoadModel(order.weapon);
        weaponNodes = PlaceNodes(*weapon, {});
        picture.figures.push_back({.model = weapon, .place = PlaceOf(order) * nodes.at(size_t(model->Find("WeaponAttach_R"))), .nodes = &weaponNodes});
    }
    Aim(picture, order, *model);

    return CutOut(picture, Size);
}

}

int main(int count, char** arguments)
try
{
    std::vector<std::string> const words(arguments + 1, arguments + count);
    if (words.size() < 3)
        throw std::invalid_argument("cutout WORLD FILE MODEL [POSE [WEAPON]]");
    SetContentFolder(std::filesystem::path(words[0]).parent_path());
    Window const window({.size = {64, 64}, .offscreen = true});
    SavePng(words[1], Photograph(ReadOrder(words)));
    return 0;
}
catch (std::exception const& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
