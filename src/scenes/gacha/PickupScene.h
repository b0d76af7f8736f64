// The pilots whom a draw brings more often, as the encyclopedia tells of them, with their chances.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/GachaPickupCharacterSceneArgument.h"
#include "data/runtime/GachaData.h"
#include "scenes/profile/PilotProfileScene.h"
#include "ui/kit/Label.h"

namespace ziz {

class PickupView : public Component
{
public:
    void Open(data::rt::Gacha const& gacha);

private:
    /// From the last the first one follows.
    void Step(int by);

    std::vector<data::user::GachaProbability> chances;
    size_t shown = 0;
    Ref<PilotProfile> profile;
    Ref<SceneObject> page;
    Ref<Label> rate;
    Ref<Button> previousButton, nextButton;

    FIELDS(PickupView, page, rate, previousButton, nextButton)
};

class GachaPickupCharacterScene : public SceneBase<GachaPickupCharacterSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
