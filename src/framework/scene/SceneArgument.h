// What a screen is opened with.
#pragma once

/// Its values are in `utility/Scenes.h`: only who names a screen is compiled anew when there is another one.
namespace Extensions { enum class Scenes; }

namespace Modules::Scene {

class ISceneArgument
{
public:
    virtual ~ISceneArgument() = default;

    /// The scene that this opens.
    virtual std::optional<Scenes> Identifier() const = 0;
    /// Scenes to load in advance once this one is open.
    virtual std::vector<Scenes> PreLoadScenes() const { return {}; }
    /// Whether the scene stays loaded after it was left.
    virtual bool Cache() const { return false; }
};

using Argument = std::shared_ptr<ISceneArgument>;

}
