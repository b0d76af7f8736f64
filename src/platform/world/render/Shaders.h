// All shaders of the world in 3D. Colours are worked on as they are shown: no conversions.
#pragma once

#include <string>

namespace platform::shaders {

/// What a frame has in common; the same as FrameValues.
inline std::string const Head = R"(#version 300 es
precision highp float;
precision highp int;
precision mediump sampler2DShadow;
layout(std140) uniform Frame
{
    mat4 camera, shadowCamera;
    vec3 eye, sun, sunColor, shadeColor, bounceColor, rimColor, fogColor, fogGlow, shadowTint;
    vec4 fog;           // density, greatest share, height at which it thins out, outline in pixels
    vec2 pixel;         // one of them, of the whole picture
    float reach;        // of the ground's picture
    float time;         // seconds, also while the game stands still
};
)";

inline std::string const Fog = R"(
vec4 Haze(vec3 place)
{
    vec3 way = place - eye;
    float far = length(way);
    float thick = far * fog.x, glow = max(dot(way, sun) / far, 0.0);
    thick *= thick;
    return vec4(mix(fogColor, fogGlow, glow * glow * glow), thick / (1.0 + thick) * fog.y * clamp(1.0 - place.y / fog.z, 0.0, 1.0));
}
)";

inline std::string const Shadow = R"(
in vec3 inShadow;
uniform sampler2DShadow shadowMap;
float Lit() { return texture(shadowMap, inShadow); }
)";

inline std::string const Nodes = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 node;
layout(location = 4) in vec4 first;     // its matrices begin here, the rest is how much an echo covers; the colour of what glows
layout(location = 5) in vec4 flash;     // covers its own colours as far as alpha says
uniform highp sampler2D nodes;
mat3x4 NodeRows()
{
    int start = (int(first.x) + int(node.x)) * 3;
    ivec2 at = ivec2(start % 768, start / 768);
    return mat3x4(texelFetch(nodes, at, 0), texelFetch(nodes, at + ivec2(1, 0), 0), texelFetch(nodes, at + ivec2(2, 0), 0));
}
)";

inline std::string const UnitVertex = Head + Fog + Nodes + R"(
layout(location = 6) in vec4 stains;    // cover spots, and more of them the higher alpha is
out vec4 shaded, tint;      // in the shade; what sun adds to, both behind the haze
out vec4 angles;            // to the sun, the eye and between them, and how open it is
out vec3 inShadow;
void main()
{
    mat3x4 rows = NodeRows();
    float shine = max(color.a, fract(first.x));
    vec3 place = vec4(position, 1) * rows, up = normalize(vec4(normal.xyz, 0) * rows), view = normalize(eye - place);
    vec3 ambient = mix(bounceColor, shadeColor, up.y * 0.5 + 0.5) * (0.3 + 0.7 * normal.w);
    angles = vec4(dot(up, sun), dot(up, view), dot(up, normalize(sun + view)), normal.w);
    float late = float(node.y) / 255.0;
    vec3 own = mix(mix(color.rgb, stains.rgb, smoothstep(late, late + 0.15, stains.a)), flash.rgb, flash.a);
    vec3 glow = mix(first.yzw, vec3(1), 0.3 * smoothstep(0.5, 1.0, angles.y)) * 1.1;
    vec4 haze = Haze(place);
    shaded = vec4(mix(mix(own * ambient, glow, shine), haze.rgb, haze.a), shine * (1.0 - haze.a));
    tint = vec4(own, 1) * (1.0 - shine) * (1.0 - haze.a);
    inShadow = (shadowCamera * vec4(place + up * 0.25, 1)).xyz;
    gl_Position = camera * vec4(place, 1);
}
)";

