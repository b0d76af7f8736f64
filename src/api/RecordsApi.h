// Operations whose replies bring records of the player.
#pragma once

#include "api/ApiClient.h"
#include "api/MergeReply.h"

namespace ziz {

class RecordsApi : public virtual ApiClient
{
protected:
    /// Like Post, but the records are in their place when it returns. A reply that comes after a new login is dropped.
    /// With the flag `BringsChanges` its lists hold only what has changed.
    template <class Response, HasFields Request>
    Task<Reply<Response>> Send(std::string path, Request request, unsigned flags = Usual)
    {
        Ref<UserData> const user = UserData::Instance();
        auto reply = co_await Post<Response>(std::move(path), std::move(request), flags);
        co_return Merge(user, std::move(reply), flags);
    }

    template <class Response>
    Task<Reply<Response>> Send(std::string path, unsigned flags = Usual)
    {
        Ref<UserData> const user = UserData::Instance();
        auto reply = co_await Post<Response>(std::move(path), flags);
        co_return Merge(user, std::move(reply), flags);
    }

private:
    /// A reply record that says `static constexpr bool isOfOthers = true` brings units of other players, which are the caller's.
    template <class Response>
    static Reply<Response> Merge(Ref<UserData> const& user, Reply<Response> reply, unsigned flags)
    {
        if (user != UserData::Instance())
            return {Result::Refused(ResultCode::Abandoned, "the player has logged in anew meanwhile"), nullptr};
        if constexpr (!requires { Response::isOfOthers; })
            if (reply && user)
                MergeReply(*user, *reply.content, flags & BringsChanges ? Lists::Changed : Lists::Whole);
        return reply;
    }
};

}
