#include "api/PhoneStore.h"

#include "data/system/SystemModel.h"
#include "platform/Http.h"
#include "platform/Json.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/PathUtility.h"

namespace ziz {

static PhoneStore::Answer Failure(std::string reason, PhoneStore::Outcome outcome = PhoneStore::Outcome::Error)
{
    LogError("OnPurchaseFailed : {}", reason);
    return {outcome, {}, std::move(reason)};
}

PhoneStore::PhoneStore() : file(PathUtility::Combine(EnginePathUtility::AccountsPath(), "Store/purchases.json"))
{
    if (auto const stored = ReadFileIfExists(file))
        book = FromJson<Book>(AsText(*stored));
}

/// What is paid for is delivered in any case; only who ends the program before that needs the file.
void PhoneStore::Save() const
{
    try
    {
        ReplaceFile(file, ToJson(book), FileAccess::Private);
    }
    catch (std::exception const& error)
    {
        LogError("The store can't write its purchases down: {}", error.what());
    }
}

Task<bool> PhoneStore::InitializeStart()
{
    Log("InitializeStartAsync");
    bool const isOpen = behaviour != Behaviour::Closed;
    if (isOpen)
        Log("OnInitialized");
    else
        LogError("OnInitializeFailed : PurchasingUnavailable");
    co_return isOpen;
}

/// False if there is no store.
Task<bool> PhoneStore::Sell(std::string sku)
{
    HttpRequest const request{.url = fmt::format("{}?sku={}", SystemModel::Instance().urls.store, sku), .method = "POST"};
    auto const reply = co_await SendHttp(request);
    if (!reply.IsSuccess())
        co_return false;
    book.pending.push_back({std::move(sku), reply.body});
    Save();
    co_return true;
}

Task<PhoneStore::Answer> PhoneStore::PurchaseProduct(std::string sku)
{
    Log("PurchaseProduct : {}", sku);
    if (std::ranges::find(book.pending, sku, &Pending::sku) != book.pending.end())
        co_return Failure("ExistingPurchasePending");
    if (behaviour == Behaviour::Cancels)
        co_return Failure("UserCancelled", Outcome::Cancel);
    if (behaviour == Behaviour::Declines)
        co_return Failure("PaymentDeclined");
    bool const isSold = co_await Sell(sku);
    if (!isSold)
        co_return Failure("PurchasingUnavailable");
    if (behaviour == Behaviour::Sells)
    {
        Log("ProcessPurchase");
        co_return Answer{Outcome::Success, book.pending.back().receipt};
    }
    co_await RealSeconds(patience);
    co_return Failure("Unknown");
}

bool PhoneStore::ConsumeProduct(std::string_view sku)
{
    Log("ConsumeProduct : {}", sku);
    auto const found = std::ranges::find(book.pending, sku, &Pending::sku);
    if (behaviour == Behaviour::Hangs || found == book.pending.end())
        return false;
    book.pending.erase(found);
    Save();
    return true;
}

}