inline std::string const UnitFragment = Head + Shadow + R"(
in vec4 shaded, tint, angles;
out vec4 result;
void main()
{
    float lit = smoothstep(0.0, 0.1, angles.x) * Lit();
    float bright = lit * (0.76 + 0.24 * smoothstep(0.5, 0.6, angles.x));
    float edge = smoothstep(0.55, 0.85, 1.0 - abs(angles.y)) * (0.35 + 0.65 * lit) * angles.w;
    float glint = smoothstep(0.93, 0.97, angles.z) * lit;
    vec3 rim = rimColor * edge;
    result = vec4(shaded.rgb + tint.rgb * (sunColor * bright + rim * 0.5) + tint.a * (rim * 0.15 + sunColor * glint * 0.16), max(shaded.a, 0.004));
}
)";

inline std::string const Outline = R"(
out vec3 ink;
void main()
{
    mat3x4 rows = NodeRows();
    vec3 place = vec4(position, 1) * rows;
    gl_Position = camera * vec4(place, 1);
    vec2 outward = (camera * vec4(vec4(normal.xyz, 0) * rows, 0)).xy / pixel;
    // A line thinner than a pixel would break into dots: it gets paler instead.
    float width = mix(fog.w * clamp(90.0 / gl_Position.w, 0.35, 1.0), 2.5, edge.a);
    gl_Position.xy += normalize(outward + 1e-5) * pixel * max(width, 1.0) * gl_Position.w;
    vec4 haze = Haze(place);
    ink = mix(mix(color.rgb * (1.0 - 0.78 * min(width, 1.0)) * (1.0 - color.a), edge.rgb, edge.a), haze.rgb, haze.a);
}
)";

inline std::string const OutlineVertex = Head + Fog + Nodes + "const vec4 edge = vec4(0);" + Outline;
/// For pictures in which somebody's outline has a colour of its own, and is broader.
inline std::string const EdgeVertex = Head + Fog + Nodes + "layout(location = 7) in vec4 edge;" + Outline;

inline std::string const OutlineFragment = Head + R"(
in vec3 ink;
out vec4 result;
void main() { result = vec4(ink, 0.004); }
)";

inline std::string const SilhouetteVertex = Head + Nodes + R"(
uniform float wider;        // than the body, in pixels
void main()
{
    mat3x4 rows = NodeRows();
    vec3 place = vec4(position, 1) * rows;
    vec2 outward = (camera * vec4(vec4(normal.xyz, 0) * rows, 0)).xy / pixel;
    gl_Position = camera * vec4(place, 1);
    gl_Position.xy += normalize(outward + 1e-5) * pixel * wider * gl_Position.w;
}
)";

inline std::string const SilhouetteFragment = Head + R"(
uniform vec4 silhouette;
out vec4 result;
void main() { result = vec4(silhouette.rgb, 0.004); }
)";

inline std::string const ShadowVertex = Head + Nodes + R"(
void main() { gl_Position = shadowCamera * vec4(vec4(position, 1) * NodeRows(), 1) * 2.0 - 1.0; }
)";

inline std::string const ShadowFragment = Head + "void main() {}\n";

inline std::string const GroundVertex = Head + Fog + R"(
layout(location = 0) in vec2 position;
uniform sampler2D skyMap;
out vec3 inShadow, mirrored;
out vec2 onMap, onGrain;
out vec4 haze;
void main()
{
    vec3 place = vec3(position.x, 0, position.y);
    vec3 way = normalize(place - eye);
    mirrored = textureLod(skyMap, vec2(fract(atan(way.x, way.z) / 6.2831853), sqrt(asin(max(-way.y, 0.0)) / 1.5707963)), 4.0).rgb;
    onMap = position / reach + 0.5;
    onGrain = position / 36.0;
    inShadow = (shadowCamera * vec4(place, 1)).xyz;
    haze = Haze(place);
    gl_Position = camera * vec4(place, 1);
}
)";

inline std::string const GroundFragment = Head + Shadow + R"(
in vec2 onMap, onGrain;
in vec3 mirrored;
in vec4 haze;
uniform sampler2D map, grain;
out vec4 result;
void main()
{
    vec4 base = texture(map, onMap);
    vec3 color = mix(mirrored, base.rgb, base.a) * (0.6 + 0.8 * texture(grain, onGrain).r);
    color *= mix(shadowTint, vec3(1), Lit());
    result = vec4(mix(color, haze.rgb, haze.a), 0);
}
)";

