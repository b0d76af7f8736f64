#include "api/ApiManager.h"

#include "utility/Singleton.h"

namespace ziz {

namespace {

template <auto operation>
Task<Result> Ask(ApiManager& api)
{
    return (api.*operation)();
}

/// Which records the operations of a family are about, beside the player's status and items.
struct Subject
{
    std::string_view path;
    Task<Result> (*ask)(ApiManager& api);
};

constexpr Subject subjects[] = {
    {"character/", Ask<&SyncApi::CharacterInfo>},
    {"event/quest/", Ask<&SyncApi::EventInfo>},
    {"event/shop/", Ask<&ModeApi::EventShopInfo>},
    {"exchange/", Ask<&GachaApi::GachaInfo>},
    {"expedition/", Ask<&SyncApi::ExpeditionInfo>},
    {"friend/", Ask<&SyncApi::FriendInfo>},
    {"gacha/", Ask<&GachaApi::GachaInfo>},
    {"hive/", Ask<&SyncApi::QuestInfo>},
    {"mail/", Ask<&SyncApi::MailInfo>},
    {"mission/", Ask<&SyncApi::MissionInfo>},
    {"organize/", Ask<&SyncApi::OrganizeInfo>},
    {"quest/", Ask<&SyncApi::QuestInfo>},
    {"recycle/", Ask<&SyncApi::WeaponInfo>},
    {"shop/challenge/", Ask<&SyncApi::QuestInfo>},
    {"shop/dia/", Ask<&SyncApi::ShopBillingInfo>},
    {"shop/money/", Ask<&SyncApi::ShopMoneyInfo>},
    {"shop/pack/", Ask<&SyncApi::ShopPackInfo>},
    {"shop/point/", Ask<&SyncApi::ShopPointInfo>},
    {"shop/utility/", Ask<&SyncApi::ShopUtilityInfo>},
    {"weapon/", Ask<&SyncApi::WeaponInfo>},
    {"zur/", Ask<&SyncApi::ZurInfo>},
};

}

ApiManager& ApiManager::CreateInstance(std::unique_ptr<ApiWindows> windows)
{
    DeleteInstance();
    auto made = Make<ApiManager>(std::move(windows));
    instance = made;
    current = made.Get();
    OwnSingleton(made);
    return *instance;
}

void ApiManager::DeleteInstance()
{
    if (instance)
        DropSingleton(instance.Get());
}

Task<> ApiManager::TellRefusal(std::string path, std::string code)
{
    auto const subject = std::ranges::find_if(subjects, [&](Subject const& one) { return path.starts_with(one.path); });
    if (subject != std::end(subjects))
        co_await subject->ask(*this);
    co_await ItemInfo();
    co_await UserInfo();
    co_await Windows().TellRefusal(std::move(code));
}

}
