// The light, air and ground of a battle, and what stands around it.
#pragma once

#include "platform/SceneObject.h"
#include "platform/world/render/WorldPicture.h"

namespace platform {

/// Its ground can be walked on and, as layer "ground", be found by rays, unless the object has a field of its own.
class Stage : public Component
{
public:
    std::shared_ptr<StageData const> stage;

    /// Of the one that came last; plain light without any.
    static std::shared_ptr<StageData const> Current();

private:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(Stage, stage)
};

/// What stands around, as it is drawn.
std::vector<Figure> const& PropsOf(std::shared_ptr<StageData const> const& stage);

}
