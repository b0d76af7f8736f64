#include "scenes/gacha/GachaDirectionScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/GachaResultSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "platform/content/Template.h"

namespace ziz {

static std::vector<Drawn> WonPilot(int64_t characterId)
{
    data::user::UserGachaResultItem won;
    won.characterId = int(characterId);
    won.isNew = true;
    return {Drawn(won)};
}

Task<> GachaDirectionScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    if (film)
        film->Object().Destroy();
    film = LoadTemplate<DrawFilm>("gacha/Film", Object());
    film->Prepare(IsAfterBattle() ? WonPilot(Argument().characterMasterId.value_or(0)) : AllDrawn(Argument().draw.result), IsAfterBattle());
    co_return;
}

void GachaDirectionScene::Enter(bool)
{
    if (showing.IsDone())
        showing = Show().EndWith(Token());
}

/// Whatever goes wrong in the film, the player comes to its result.
Task<> GachaDirectionScene::Show()
{
    try
    {
        co_await film->Play();
    }
    catch (Cancelled const&)
    {
        throw;
    }
    catch (...)
    {
        LogException(std::current_exception(), "the film of a draw");
    }
    GoOn();
}

void GachaDirectionScene::GoOn()
{
    if (IsAfterBattle())
        return SceneManager::ClosePage(Object(), Scenes::BattleResult_ActionPartResult_Item);
    GachaResultSceneArgument next;
    next.draw = Argument().draw;
    SceneManager::Open(std::move(next));
}

Task<> GachaDirectionScene::Leave()
{
    SoundUtility::StopCV();
    TellEnd();
    co_return;
}

void GachaDirectionScene::TellEnd()
{
    auto const argument = std::dynamic_pointer_cast<GachaDirectionSceneArgument>(GetArgument());
    auto const tell = argument ? std::exchange(argument->onLeaveCallback, nullptr) : nullptr;
    if (tell)
        tell();
}

}
