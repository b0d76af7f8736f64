#include "app/scene/UntilCalm.h"

#include "app/scene/SceneManager.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

Task<> UntilCalm()
{
    Ref<RuntimeData> const game = RuntimeData::Instance();
    bool const wasPlaying = bool(game);
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
    if (wasPlaying && !game)
        throw Cancelled();
}

}