inline std::string const SkyVertex = Head + R"(
layout(location = 0) in vec2 position;      // round and up, from 0 to 1
out vec2 on;
void main()
{
    float round = position.x * 6.2831853, up = position.y * position.y * 1.5707963 - 0.02;
    on = position;
    gl_Position = camera * vec4(eye + 900.0 * vec3(sin(round) * cos(up), sin(up), cos(round) * cos(up)), 1);
    gl_Position.z = gl_Position.w * 0.99999;
}
)";

inline std::string const SkyFragment = Head + R"(
in vec2 on;
uniform sampler2D skyMap;
out vec4 result;
void main() { result = vec4(texture(skyMap, on).rgb, 0); }
)";

inline std::string const Corner = R"(
vec2 Corner() { return vec2(gl_VertexID & 1, gl_VertexID >> 1 & 1) * 2.0 - 1.0; }
)";

inline std::string const ShadeVertex = Head + Fog + Corner + R"(
layout(location = 0) in vec3 center;
layout(location = 1) in vec3 along;
layout(location = 2) in vec3 across;
layout(location = 3) in vec4 color;
out vec2 on;
flat out vec4 tint;
void main()
{
    on = Corner();
    vec4 haze = Haze(center);
    tint = mix(color, vec4(haze.rgb * color.a, color.a), haze.a);
    gl_Position = camera * vec4(center + along * on.x + across * on.y, 1);
}
)";

inline std::string const ShadeFragment = Head + R"(
in vec2 on;
flat in vec4 tint;
out vec4 result;
void main()
{
    float depth = max(1.0 - dot(on, on), 0.0);
    result = tint * depth * depth;
}
)";

/// What differs between shapes is worked out here, so that their pixels cost little.
inline std::string const SpriteVertex = Head + Fog + Corner + R"(
layout(location = 0) in vec4 center;        // and its shape
layout(location = 1) in vec4 along;         // and how much of its middle is gone
layout(location = 2) in vec4 across;        // and how much it shines
layout(location = 3) in vec4 color;         // covers what is behind it as far as alpha says, otherwise adds light
uniform float isHalo;                       // only what shines, for the bloom
out vec2 on;
flat out int shape;
flat out vec4 tint, other;                  // two tones
flat out vec4 border;                       // where the second one begins: by depth, length, distance from a point
flat out vec3 bite, point;                  // a round hole; the point
flat out float open, aspect;
void main()
{
    shape = int(center.w);
    on = Corner();
    if (shape == 4)                         // Star: its square stands on a corner, as it does
        on = vec2(on.x + on.y, on.y - on.x) * 0.5;
    open = along.w;
    aspect = length(along.xyz) / length(across.xyz);
    vec4 haze = Haze(center.xyz);
    tint = mix(color, vec4(haze.rgb * color.a, color.a), haze.a);
    if (isHalo > 0.0)
        tint.a = across.w * color.a;
    other = vec4(mix(tint.rgb, tint.aaa, 0.75), tint.a);
    border = vec4(0, 0, 0, -9);
    bite = vec3(0, 0, -9);
    point = vec3(0);

    vec2 lit = vec2(dot(sun, normalize(along.xyz)), dot(sun, normalize(across.xyz)));
    if (shape == 1 || shape == 2)           // Puff, Fire: eaten from the side that the sun lights
        bite = vec3(normalize(lit) * 0.7, open * 1.7);
    if (shape == 1)
    {
        border = vec4(0, 0, 1, -0.85);
        point.xy = lit * 0.42;
        other.rgb = tint.rgb * 0.74;
    }
    else if (shape == 2)
    {
        border = vec4(0, 0, -1, 0.72);
        point.xy = normalize(lit) * -0.3;
        other.rgb = min(tint.rgb * 1.3 + vec3(0.1, 0.1, 0.24) * tint.a, tint.aaa);
    }
    else if (shape == 5)                    // Spark
        border = vec4(1, 0, 0, -0.45);
    else if (shape == 8)                    // Shard: one of its two faces is lit
    {
        border = vec4(0, 0, 1, -9);
        point.xy = vec2(0, lit.y > 0.0 ? 9 : -9);
        other.rgb = tint.rgb * 0.66;
    }
    else if (shape == 13)                   // Slash
    {
        border = vec4(-1, 0, 0, 0.06);
        bite = vec3(-0.48, 0, 1.0 + open * 0.48);
    }
    else if (shape == 14)                   // Fan: a line around a faint area
    {
        border = vec4(1, 0, 0, -0.03);
        other = tint * 0.25;
        open = cos(open * 3.1416);
    }
    else if (shape == 15)                   // Trail: white at the tip
        border = vec4(0, 1, 0, -0.78);
    if (!(shape == 3 || shape == 6 || shape >= 9 && shape <= 12) || open == 0.0)
        point.z = 9.0;
    else
        point.z = 1.0 - open;
    gl_Position = tint.a < isHalo * 0.01 ? vec4(0, 0, 0, 1) : camera * vec4(center.xyz + along.xyz * on.x + across.xyz * on.y, 1);
}
)";

