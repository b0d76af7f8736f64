#include "platform/world/model/Pose.h"

#include <glm/ext/matrix_transform.hpp>

namespace platform {

using glm::mat3;
using glm::mat4;
using glm::vec3;

namespace {

constexpr std::pair<std::string_view, NodePose::Channel> channels[] = {
    {"shift", NodePose::Shift}, {"rotation", NodePose::Rotation}, {"aim", NodePose::Aim}, {"hold", NodePose::Hold}};

/// Pitch, then to the side, as one points; the roll comes first.
mat3 Facing(vec3 degrees)
{
    auto const angles = glm::radians(degrees);
    return glm::mat3_cast(glm::angleAxis(angles.y, vec3(0, 1, 0)) * glm::angleAxis(angles.x, vec3(1, 0, 0)) * glm::angleAxis(angles.z, vec3(0, 0, 1)));
}

/// Keeps where it is and where it looks to, but stands upright.
mat4 Upright(mat4 const& place)
{
    auto const right = glm::normalize(vec3(place[0].x, 0, place[0].z)), up = vec3(0, 1, 0);
    return {glm::vec4(right, 0), glm::vec4(up, 0), glm::vec4(glm::cross(right, up), 0), place[3]};
}

/// Nodes while they take their places.
class Body
{
public:
    Body(Model const& model, Pose const& pose) : model(model), nodes(model.nodes), pose(pose), places(model.nodes.size()) {}

    std::vector<mat4> Place()
    {
        bool const isOnLegs = Any([&](size_t i) { return IsFoot(i) && pose[i].Has(NodePose::Shift); });
        Hang(isOnLegs);
        auto const high = isOnLegs ? TooHigh() : AboveGround();
        for (auto& place : std::span(places).subspan(1))
            place[3].y -= high;

        for (size_t i = 0; i < nodes.size(); ++i)
            if (IsEnd(i) && pose[i].Has(NodePose::Shift))
                Reach(i, IsFoot(i) ? Standing(i) : InReach(i));
        for (size_t i = 0; i < nodes.size(); ++i)
            if (pose[i].Has(NodePose::Aim) || (isOnLegs && IsFoot(i)))
                Face(i, pose[i][IsFoot(i) ? NodePose::Rotation : NodePose::Aim]);
        Hold();
        return std::move(places);
    }

private:
    template <class Test>
    bool Any(Test test) const
    {
        for (size_t i = 0; i < nodes.size(); ++i)
            if (test(i))
                return true;
        return false;
    }

    bool IsFoot(size_t node) const { return nodes[node].kind == ModelNode::Foot; }
    bool IsEnd(size_t node) const { return nodes[node].kind != ModelNode::Other; }

    /// Each node below the one that it hangs on, as the pose turns it.
    void Hang(bool isOnLegs)
    {
        for (size_t i = 0; i < nodes.size(); ++i)
        {
            auto const& node = nodes[i];
            auto place = node.parent < 0 ? mat4(1) : places[size_t(node.parent)];
            place[3] = place * glm::vec4(node.position, 1);
            if (node.degrees != vec3(0))
                place = place * glm::mat4_cast(glm::quat(glm::radians(node.degrees)));
            if (IsFoot(i) && !isOnLegs)
                place = Upright(place);
            if (!IsEnd(i) && pose[i].Has(NodePose::Shift))
                place[3] = place * glm::vec4(pose[i][NodePose::Shift], 1);
            if (pose[i].Has(NodePose::Rotation))
                place = place * glm::mat4_cast(glm::quat(glm::radians(pose[i][NodePose::Rotation])));
            places[i] = place;
        }
    }

    /// On the ground, a turned foot rolls over its toes or its heel, which stay where they are.
    vec3 Standing(size_t foot) const
    {
        auto const pitch = pose[foot][NodePose::Rotation].x;
        auto const shift = pose[foot][NodePose::Shift];
        auto const pivot = vec3(0, -nodes[foot].built.y, pitch > 0 ? nodes[foot].toes : nodes[foot].heel);
        return places[0] * glm::vec4(nodes[foot].built + shift + (pivot - Facing({pitch, 0, 0}) * pivot) * std::clamp(1 - shift.y, 0.f, 1.f), 1);
    }

