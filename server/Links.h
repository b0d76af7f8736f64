// Which accounts of other services belong to which players.
#pragma once

#include "api/LinkRecords.h"
#include "server/Database.h"

namespace server {

using ziz::SnsKind;

class Links
{
public:
    explicit Links(Database& database);

    /// What a sign-in has to repeat soon.
    std::string NewNonce();
    bool HasNonce(std::string_view nonce);
    void DropNonce(std::string_view nonce);

    std::optional<int64_t> Find(SnsKind service, std::string_view user);
    void Store(SnsKind service, std::string_view user, int64_t player);
    void Remove(SnsKind service, int64_t player);
    void Forget(int64_t player);

private:
    Database& database;
};

}
