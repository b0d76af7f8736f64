// The phone's store. On other devices this one stands in for it: it asks for no money, and keeps its purchases in a file.
#pragma once

#include "api/StoreReceipt.h"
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

    /// A store that doesn't answer in time gives an error. What the player has bought then stays pending, and can't be
    /// bought again before.
    Task<Answer> PurchaseProduct(std::string sku);

    /// False if the store knows no such purchase, or can't be reached.
    bool ConsumeProduct(std::string_view sku);

    struct Pending
    {
        std::string sku;
        std::string receipt;
    };
    /// What was paid for and never confirmed.
    std::vector<Pending> PendingPurchases() const;

    /// For tests and developers: what becomes of purchases.
    enum class Behaviour { Sells, Cancels, Declines, Hangs };
    Behaviour behaviour = Behaviour::Sells;
    double patience = 300;  ///< seconds

private:
    struct Book
    {
        std::vector<AndroidPurchase> pending;
        int64_t orders = 0;
        FIELDS(Book, pending, orders)
    };

    AndroidPurchase const& Sell(std::string_view sku);
    void Save() const;

    std::string const file;
    Book book;
};

}
