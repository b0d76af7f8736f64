// Tells the receipts of the phone's store from forged ones, by a signature that only the store can make.
#pragma once

#include "api/StoreReceipt.h"

using EVP_PKEY = struct evp_pkey_st;

namespace server {

using namespace ziz;

/// May be used from any thread.
class StoreSeal
{
public:
    /// Receipts are checked with the `storePublicKey` of the key settings. Where there is none, this server stands in for the
    /// store, with a key of its own in this folder.
    explicit StoreSeal(std::filesystem::path const& folder);

    /// None if the text is no receipt of the store.
    std::optional<AndroidPurchase> Read(std::string_view receipt) const;

    /// A receipt of the stand-in, which asks for no money.
    std::string Sell(std::string_view sku) const;

private:
    std::shared_ptr<EVP_PKEY> key;
    bool isStandIn = false;
};

}