/// Each shape is a depth: 0 at its edge, 1 in its middle.
inline std::string const SpriteFragment = Head + R"(
in vec2 on;
flat in int shape;
flat in vec4 tint, other, border;
flat in vec3 bite, point;
flat in float open, aspect;
out vec4 result;
float Edge(float depth) { return clamp(depth / fwidth(depth) + 0.5, 0.0, 1.0); }
void main()
{
    float far = length(on), depth = 1.0 - far;
    vec2 side = abs(on);
    if (shape >= 4)
    {
        if (shape == 4)         // Star
            depth = 1.0 - side.x - side.y - 2.2 * sqrt(side.x * side.y);
        else if (shape == 5)    // Spark: its head is in front
            depth = (1.0 + on.x) * sqrt(1.0 - on.x) * 0.92 - side.y;
        else if (shape == 6)    // Bar
            depth = min((1.0 - side.x) * aspect, 1.0 - side.y);
        else if (shape == 7)    // Bolt
            depth = 0.26 * (1.0 - side.x * side.x) - abs(on.y + (abs(fract(on.x * 1.7 + tint.r * 3.0) - 0.5) - 0.25) * 2.4);
        else if (shape == 8)    // Shard
            depth = min(0.5 + on.x, 0.62 - on.x * 0.5 - side.y * 0.9);
        else if (shape == 9)    // Hex
            depth = 1.0 - max(side.x + side.y * 0.577, side.y * 1.155);
        else if (shape == 11)   // Cross
            depth = min(1.0 - max(side.x, side.y), 0.34 - min(side.x, side.y));
        else if (shape == 12)   // Arrow
            depth = min(0.3 - abs(on.x - 0.6 + side.y), 1.0 - side.y);
        else if (shape == 14)   // Fan
            depth = min(depth, on.x - far * open);
        else if (shape == 15)   // Trail: lines where the blade is slower
            depth = on.x > 0.1 ? 1.0 - on.x : 0.12 - abs(fract(on.x * 2.6) - 0.5);
    }
    else if (shape == 0)        // Glow
    {
        depth = max(1.0 - (aspect > 3.0 ? on.x * on.x * on.x * on.x : on.x * on.x) - on.y * on.y, 0.0);
        result = tint * depth * depth;
        return;
    }
    float second = dot(border, vec4(depth, on.x, length(on - point.xy), 1));
    depth = min(min(depth, point.z - depth), length(on - bite.xy) - bite.z);
    if (shape == 10)            // Sight: a ring with four gaps
        depth = min(depth, min(side.x, side.y) - 0.22);
    result = mix(tint, other, Edge(second)) * Edge(depth);
}
)";

inline std::string const ScreenVertex = Head + R"(
layout(location = 0) in vec2 position;
out vec2 on;
void main()
{
    on = position * 0.5 + 0.5;
    gl_Position = vec4(position, 1, 1);
}
)";

