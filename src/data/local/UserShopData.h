#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// When the player last cleared the "new" mark of each shop tab, and what the tab held then.
struct UserShopData : Record<UserShopData>
{
    static constexpr std::string_view FileName = "UserShopData";
    static constexpr size_t ShopDataMax = 9;

    std::vector<int64_t> shopDate = std::vector<int64_t>(ShopDataMax);
    std::vector<std::string> shopHash = std::vector<std::string>(ShopDataMax);

    int64_t GetShopTime(int tab) { return Slot(shopDate, tab); }
    void SetShopTime(int tab, int64_t time) { Slot(shopDate, tab) = time; }
    std::string const& GetShopHash(int tab) { return Slot(shopHash, tab); }
    void SetShopHash(int tab, std::string_view hash) { Slot(shopHash, tab) = hash; }

    FIELDS(UserShopData, shopDate, shopHash)

private:
    /// A list from an older version may be too short.
    template <class Value>
    static Value& Slot(std::vector<Value>& list, int tab)
    {
        list.resize(ShopDataMax);
        return list.at(size_t(tab));
    }
};

}
