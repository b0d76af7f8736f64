// Remembers what was answered, so that a request that comes again isn't carried out twice.
#pragma once

#include "server/Database.h"

namespace server {

class Replies
{
public:
    explicit Replies(Database& database);

    /// `owner` is who asked: nobody else gets the answer.
    void Add(std::string_view requestId, std::string_view owner, std::string_view content);
    std::optional<std::string> Find(std::string_view requestId, std::string_view owner);

private:
    Database& database;
};

}
