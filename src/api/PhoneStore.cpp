#include "api/PhoneStore.h"

#include "framework/KeyFileManager.h"
#include "platform/DateTime.h"
#include "platform/Json.h"
#include "platform/Wait.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Hash.h"
#include "utility/PathUtility.h"

namespace ziz {

namespace {

constexpr std::string_view packageName = "qevarro";

std::string ReceiptOf(AndroidPurchase const& purchase)
{
    return MakeReceipt(purchase, KeyFileManager::Get(KeyType::Api).value());
}

}

PhoneStore::PhoneStore() : file(PathUtility::Combine(EnginePathUtility::GetPrivateDataPath(), "Store/purchases.json"))
{
    if (auto const stored = ReadFileIfExists(file))
        book = FromJson<Book>(AsText(*stored));
}

void PhoneStore::Save() const
{
    ReplaceFile(file, ToJson(book), FileAccess::Private);
}

AndroidPurchase const& PhoneStore::Sell(std::string_view sku)
{
    auto const now = std::chrono::duration_cast<std::chrono::milliseconds>(DateTime::Now().ToUnix());
    auto const token = ToHex(RandomBytes(16));
    book.pending.push_back({.orderId = fmt::format("{}-{}", token, ++book.orders), .packageName = std::string(packageName),
                            .productId = std::string(sku), .purchaseTime = now.count(), .purchaseToken = token});
    Save();
    return book.pending.back();
}

Task<PhoneStore::Answer> PhoneStore::PurchaseProduct(std::string sku)
{
    if (std::ranges::find(book.pending, sku, &AndroidPurchase::productId) != book.pending.end())
        co_return {Outcome::Error, {}, "ExistingPurchasePending"};
    switch (behaviour)
    {
    case Behaviour::Cancels: co_return {Outcome::Cancel};
    case Behaviour::Declines: co_return {Outcome::Error, {}, "PaymentDeclined"};
    case Behaviour::Hangs:
        Sell(sku);
        co_await RealSeconds(patience);
        co_return {Outcome::Error, {}, "Unknown"};
    case Behaviour::Sells: break;
    }
    co_return {Outcome::Success, ReceiptOf(Sell(sku))};
}

bool PhoneStore::ConsumeProduct(std::string_view sku)
{
    auto const found = std::ranges::find(book.pending, sku, &AndroidPurchase::productId);
    if (behaviour == Behaviour::Hangs || found == book.pending.end())
        return false;
    book.pending.erase(found);
    Save();
    return true;
}

std::vector<PhoneStore::Pending> PhoneStore::PendingPurchases() const
{
    std::vector<Pending> pending;
    for (auto const& purchase : book.pending)
        pending.push_back({purchase.productId, ReceiptOf(purchase)});
    return pending;
}

}
