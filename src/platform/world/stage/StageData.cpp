#include "platform/world/stage/StageData.h"

#include "platform/content/LineReader.h"
#include "platform/world/Model.h"

#include <random>

namespace platform {

using glm::vec2;
using glm::vec3;

namespace {

struct PropText
{
    std::string model;
    vec3 at{0}, turn{0}, scale{1};
    std::optional<Color> pool;       ///< the light that it throws on the ground
    float spread = 20;

    FIELDS(PropText, model, at, turn, scale, pool, spread)
};

/// Several of them, in a ring or in a row.
struct ScatterText
{
    std::vector<std::string> models;
    int count = 1;
    uint32_t seed = 1;
    vec2 ring{100, 280}, size{1}, around{0, 360};
    bool square = false, mirror = false;
    std::optional<vec3> from, to;
    float turn = 0;
    std::optional<Color> pool;
    float spread = 20;

    FIELDS(ScatterText, models, count, seed, ring, size, around, square, mirror, from, to, turn, pool, spread)
};

void AddProp(StageData& stage, PropText const& prop)
{
    stage.props.push_back({prop.model, PlaceAt(prop.at, prop.turn, prop.scale)});
    if (prop.pool)
        stage.pools.push_back({{prop.at.x, prop.at.z}, prop.spread * prop.scale.x, vec3(*prop.pool)});
}

void AddScattered(StageData& stage, ScatterText const& text)
{
    if (text.models.empty())
        return;
    std::mt19937 random(text.seed);
    auto const pick = [&](vec2 range) { return glm::mix(range.x, range.y, std::uniform_real_distribution<float>()(random)); };
    for (int i = 0; i < text.count; ++i)
    {
        auto const angle = glm::radians(pick(text.around)), far = pick(text.ring);
        auto place = vec3(std::sin(angle), 0, std::cos(angle)) * far;
        auto turn = pick({0, 360});
        if (text.square)
        {
            place = glm::round(place / 40.f) * 40.f;
            turn = std::round(turn / 90) * 90;
        }
        if (text.from)
        {
            place = glm::mix(*text.from, text.to.value_or(*text.from), text.count > 1 ? float(i) / float(text.count - 1) : 0);
            turn = text.turn;
        }
        for (float const side : {1.f, -1.f})
        {
            if (side < 0 && !text.mirror)
                continue;
            auto const& model = text.models[random() % text.models.size()];
            AddProp(stage, {model, place * vec3(side, 1, 1), {0, turn * side, 0}, vec3(pick(text.size)), text.pool, text.spread});
        }
    }
}

template <class T>
void ReadInto(LineReader& line, T& record)
{
    line.AllMembers(T::Fields(), &record);
}

void ReadLine(LineReader& line, StageData& stage)
{
    auto const name = line.Word("Light, Fog, Sky, Ground, Scatter or Prop");
    if (name == "Light:")
        return ReadInto(line, stage.light);
    if (name == "Fog:")
        return ReadInto(line, stage.fog);
    if (name == "Sky:")
        return ReadInto(line, stage.sky);
    if (name == "Ground:")
        return ReadInto(line, stage.ground);
    if (name == "Prop:")
    {
        PropText prop;
        ReadInto(line, prop);
        return AddProp(stage, prop);
    }
    if (name != "Scatter:")
        line.Fail("Light, Fog, Sky, Ground, Scatter or Prop");
    ScatterText scattered;
    ReadInto(line, scattered);
    AddScattered(stage, scattered);
}

}

std::shared_ptr<StageData const> StageData::Load(std::filesystem::path const& path)
{
    auto stage = std::make_shared<StageData>();
    stage->name = path.stem().string();
    if (auto file = ContentFile::Open(path, "the battle stands on plain ground"))
        for (auto const& each : file->Lines())
            file->Guard(each.number, [&] {
                LineReader line(*file, each);
                ReadLine(line, *stage);
            });
    stage->light.from = glm::normalize(stage->light.from);
    return stage;
}

}
