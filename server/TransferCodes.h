// Codes with which a player takes his account to another device.
#pragma once

#include "server/Database.h"

namespace server {

class TransferCodes
{
public:
    explicit TransferCodes(Database& database);

    /// A new code of twelve characters; an earlier one ends.
    std::string Issue(int64_t player);

    /// Refuses a code that is wrong or too old, and every code after too many wrong ones.
    void Check(int64_t player, std::string_view code);
    void Remove(int64_t player);

private:
    Database& database;
};

}
