// The pilots whom a draw brings more often, as the encyclopedia tells of them, with their chances.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/GachaPickupCharacterSceneArgument.h"
#include "data/runtime/GachaData.h"
#include "scenes/profile/PilotProfileScene.h"
#include "ui/kit/Label.h"
#include "ui/kit/PageTurner.h"

namespace ziz {

class PickupView : public Component
{
public:
    void Open(data::rt::Gacha const& gacha);

private:
    void Show(data::user::GachaProbability const& chance);

    Ref<PilotProfile> profile;
    Ref<SceneObject> page;
    Ref<Label> rate;
    Ref<PageTurner> pilots;

    FIELDS(PickupView, page, rate, pilots)
};

class GachaPickupCharacterScene : public SceneBase<GachaPickupCharacterSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
