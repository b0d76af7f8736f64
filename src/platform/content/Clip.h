// What changes on the objects below one of them, when, and what is called on the way.
#pragma once

#include "platform/SceneObject.h"
#include "platform/content/AnimatedProperty.h"
#include "platform/content/Ease.h"

namespace platform {

class LineReader;
class ModelInstance;
class PoseClip;

struct Keyframe
{
    float time = 0;
    glm::vec4 value{0};
    Ease ease = Ease::Linear;      ///< of the way to this value
};

/// One property of one object over time.
struct Track
{
    std::string path;              ///< from the animated object; "." is itself
    AnimatedProperty const* property = nullptr;
    std::vector<Keyframe> keys;    ///< by their times; never empty

    glm::vec4 At(float time) const;
};

/// Calls who subscribed to its name.
struct AnimationEvent
{
    float time = 0;
    std::string name;
    std::string text;              ///< what it says: a text, a number or the path of an asset

    float Number() const;          ///< 0 if it says none
};

struct Clip
{
    float length = 0;
    bool loop = false;
    float stride = 0;                     ///< of a machine that walks: how far the ground moves below it in this time
    std::vector<Track> tracks;
    std::vector<AnimationEvent> events;   ///< by their times

    /// Takes "at 0.5 Name argument" or "panel/title.alpha 0: 0, 0.3: 1 OutQuad". False if the line begins otherwise.
    bool Read(LineReader& line);
    /// Takes all that it doesn't say itself, in its own time.
    void TakeFrom(Clip const& other);
    /// Once all is read: a length that was not given is that of what happens.
    void Finish();

    using Send = std::function<bool(AnimationEvent const&)>;
    /// Calls `send` for what happens from one time up to another, once each however often a loop comes round.
    /// Ends early when `send` returns false.
    void SendEvents(double from, double to, bool loops, Send const& send) const;
};

/// A clip at work on what is below an object. The clip must live longer.
class ClipPlayer
{
public:
    ClipPlayer() = default;
    ClipPlayer(Clip const& clip, SceneObject& root, std::string_view name);

    void Show(float time) const;

private:
    std::vector<std::pair<Track const*, Ref<SceneObject>>> targets;
    std::shared_ptr<PoseClip const> pose;        ///< what moves the nodes of a model
    Ref<ModelInstance> model;
};

}
