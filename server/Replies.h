// Remembers what was answered, so that a request that comes again isn't carried out twice.
#pragma once

#include "server/Database.h"

namespace server {

/// Only who sends the same request again can read the answer: it is enciphered with what he sent.
class Replies
{
public:
    explicit Replies(Database& database);

    /// `request` is who asks, where, and for what. Without an id nothing is remembered.
    void Add(std::string_view requestId, std::string_view request, std::string_view content);
    std::optional<std::string> Find(std::string_view requestId, std::string_view request);

private:
    Database& database;
};

}