    /// The hands of broad machines move further to the side, to meet in the middle too.
    vec3 InReach(size_t hand)
    {
        auto const shoulder = mat3(places[Above(hand, 3)]);
        auto const broad = std::abs(nodes[hand].built.x) / 2.85f;
        auto const target = vec3(places[hand][3]) + shoulder * (pose[hand][NodePose::Shift] * vec3(broad, 1, 1));
        Turn(Above(hand, 2), shoulder * Facing({-90, 0, 0}) * glm::transpose(shoulder));    // from half way between up and down, no elbow flips
        return target;
    }

    size_t Above(size_t node, int steps) const
    {
        while (steps-- > 0 && nodes[node].parent >= 0)
            node = size_t(nodes[node].parent);
        return node;
    }

    float Length(size_t node) const { return glm::length(nodes[node].position); }

    /// How far the lower foot hangs above the ground, if there are feet.
    float AboveGround() const
    {
        float gap = HUGE_VALF;
        for (size_t i = 0; i < nodes.size(); ++i)
            if (IsFoot(i))
                gap = std::min(gap, places[i][3].y - nodes[i].built.y);
        auto const hip = model.Find("Hip");
        return gap == HUGE_VALF ? 0 : gap - (hip < 0 ? 0 : pose[size_t(hip)][NodePose::Shift].y);
    }

    /// How far the body must come down until every foot reaches its place.
    float TooHigh() const
    {
        float high = 0;
        for (size_t i = 0; i < nodes.size(); ++i)
        {
            if (!IsFoot(i))
                continue;
            auto const way = vec3(places[Above(i, 2)][3]) - Standing(i);
            auto const leg = (Length(i) + Length(Above(i, 1))) * 0.998f;
            high = std::max(high, way.y - std::sqrt(std::max(0.f, leg * leg - way.x * way.x - way.z * way.z)));
        }
        return high;
    }

    /// Turns a node with all that hangs on it.
    void Turn(size_t node, mat3 const& turn)
    {
        auto const joint = vec3(places[node][3]);
        for (size_t i = node; i < places.size() && (i == node || nodes[i].parent >= int(node)); ++i)
        {
            auto const at = joint + turn * (vec3(places[i][3]) - joint);
            places[i] = mat4(turn * mat3(places[i]));
            places[i][3] = glm::vec4(at, 1);
        }
    }

    /// Turns it as seen from the whole machine, whatever it hangs on.
    void Face(size_t node, vec3 degrees) { Turn(node, mat3(places[0]) * Facing(degrees) * glm::transpose(mat3(places[node]))); }

    void Point(size_t node, vec3 from, vec3 to)
    {
        auto const joint = vec3(places[node][3]);
        Turn(node, glm::mat3_cast(glm::quat(glm::normalize(from - joint), glm::normalize(to - joint))));
    }

    /// Bends the limb above a node, to the side to which it is bent already, until the node lies at the target.
    void Reach(size_t end, vec3 target)
    {
        auto const lower = Above(end, 1), upper = Above(end, 2);
        Point(upper, places[end][3], target);
        auto const start = vec3(places[upper][3]), middle = vec3(places[lower][3]);
        auto const first = Length(lower), second = Length(end);
        auto const far = std::clamp(glm::distance(start, target), std::abs(first - second) + 0.01f, first + second - 0.001f);
        auto const way = glm::normalize(target - start);
        auto const along = (first * first - second * second + far * far) / (2 * far);
        auto const out = middle - start - way * glm::dot(middle - start, way);
        Point(upper, middle, start + way * along + glm::normalize(out) * std::sqrt(std::max(0.f, first * first - along * along)));
        Point(lower, places[end][3], start + way * far);
    }

    /// The left hand on the right one's weapon: how firmly, how high and how far ahead of the right one. It lets go of what it can't reach.
    void Hold()
    {
        auto const left = model.Find("Hand_L"), right = model.Find("WeaponAttach_R");
        if (left < 0 || right < 0)
            return;
        auto const hand = size_t(left);
        auto const hold = pose[hand][NodePose::Hold];
        if (hold.x == 0)
            return;
        auto const grip = vec3(places[size_t(right)] * glm::vec4(0, hold.y, hold.z, 1)), way = grip - vec3(places[Above(hand, 2)][3]);
        auto const palm = 0.5f, arm = Length(hand) + Length(Above(hand, 1)) + palm;
        auto const firm = hold.x * std::clamp(1 + arm - glm::length(way), 0.f, 1.f);
        Reach(hand, glm::mix(vec3(places[hand][3]), grip - glm::normalize(way) * palm, firm));
    }

