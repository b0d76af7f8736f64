// Which purchases of the phone's store the players have had goods for.
#pragma once

#include "server/Database.h"

namespace server {

class Receipts
{
public:
    explicit Receipts(Database& database);

    enum class State { New, Redeemed, Rejected };

    /// Remembers a new order. One of this player that is known has been given out; one of another player is not accepted.
    State Redeem(std::string_view orderId, int64_t player);

private:
    Database& database;
};

}
