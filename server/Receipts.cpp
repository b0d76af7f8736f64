#include "server/Receipts.h"

namespace server {

namespace {

struct Row
{
    int64_t player = 0;
    FIELDS(Row, player)
};

}

Receipts::Receipts(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS receipts (orderId TEXT PRIMARY KEY, player INTEGER)");
}

Receipts::State Receipts::Redeem(std::string_view orderId, int64_t player)
{
    if (auto const known = database.Find<Row>("SELECT player FROM receipts WHERE orderId = ?", orderId))
        return known->player == player ? State::Redeemed : State::Rejected;
    Database::KeepForSure();  // the store won't tell of it again
    database.Run("INSERT INTO receipts VALUES (?, ?)", orderId, player);
    return State::New;
}

}