    Model const& model;
    std::vector<ModelNode> const& nodes;
    Pose const& pose;
    std::vector<mat4> places;
};

/// None if no pose has a property of this name.
std::optional<NodePose::Channel> ChannelOf(Track const& track)
{
    for (auto const& [name, channel] : channels)
        if (track.property->name == name)
            return channel;
    return std::nullopt;
}

}

std::vector<mat4> PlaceNodes(Model const& model, Pose const& pose)
{
    if (!pose.empty() && pose.size() == model.nodes.size())
        return Body(model, pose).Place();
    std::vector<mat4> places;
    for (auto const& node : model.nodes)
        places.push_back((node.parent < 0 ? mat4(1) : places[size_t(node.parent)]) * PlaceAt(node.position, node.degrees));
    return places;
}

Pose Mix(Pose const& one, Pose const& other, float share)
{
    if (one.size() != other.size())
        return share < 0.5f ? one : other;
    auto mixed = other;
    for (size_t i = 0; i < one.size(); ++i)
    {
        for (size_t channel = 0; channel < NodePose::Count; ++channel)
            mixed[i].values[channel] = glm::mix(one[i].values[channel], other[i].values[channel], share);
        mixed[i].given |= one[i].given;
    }
    return mixed;
}

bool PoseClip::Takes(Track const& track, Model const& model)
{
    return ChannelOf(track) && model.Find(track.path) >= 0;
}

PoseClip::PoseClip(Clip const& clip, Model const& model) : nodes(model.nodes.size()), length(clip.length), stride(clip.stride)
{
    for (auto const& track : clip.tracks)
    {
        if (!Takes(track, model))
            continue;
        auto& own = tracks.emplace_back(NodeTrack{model.Find(track.path), *ChannelOf(track), {}});
        for (auto const& key : track.keys)
            own.keys.push_back({key.time, vec3(key.value)});
        FindSlopes(own.keys, clip);
        bool const isFootprint = model.nodes[size_t(own.node)].kind == ModelNode::Foot && own.channel == NodePose::Shift;
        own.walks = isFootprint && stride > 0;
    }
}

/// Movement flows through what lies between two others, and rests where it turns back. What goes round comes from its
/// last key and goes on to its first; all else comes from rest and goes to rest.
void PoseClip::FindSlopes(std::vector<Key>& keys, Clip const& clip)
{
    auto const count = keys.size();
    bool const isRound = clip.loop && count > 2 && keys.front().time == 0 && keys.back().time == clip.length;
    auto const pace = [&](size_t from, size_t to) { return (keys[to].value - keys[from].value) / std::max(keys[to].time - keys[from].time, 1e-4f); };
    for (size_t i = 0; i < count; ++i)
    {
        bool const isEnd = i == 0 || i + 1 == count;
        if (isEnd && !isRound)
            continue;
        auto const in = isEnd ? pace(count - 2, count - 1) : pace(i - 1, i), out = isEnd ? pace(0, 1) : pace(i, i + 1);
        keys[i].slope = glm::mix(vec3(0), 2.f * in * out / (in + out), glm::greaterThan(in * out, vec3(0)));
    }
}

vec3 PoseClip::NodeTrack::At(float time) const
{
    auto const next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return next->value;
    if (next == keys.end())
        return keys.back().value;
    auto const &from = next[-1], &to = *next;
    auto const span = to.time - from.time, part = (time - from.time) / span;
    auto const flow = span * part * (1 - part) * ((1 - part) * from.slope - part * to.slope);
    return glm::mix(from.value, to.value, part * part * (3 - 2 * part)) + flow;
}

Pose PoseClip::At(float time) const
{
    Pose pose(nodes);
    for (auto const& track : tracks)
    {
        auto value = track.At(time);
        if (track.walks)
            value.z -= stride * time / length;
        pose[size_t(track.node)].Add(track.channel, value);
    }
    return pose;
}

}
