// Codes with which a player takes his account to another device.
#pragma once

#include "server/Database.h"

namespace server {

class TransferCodes
{
public:
    explicit TransferCodes(Database& database);

    struct Issued
    {
        std::string code;     ///< twelve characters
        int64_t expires = 0;  ///< in Unix seconds
    };
    /// An earlier code ends.
    Issued Issue(int64_t player);

    /// Refuses a code that is wrong or too old. There are too many to be guessed, so nobody is locked out for wrong ones.
    void Check(int64_t player, std::string_view code);
    void Remove(int64_t player);

private:
    Database& database;
};

}
