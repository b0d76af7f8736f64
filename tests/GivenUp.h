// For operations that end without an answer.
#pragma once

#include "GameFixture.h"

namespace ziz {

/// Whether a task ends without an answer, since the player is taken elsewhere.
template <class T>
bool IsGivenUp(Task<T> task)
{
    GameFixture::RunUntil([&] { return task.IsDone(); });
    bool isGivenUp = false;
    [](Task<T> task, bool& isGivenUp) -> Task<> {
        try
        {
            co_await task;
        }
        catch (Cancelled const&)
        {
            isGivenUp = true;
        }
    }(std::move(task), isGivenUp).Forget();
    return isGivenUp;
}

}
