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
        auto const begun = Begin(flags);
        auto reply = co_await Post<Response>(std::move(path), std::move(request), flags);
        co_return Merge(begun, std::move(reply), flags);
    }

    template <class Response>
    Task<Reply<Response>> Send(std::string path, unsigned flags = Usual)
    {
        auto const begun = Begin(flags);
        auto reply = co_await Post<Response>(std::move(path), flags);
        co_return Merge(begun, std::move(reply), flags);
    }

private:
    /// Whose records a request is about, and how often they had been changed when it was sent.
    struct Moment
    {
        Ref<UserData> user;
        int changes = 0;
    };

    Moment Begin(unsigned flags)
    {
        changes += (flags & BringsChanges) != 0;
        return {UserData::Instance(), changes};
    }

    /// A reply record that says `static constexpr bool isOfOthers = true` brings units of other players, which are the caller's.
    template <class Response>
    Reply<Response> Merge(Moment const& begun, Reply<Response> reply, unsigned flags) const
    {
        if (begun.user != UserData::Instance())
            return {Result::Refused(ResultCode::Cancel, "the player has logged in anew meanwhile"), nullptr};
        if ((flags & InBackground) && begun.changes != changes)
            return {Result::Refused(ResultCode::Cancel, "the player has changed something meanwhile"), nullptr};
        if constexpr (!requires { Response::isOfOthers; })
            if (reply && begun.user)
                MergeReply(*begun.user, *reply.content, flags & BringsChanges ? Lists::Changed : Lists::Whole);
        return reply;
    }

    int changes = 0;  ///< how many requests have been sent that change something
};

}