/// Waves bend the picture; what lies outside a band is out of focus. The finish comes afterwards.
inline std::string const LensFragment = Head + R"(
in vec2 on;
uniform sampler2D map;
uniform vec4 band;          // across it, its distance from the lower left corner, half its height
uniform vec3 bend;          // blur in pixels, waves, their speed
uniform vec4 oval;          // height of its middle, roundness, narrowness, and whether blur shows red
out vec4 result;
void main()
{
    float turn = time * bend.z;
    vec2 at = on + bend.y * vec2(pixel.x / pixel.y * sin(on.y * 47.0 + turn) * sin(on.y * 13.0 - turn), 0.5 * sin(on.x * 19.0 + turn));
    float away = abs(dot(on, band.xy) - band.z);
    if (oval.y > 0.0)
    {
        vec2 side = pow(abs(on - vec2(0.5, oval.x)) * vec2(oval.z, 1), vec2(oval.y));
        away = pow(side.x + side.y, 1.0 / oval.y);
    }
    float share = smoothstep(0.0, 0.4, away - band.w), size = bend.x * share;
    result = texture(map, at);
    if (oval.w > 0.0)
    {
        result.r = max(result.r, share);
        return;
    }
    if (size < 0.5)
        return;
    for (float i = 1.0; i < 16.0; i += 1.0)
        result += texture(map, at + vec2(cos(i * 2.4), sin(i * 2.4)) * sqrt(i / 15.0) * size * pixel);
    result /= 16.0;
}
)";

/// Only what glows by itself. The least alpha tells no more than that something stands there.
inline std::string const BrightFragment = Head + R"(
in vec2 on;
uniform sampler2D map;
out vec4 result;
void main()
{
    vec4 sum = vec4(0);
    for (int i = 0; i < 16; ++i)
    {
        vec4 color = texture(map, on + (vec2(i & 3, i >> 2) * 2.0 - 3.0) * pixel);
        sum += vec4(color.rgb * max(color.a - 0.004, 0.0), 1);
    }
    result = sum / 16.0;
}
)";

inline std::string const BlurFragment = Head + R"(
in vec2 on;
uniform sampler2D map;
uniform vec2 way;
out vec4 result;
void main()
{
    result = texture(map, on) * 0.25;
    for (float i = 1.0; i < 4.0; i += 1.0)
        result += (texture(map, on + way * (i * 2.0 - 0.5)) + texture(map, on - way * (i * 2.0 - 0.5))) * (0.25 - i * 0.0625);
}
)";

/// Blurs along the edge that runs through here, if something stands here; then come glow and dark corners.
inline std::string const FinishFragment = Head + R"(
in vec2 on;
uniform sampler2D map, bloom;
out vec4 result;
float Bright(vec3 color) { return dot(color, vec3(0.3, 0.6, 0.1)); }
void main()
{
    ivec2 at = ivec2(gl_FragCoord.xy), before = max(at - 1, 0), next = min(at + 1, textureSize(map, 0) - 1);
    vec4 here = texelFetch(map, at, 0);
    vec3 left = texelFetch(map, ivec2(before.x, at.y), 0).rgb, right = texelFetch(map, ivec2(next.x, at.y), 0).rgb;
    vec3 low = texelFetch(map, ivec2(at.x, before.y), 0).rgb, high = texelFetch(map, ivec2(at.x, next.y), 0).rgb;
    float a = Bright(low), b = Bright(high), c = Bright(left), d = Bright(right);
    vec2 along = abs(vec2(b - a, c - d));
    along /= min(along.x, along.y) + (a + b + c + d) * 0.01 + 0.02;
    along = here.a > 0.0 ? min(along * 0.35, 0.5) : vec2(0);
    vec3 color = mix(mix(here.rgb, (left + right) * 0.5, along.x), (low + high) * 0.5, along.y);
    color += texture(bloom, on).rgb * (1.0 - color * 0.6) * 1.1;
    vec2 off = on - 0.5;
    result = vec4(color * (1.0 - dot(off, off) * 0.35), 1);
}
)";

}
