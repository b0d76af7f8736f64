// The phone's store. On other devices a game server that was started for developers stands in for it, which asks for no money.
// What it has sold is kept in a file.
#pragma once

#include "platform/Fields.h"
#include "platform/Task.h"
#include "utility/Singleton.h"

namespace ziz {

/// A purchase is pending, and paid for, until it is confirmed. `Sku` of the master rows names the products.
class PhoneStore : public Extensions::Singleton<PhoneStore>
{
public:
    enum class Outcome { Success, Cancel, Error };
    struct Answer
    {
        Outcome outcome = Outcome::Success;
        std::string receipt;
        std::string error;  ///< the store's name for it
    };

    PhoneStore();

    /// Nothing is sold before. False if the store can't be reached.
    Task<bool> InitializeStart();

    /// A store that doesn't answer in time gives an error. What the player has bought then stays pending, and can't be
    /// bought again before.
    Task<Answer> PurchaseProduct(std::string sku);

    /// False if the store knows no such purchase, or can't be reached.
    bool ConsumeProduct(std::string_view sku);
    /// The game server rejects the receipt, and always will: the player has his money back, and can buy again.
    bool Refund(std::string_view sku) { return ConsumeProduct(sku); }

    struct Pending
    {
        std::string sku;
        std::string receipt;
        FIELDS(Pending, sku, receipt)
    };
    /// What was paid for and never confirmed.
    std::vector<Pending> const& PendingPurchases() const { return book.pending; }

    /// For tests and developers: what becomes of purchases.
    enum class Behaviour { Sells, Cancels, Declines, Hangs, Closed };
    Behaviour behaviour = Behaviour::Sells;
    double patience = 300;  ///< seconds

private:
    struct Book
    {
        std::vector<Pending> pending;
        FIELDS(Book, pending)
    };

    Task<bool> Sell(std::string sku);
    void Save() const;

    std::string const file;
    Book book;
};

}
