// The forms that every request and reply has, whatever it is about.
#pragma once

#include "server/Operation.h"

namespace server {

struct Request
{
    std::string path;
    std::string id;     ///< the same when a request comes again
    std::string token;
    bool isEnciphered = false;
    std::string body;
    std::optional<QueryValues> values = {};  ///< of a GET
};

struct Reply
{
    int status = 200;
    std::string body;
};

/// May be used from any thread. Each request is carried out whole or not at all.
class Protocol
{
public:
    explicit Protocol(Game& game);

    Reply Answer(Request const& request);

    /// An answer that no operation gives: a refusal, maintenance, an expired token.
    Reply Tell(std::string_view code, std::string_view message, std::string_view content = "{}") const;

    /// Makes every player refresh his token.
    void ExpireTokens();

private:
    Reply CarryOut(Request const& request);
    std::optional<Session> FindSession(Request const& request, Operation const& operation) const;

    Game& game;
    std::map<std::string_view, Operation> operations;
};

}
