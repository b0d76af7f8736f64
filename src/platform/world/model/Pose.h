// How a model's nodes are turned and moved at a moment, and the limbs that follow them.
#pragma once

#include "platform/content/Clip.h"
#include "platform/world/Model.h"

namespace platform {

/// What a state can say of a node. See docs/content.md.
struct NodePose
{
    enum Channel : uint8_t { Shift, Rotation, Aim, Hold, Count };

    std::array<glm::vec3, Count> values{};
    uint8_t given = 0;           ///< a bit for each channel

    bool Has(Channel channel) const { return given >> channel & 1; }
    glm::vec3 const& operator[](Channel channel) const { return values[channel]; }
    void Add(Channel channel, glm::vec3 const& value)
    {
        values[channel] += value;
        given |= uint8_t(1 << channel);
    }
};

/// For each node of a model; empty for a model as it is built.
using Pose = std::vector<NodePose>;

/// Where each node stands in the model.
std::vector<glm::mat4> PlaceNodes(Model const& model, Pose const& pose);

/// From one pose to another.
Pose Mix(Pose const& one, Pose const& other, float share);

/// A state's movements for the nodes of one model.
class PoseClip
{
public:
    PoseClip(Clip const& clip, Model const& model);

    /// Whether this track belongs to a node of the model.
    static bool Takes(Track const& track, Model const& model);
    bool IsEmpty() const { return tracks.empty(); }
    Pose At(float time) const;

private:
    struct Key
    {
        float time;
        glm::vec3 value;
        glm::vec3 slope{0};
    };
    struct NodeTrack
    {
        int node;
        NodePose::Channel channel;
        std::vector<Key> keys;
        bool walks = false;              ///< stands on ground that moves away below

        glm::vec3 At(float time) const;
    };

    static void FindSlopes(std::vector<Key>& keys, Clip const& clip);

    size_t nodes;
    float length, stride;
    std::vector<NodeTrack> tracks;
};

}
