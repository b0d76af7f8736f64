#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/GachaDirectionSceneArgument.h"
#include "scenes/gacha/DrawFilm.h"

namespace ziz {

/// The film after a draw, which leads to its result, or around a pilot won in a battle, after which the player is back where he was.
class GachaDirectionScene : public SceneBase<GachaDirectionSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;
    Task<> Leave() override;

private:
    bool IsAfterBattle() const { return Argument().transitionType == 1; }
    Task<> Show();
    void GoOn();
    void OnDestroy() override { TellEnd(); }
    /// Somebody may wait for it, so it is told however the film ends.
    void TellEnd();

    Ref<DrawFilm> film;
    Task<> showing;
};

}
