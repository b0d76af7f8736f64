/*
 * Computes a stage's pictures pixel by pixel from value noise: a square ground, a small grain that
 * repeats, and a sky that wraps around the horizon. Each pixel depends on nothing but its place
 * and the stage's data, so rows can be painted on several threads in any order. A ground pixel
 * takes its colour from the painter for its kind, then gets field marks, the fade into the
 * distance, water and lamp light, in that order. Noise periods close the seams of grain and sky.
 */
#include "platform/world/stage/StagePainter.h"

#include "platform/Workers.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace platform {

using glm::mix;
using glm::smoothstep;
using glm::vec2;
using glm::vec3;
using glm::vec4;

namespace {

constexpr float Turn = 6.2831853f;

/// The ground's colours without their alpha.
struct Soil
{
    explicit Soil(StageGround const& ground)
        : low(ground.low), high(ground.high), rock(ground.rock), road(ground.road), stone(ground.stone), paint(ground.paint), dust(ground.dust),
          scorch(ground.scorch), marks(ground.marks), far(ground.far), water(ground.water),
          way(ground.way), tile(ground.tile), shore(ground.shore), puddles(ground.puddles)
    {
    }

    vec3 low, high, rock, road, stone, paint, dust, scorch, marks, far, water;
    float way, tile, shore, puddles;
};

// Gives a lattice point the same value from 0 to 1 on each call. The arithmetic is unsigned so
// that overflow wraps and negative coordinates work.
float Hash(int x, int y)
{
    uint32_t value = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u;
    value = (value ^ value >> 13) * 1274126177u;
    return float((value ^ value >> 16) & 0xffff) / 65535.f;
}

/// From 0 to 1. With a period it repeats.
float Noise(vec2 at, int period = 1 << 20)
{
    auto const cell = glm::floor(at);
    auto const part = at - cell, soft = part * part * (3.f - 2.f * part);
    int const x = int(cell.x), y = int(cell.y);
    // The second modulo brings negative cells into the period: with a period of 4, cell -1 becomes
    // (-1 + 4) % 4 = 3.
    auto const corner = [&](int dx, int dy) { return Hash(((x + dx) % period + period) % period, ((y + dy) % period + period) % period); };
    return mix(mix(corner(0, 0), corner(1, 0), soft.x), mix(corner(0, 1), corner(1, 1), soft.x), soft.y);
}

// Adds octaves of noise, each twice as fine and half as strong. The period doubles with the
// coordinates, so the sum still repeats over the caller's period. Needs at least one octave.
float Clouds(vec2 at, int octaves, int period = 1 << 20)
{
    float sum = 0, share = 0.5f;
    for (int i = 0; i < octaves; ++i, share /= 2, at *= 2.f, period *= 2)
        sum += share * Noise(at, period);
    // Divides by the sum of the weights to return to 0 to 1. Three octaves weigh 0.5 + 0.25 +
    // 0.125 = 0.875; share is then 0.0625, and 1 - 0.125 is the same.
    return sum / (1 - share * 2);
}

// Is 1 up to width away from the line, on either side, and 0 from width + soft on.
float Near(float value, float line, float width, float soft)
{
    return 1 - smoothstep(width, width + soft, std::abs(value - line));
}

/// The border of the field and the marks around its middle.
float FieldMarks(vec2 at)
{
    auto const far = glm::length(at), angle = std::atan2(at.x, at.y) / Turn + 0.5f;
    auto const dash = std::abs(std::fmod(angle * 90, 1.f) - 0.5f) < 0.3f ? 1.f : 0.f;
    auto const tick = std::abs(std::fmod(angle * 360, 1.f) - 0.5f) < 0.06f ? 1.f : 0.f;
    return std::max(Near(far, 300, 0.8f, 0.6f) * dash, Near(far, 305, 2.5f, 0.5f) * tick);
}

/// Sand, or snow.
vec3 Dunes(Soil const& soil, vec2 at)
{
    auto const wide = Clouds(at / 150.f, 3), bent = Clouds(at / 60.f + 7.f, 3);
    auto color = mix(soil.low, soil.high, smoothstep(0.3f, 0.7f, wide));

    vec2 const dune{at.x / 90 + bent, at.y / 46};
    // Compares the noise with itself a little further on, so its sign tells rising sand from
    // falling. Below, smoothstep with its edges in falling order gives a ramp that sinks as the
    // value grows.
    auto const slope = Clouds(dune + vec2(0.12f, 0.16f), 3) - Clouds(dune, 3);
    color *= 1 + 0.2f * smoothstep(-0.02f, 0.05f, slope) - 0.1f * smoothstep(0.02f, -0.08f, slope);
    color = mix(color, soil.rock, 0.4f * smoothstep(-0.052f, -0.058f, slope));

    auto const rock = Clouds(at / 24.f + 57.f, 4);
    auto const plate = smoothstep(0.7f, 0.71f, rock);
    color = mix(color, soil.rock * (0.95f + 0.2f * Noise(at / 4.f)), plate * 0.7f);

    auto const crater = at - vec2(38, 46);
    // The noise adds 0 to 12 to the distance, so the patch ends raggedly, between 18 and 30 from
    // its middle.
    auto const scorch = smoothstep(30.f, 8.f, glm::length(crater) + 12 * Clouds(at / 9.f, 3));
    color = mix(color, soil.scorch, scorch * 0.75f);
    return color;
}

/// Slabs, with streets between them if they have a width.
vec3 City(Soil const& soil, vec2 at)
{
    float const block = 120, road = soil.way;
    // Streets are centred on multiples of 120, and cell is the offset from the nearest crossing.
    // At x = 130 it is 10, inside a street with a half width of 17. A width of 0 makes no point a
    // road.
    auto const cell = at - glm::round(at / block) * block;
    auto const across = glm::abs(cell);
    auto const worn = Clouds(at / 34.f, 5), patch = Noise(at / 11.f);
    bool const isRoad = std::min(across.x, across.y) < road;
    auto color = isRoad ? soil.road : soil.stone;

    if (isRoad)
    {
        bool const isCrossing = std::max(across.x, across.y) < road + 10;
        auto const along = across.x < across.y ? cell.y : cell.x, side = std::min(across.x, across.y);
        auto const dash = std::fmod(std::abs(along), 12.f) < 6 ? 1.f : 0.f;
        auto const stripe = std::fmod(side + 100, 4.f) < 2 ? 1.f : 0.f;
        float paint = isCrossing ? 0 : std::max(Near(side, 0, 0.35f, 0.3f) * dash, Near(side, road - 2, 0.3f, 0.3f));
        // Crosswalk stripes lie 2 to 10 beyond the edge of the crossing street: for a half width
        // of 17, from 19 to 27.
        if (std::max(across.x, across.y) > road + 2 && isCrossing)
            paint = stripe;
        color = mix(color, soil.paint, paint * smoothstep(0.62f, 0.42f, worn) * 0.8f);
    }
    else
    {
        auto const tile = glm::abs(glm::fract(at / soil.tile) - 0.5f);
        color *= 1 - 0.22f * smoothstep(0.475f, 0.49f, std::max(tile.x, tile.y));
        color *= 0.94f + 0.12f * Hash(int(std::floor(at.x / soil.tile)), int(std::floor(at.y / soil.tile)));
        // Without the last factor, a city without streets would get dark lines along the multiples
        // of 120.
        color *= 1 - 0.35f * Near(std::min(across.x, across.y), road, 0.5f, 0.4f) * (road > 0 ? 1 : 0);
    }
    color *= 0.82f + 0.36f * worn + 0.05f * patch;
    auto const crack = std::abs(Clouds(at / 15.f + 90.f, 4) - 0.5f);
    color *= 1 - 0.3f * smoothstep(0.006f, 0.001f, crack) * smoothstep(0.5f, 0.56f, worn);
    auto const dust = smoothstep(0.54f, 0.66f, Clouds(at / 55.f + 13.f, 5));
    return mix(color, soil.dust, dust * 0.5f);
}

/// Plates of steel with painted ways.
vec3 Hangar(Soil const& soil, vec2 at)
{
    auto const tile = glm::abs(glm::fract(at / 12.f) - 0.5f);
    auto color = mix(soil.low, soil.high, Clouds(at / 12.f, 4));
    color *= 1 - 0.3f * smoothstep(0.485f, 0.492f, std::max(tile.x, tile.y));
    auto const lane = std::abs(std::abs(at.x) - 16);
    color = mix(color, soil.paint, Near(lane, 0, 0.35f, 0.1f) * 0.85f);
    auto const stripes = smoothstep(0.48f, 0.52f, std::abs(glm::fract((at.x + at.y) / 2.4f) - 0.5f) * 2);
    return mix(color, mix(soil.road, soil.paint, stripes), Near(glm::length(at), 11.2f, 0.9f, 0.1f) * 0.9f);
}

/// Trodden earth in shallow steps, and the rails of the carts.
vec3 Terraces(Soil const& soil, vec2 at)
{
    // A level is flat for nine tenths and climbs in the last: height 5.95 has step 0.95 and level
    // 5 + 0.5 = 5.5.
    auto const height = Clouds(at / 130.f + 3.f, 3) * 14, step = glm::fract(height), level = height - step + smoothstep(0.9f, 1.f, step);
    auto color = mix(soil.low, soil.high, 0.4f + 0.3f * std::sin(level * 2.4f) + 0.3f * Clouds(at / 30.f, 4));
    color = mix(color, soil.stone, smoothstep(0.8f, 0.86f, step) * smoothstep(1.f, 0.94f, step) * 0.8f);
    color *= 1 - 0.32f * smoothstep(0.f, 0.04f, step) * smoothstep(0.2f, 0.05f, step);

    auto const across = std::abs(at.x - 62 - 26 * std::sin(at.y / 95)), along = glm::fract(at.y / 3.4f);
    color = mix(color, soil.rock, Near(across, 0, 4, 0.4f) * (along < 0.45f ? 0.85f : 0.25f));
    return mix(color, soil.paint, Near(across, 2.6f, 0.35f, 0.25f) * 0.9f);
}

/// Scales with warm seams between them.
vec3 Nest(Soil const& soil, vec2 at)
{
    auto const bent = at / 21.f + 1.4f * vec2(Clouds(at / 40.f, 3), Clouds(at / 40.f + 19.f, 3));
    auto const cell = glm::floor(bent);
    float first = 9, second = 9, own = 0;
    for (int i = 0; i < 9; ++i)
    {
        auto const next = cell + vec2(i % 3 - 1, i / 3 - 1);
        auto const x = int(next.x), y = int(next.y);
        auto const far = glm::distance(bent, next + 0.15f + 0.7f * vec2(Hash(x, y), Hash(y + 71, x)));
        // Must run before first changes, as a new nearest point makes the old one second. From
        // first 0.4, second 0.7 and far 0.3 come 0.3 and 0.4.
        second = std::min(second, std::max(first, far));
        if (far < first)
            own = Hash(x + 9, y);
        first = std::min(first, far);
    }
    // On the border of two scales both points are equally far, so this is 0 there and grows
    // inwards.
    auto const seam = second - first;
    auto color = mix(soil.low, soil.high, 0.25f * own + 0.75f * smoothstep(0.1f, 0.8f, seam + 0.35f * Clouds(at / 9.f, 3)));
    return mix(color, soil.paint, smoothstep(0.085f, 0.03f, seam) * smoothstep(0.4f, 0.6f, Clouds(at / 70.f + 5.f, 3)));
}

/// Its alpha says how little it mirrors the sky.
vec4 AddWater(Soil const& soil, vec2 at, vec3 color)
{
    if (soil.puddles + soil.shore == 0)
        return {color, 1};
    // Puddles lie where the noise exceeds 1 - puddles: for 0.45, above 0.55.
    auto const depth = Clouds(at / 30.f + 31.f, 4) - 1 + soil.puddles, wet = smoothstep(0.f, 0.012f, depth);
    color = mix(color, soil.water, wet * 0.5f) * (1 + 0.3f * wet * smoothstep(0.03f, 0.01f, depth));
    // Has to return before the sea is worked out: with a shore of 0, beyond is never negative and
    // the sea would cover the land.
    if (soil.shore == 0)
        return {color, 1 - 0.5f * wet};

    auto const beyond = std::max(std::abs(at.x), std::abs(at.y)) - soil.shore;
    color = mix(color, soil.paint, Near(beyond, -2.5f, 1.6f, 0.4f) * 0.6f);
    auto const sea = smoothstep(0.f, 0.6f, beyond);
    auto const wave = smoothstep(0.3f, 0.6f, std::sin(at.y / 2.4f + 10 * Clouds(at / 30.f, 3))) * smoothstep(0.4f, 0.6f, Clouds(at / vec2(50, 12), 3));
    // The alpha of open sea runs from 0.9 where it is calm to 0.3 on a full wave.
    return {mix(color, soil.water * smoothstep(0.f, 5.f, beyond + 1.5f), sea), 1 - mix(0.5f * wet, 0.1f + 0.6f * wave, sea)};
}

void Set(Bitmap& picture, int x, int y, vec3 color, float alpha = 1)
{
    // Clamping comes first because a float too large or negative has no defined value as uint8_t.
    // Adding 0.5 rounds to the nearest.
    auto const bytes = glm::clamp(vec4(color, alpha), 0.f, 1.f) * 255.f + 0.5f;
    for (int i = 0; i < 4; ++i)
        picture.At(x, y)[i] = uint8_t(bytes[i]);
}

/// Rows are shared among all cores.
template <class Paint>
Bitmap PaintRows(glm::ivec2 size, Paint paint)
{
    Bitmap picture(size);
    {
        // hardware_concurrency may answer 0, which becomes one thread. The inner scope ends the
        // painters before picture is returned, since their jobs refer to picture and paint.
        Workers painters(std::clamp(std::thread::hardware_concurrency(), 1u, 8u));
        for (int y = 0; y < size.y; ++y)
            painters.Add([&, y] { paint(picture, y); });
    }
    return picture;
}

Bitmap PaintGround(StageData const& stage, int size)
{
    static std::map<std::string, vec3 (*)(Soil const&, vec2)> const painters{
        {"Dunes", Dunes}, {"City", City}, {"Hangar", Hangar}, {"Terraces", Terraces}, {"Nest", Nest}};
    // A kind that has no painter, such as the default "Plain", gets the low colour everywhere.
    auto const painter = painters.find(stage.ground.kind);
    auto const soil = Soil(stage.ground);
    auto const reach = stage.ground.reach;
    return PaintRows({size, size}, [&](Bitmap& picture, int y) {
        auto const row = ((float(y) + 0.5f) / float(size) - 0.5f) * reach;
        std::vector<StagePool> pools;
        // Picks the pools that reach this row, to spare each pixel the others. A pool gives no
        // light from its size on, so none is lost.
        std::ranges::copy_if(stage.pools, std::back_inserter(pools), [&](auto const& pool) { return std::abs(pool.at.y - row) < pool.size; });
        for (int x = 0; x < size; ++x)
        {
            vec2 const at{((float(x) + 0.5f) / float(size) - 0.5f) * reach, row};
            auto color = painter == painters.end() ? soil.low : painter->second(soil, at);
            if (soil.marks.x > 0)
                color = mix(color, soil.marks, FieldMarks(at) * 0.75f);
            // With a reach of 900 the fade starts 378 from the middle and is complete at 445.5,
            // just before the edge at 450.
            color = mix(color, soil.far, smoothstep(0.42f, 0.495f, std::max(std::abs(at.x), std::abs(at.y)) / reach));

            auto const wet = AddWater(soil, at, color);
            // Drops the alpha, which wet keeps for Set. Lamps come after the water so that they
            // light it too.
            color = wet;
            for (auto const& pool : pools)
                color += pool.color * (0.2f + color) * std::pow(smoothstep(pool.size, 0.f, glm::distance(pool.at, at)), 1.5f);
            Set(picture, x, y, color, wet.w);
        }
    });
}

// The tile joins its own copies without a seam: each smooth noise is scaled by just its period,
// and the ripples make whole numbers of turns, 9 and 2, across it.
Bitmap PaintGrain(StageGround const& ground)
{
    return PaintRows({256, 256}, [&](Bitmap& picture, int y) {
        for (int x = 0; x < 256; ++x)
        {
            auto const at = vec2(x, y) / 256.f;
            auto value = 0.6f * Clouds(at * 16.f, 4, 16) + 0.4f * Noise(at * 128.f, 128);
            auto const wave = Turn * (at.y * 9 + at.x * 2 + 1.1f * Clouds(at * 4.f, 3, 4));
            value += ground.ripples * (smoothstep(-0.9f, 0.9f, std::sin(wave)) - 0.5f);
            auto const spark = smoothstep(0.996f, 1.f, Hash(x, y)) * ground.glitter;
            Set(picture, x, y, vec3(0.5f + (value - 0.5f) * ground.grain + spark));
        }
    });
}

/// Curtains of light that hang in folds.
vec3 NorthernLights(vec3 low, vec3 high, float around, float up)
{
    vec3 sum{0};
    for (int i = 0; i < 3; ++i)
    {
        // Height above the curtain's ragged lower edge. Light sets in within 0.02 of that edge and
        // dies away exponentially upwards.
        auto const above = up - 0.14f - 0.1f * i - 0.22f * Clouds({around * 11, i * 7.f}, 3, 11);
        auto const rays = 0.3f + 0.7f * Noise({(around + above * 0.04f) * 220, i * 5.f}, 220);
        auto const share = smoothstep(0.3f, 0.5f, Clouds({around * 6, i * 3 + 0.5f}, 2, 6));
        sum += mix(low, high, smoothstep(0.f, 0.14f, above)) * smoothstep(0.f, 0.02f, above) * std::exp(-6 * std::max(0.f, above)) * rays * share;
    }
    return sum;
}

vec3 SkyColor(StageData const& stage, float around, float up)
{
    auto const& sky = stage.sky;
    // Squaring gives the horizon more rows: half way up the picture is only 22.5 degrees high.
    auto const round = around * Turn, height = up * up * Turn / 4;
    vec3 const way{std::sin(round) * std::cos(height), std::sin(height), std::cos(round) * std::cos(height)};
    vec3 const low(sky.low.value_or(stage.fog.color)), middle(sky.middle), top(sky.top);
    auto color = mix(mix(low, middle, smoothstep(0.f, 0.42f, up)), top, smoothstep(0.3f, 0.9f, up));

    auto const nearSun = std::max(0.f, glm::dot(way, stage.light.from));
    color = mix(color, vec3(stage.fog.glow), std::pow(nearSun, 4.f) * (1 - up));
    // The cells match the pixels of the 2048 by 512 picture that PaintStage asks for, so a star is
    // one pixel. Change both together.
    color += sky.stars * smoothstep(0.9975f, 1.f, Hash(int(around * 2048), int(up * 512))) * smoothstep(0.1f, 0.4f, up);
    if (sky.aurora != sky.auroraTop)
        color += NorthernLights(vec3(sky.aurora), vec3(sky.auroraTop), around + 0.25f, up);
    // With a light.from of length 1, the disc begins about 4 degrees from the sun's middle and is
    // full at about 3.
    color += vec3(sky.sun) * (std::pow(nearSun, 30.f) * 0.25f + smoothstep(0.9975f, 0.9985f, nearSun));

    // The factor 12 equals the noise period and the sine makes three whole waves, so the clouds
    // meet where around wraps.
    vec2 const at{around * 12, up * 9 + 0.25f * std::sin(round * 3)};
    auto const puff = Clouds(at, 6, 12), lit = Clouds(at + vec2(0.05f, 0.16f), 5, 12);
    // A cover of 0.5 lets clouds begin at a puff of 0.5, full at 0.535. The other ramps clear
    // horizon and zenith.
    auto const edge = smoothstep(1 - sky.cover, 1 - sky.cover + 0.035f, puff) * smoothstep(0.12f, 0.3f, up) * smoothstep(1.f, 0.7f, up);
    return mix(color, mix(vec3(sky.cloud), vec3(sky.cloudShade), smoothstep(-0.03f, 0.03f, lit - puff + 0.01f)), edge * 0.75f);
}

Bitmap PaintSky(StageData const& stage, glm::ivec2 size)
{
    return PaintRows(size, [&](Bitmap& picture, int y) {
        for (int x = 0; x < size.x; ++x)
            Set(picture, x, y, SkyColor(stage, (float(x) + 0.5f) / float(size.x), (float(y) + 0.5f) / float(size.y)));
    });
}

}

StagePictures PaintStage(StageData const& stage)
{
    return {PaintGround(stage, 2048), PaintGrain(stage.ground), PaintSky(stage, {2048, 512})};
}

}
