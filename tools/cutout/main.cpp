// Takes a picture of a 3D model before nothing, for the interface:
//     cutout content/world zur.png zur_1000                  armed and proud
//     cutout content/world zur.png zur_1000 Stand            in another pose, without a weapon
//     cutout content/world zur.png zur_1000 Stand weapon_1002
// It stands alone until the game draws models itself.
#include "Renderer.h"

using namespace look;

namespace {

constexpr glm::ivec2 Size{900, 1180};

struct Order
{
    std::filesystem::path world;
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
    Order order{.world = words[0], .model = words[2]};
    bool const isUsual = words.size() == 3;
    auto const usual = WeaponOf(order.model);
    order.pose = !isUsual ? words[3] : usual.empty() ? "" : "Proud";
    order.weapon = isUsual || (words.size() > 4 && words[4] == "armed") ? usual : words.size() > 4 ? words[4] : "";
    return order;
}

struct Shot
{
    std::vector<Unit> units;
    Camera camera;
};

/// Weapons lie across the picture; machines look to the lower left.
glm::mat4 PlaceOf(Order const& order)
{
    if (order.IsWeapon())
        return Placed({}, {0, 0, -34}) * Placed({}, {0, 98, 0}) * Placed({}, {-90, 0, 0});
    return Placed({}, {0, 205, 0});
}

Shot Arrange(Order const& order, Model const& model, Pose const& pose, Model const* weapon)
{
    auto const place = PlaceOf(order);
    Shot shot{.units = {{&model, place, pose, {}}}};
    if (weapon)
        shot.units.push_back({weapon, place * PlaceNodes(model, pose)[model.Find("WeaponAttach_R")], {}, {}});

    auto const width = model.reach * (order.IsPart() ? 1.5f : order.IsWeapon() ? 0.66f : 1.2f);
    auto const reach = std::max(model.height * 0.62f, width) * (weapon ? 1.12f : 1);
    glm::vec3 middle{weapon ? -model.height * 0.17f : 0, order.IsPart() ? 0 : model.height * 0.5f, 0};
    if (order.IsWeapon())
        middle = place * glm::vec4(0, 0, model.reach * 0.36f, 1);
    shot.camera = {.eye = middle + glm::vec3(0, reach * 0.5f, -reach * 5.4f), .target = middle, .angle = 22, .shadowReach = reach * 2};
    return shot;
}

Bitmap Take(Shot const& shot, Stage stage, StagePictures const& pictures, float shade)
{
    Renderer renderer(Size, {.samples = 4, .hasFinish = false, .hasSky = false, .hasGround = false});
    stage.fogColor = glm::vec3(shade);
    renderer.SetStage(stage, pictures);
    renderer.Draw(shot.units, {}, shot.camera);
    return renderer.Read();
}

/// What a picture before black and one before white have in common is the model.
Bitmap CutOut(Bitmap black, Bitmap const& white)
{
    for (size_t i = 0; i < black.pixels.size(); i += 4)
    {
        int const alpha = std::clamp(255 - (white.pixels[i + 1] - black.pixels[i + 1]), 0, 255);
        for (size_t color = i; color < i + 3; ++color)
            black.pixels[color] = uint8_t(alpha ? std::min(255, black.pixels[color] * 255 / alpha) : 0);
        black.pixels[i + 3] = uint8_t(alpha);
    }
    return black;
}

void CarryOut(Order const& order, std::filesystem::path const& file)
{
    auto const models = order.world / "models";
    auto const model = LoadModel(models, order.model);
    auto const pose = order.pose.empty() ? Pose{} : Motions(order.world / "motions").At(order.pose, 0, order.model);
    auto const weapon = order.weapon.empty() ? std::nullopt : std::optional(LoadModel(models, order.weapon));
    auto const shot = Arrange(order, model, pose, weapon ? &*weapon : nullptr);

    auto stage = LoadStage(order.world / "stages/studio.tree");
    stage.fogDensity = 0;
    auto const pictures = PaintStage(stage);
    SavePng(file, CutOut(Take(shot, stage, pictures, 0), Take(shot, stage, pictures, 1)));
}

}

int main(int count, char** arguments)
try
{
    std::vector<std::string> const words(arguments + 1, arguments + count);
    if (words.size() < 3)
        throw std::invalid_argument("cutout WORLD FILE MODEL [POSE [WEAPON]]");
    StartGl();
    CarryOut(ReadOrder(words), words[1]);
    return 0;
}
catch (std::exception const& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
