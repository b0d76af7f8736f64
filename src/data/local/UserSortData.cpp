#include "data/local/UserSortData.h"

#include "framework/store/LocalDataModel.h"
#include "utility/Sequences.h"

namespace ziz::LocalData {

namespace {

struct List
{
    std::string_view name;
    CommonSortOrderType order;
    int defaultIndex;
    int tabIndex;
    std::vector<std::string_view> labels;
};

constexpr auto Ascending = CommonSortOrderType::Ascending, Descending = CommonSortOrderType::Descending;

std::vector<std::string_view> const pilotLabels = {"入手順", "レアリティ", "属性係数", "上限解放", "レベル", "近接", "射撃", "命中", "回避", "耐久", "コスト"};

std::vector<List> const lists = {
    {"PlayerIcon", Ascending, 0, 0, {"図鑑No.", "レアリティ"}},
    {"Secretary", Ascending, 0, 0, {"図鑑No.", "レアリティ"}},
    {"WeaponList", Descending, 3, 0, {"入手順", "レアリティ", "レベル", "火力", "単発攻撃力", "秒間攻撃回数", "リロード時間", "装弾数", "射程距離"}},
    {"ZurList", Descending, 4, 0, {"入手順", "レアリティ", "上限解放", "世代", "耐久", "機動性", "コスト"}},
    {"CharacterList", Descending, 3, 0, pilotLabels},
    {"CharacterListSupport", Descending, 3, 0, pilotLabels},
    {"MailBox", Descending, 0, 0, {"No.", "期限", "レアリティ", "種別"}},
    {"DictionaryZur", Ascending, 0, 0, {"図鑑No.", "入手順", "レアリティ", "世代", "耐久", "機動性", "コスト"}},
    {"DictionaryCharacter", Ascending, 0, 0, {"図鑑No.", "入手順", "レアリティ", "属性係数", "近接", "射撃", "命中", "回避", "耐久", "コスト"}},
    {"DictionaryWeapon", Ascending, 0, -1, {"図鑑No.", "入手順", "レアリティ", "火力", "単発攻撃力", "秒間攻撃回数", "リロード時間", "装弾数", "射程距離"}},
    {"DictionaryWeaponExtend", Ascending, 0, 0, {"図鑑No.", "入手順"}},
    {"Warehouse", Descending, 0, 0, {"No.", "期限", "所持数"}},
    {"FollowFollower", Descending, 0, 0, {"最終ログイン", "プレイヤー\nレベル", "操縦士レアリティ", "操縦士レベル", "消費燃料", "相互フォロー"}},
};

List const& Find(std::string_view name)
{
    if (auto const* list = FirstWith(lists, name, &List::name))
        return *list;
    throw std::invalid_argument(fmt::format("there is no sorted list \"{}\"", name));
}

}

std::span<std::string_view const> SortData::Labels() const
{
    return Find(uniqueName).labels;
}

void SortData::Save()
{
    LocalDataModel::Get<UserSortData>()->Save();
}

std::shared_ptr<SortData> UserSortData::Get(std::string_view name)
{
    auto const& list = Find(name);
    auto& sorts = LocalDataModel::Get<UserSortData>()->sorts;
    auto known = std::ranges::find_if(sorts, [&](auto const& sort) { return sort && sort->uniqueName == name; });
    if (known != sorts.end() && size_t((*known)->index) < list.labels.size())
        return *known;
    auto made = std::make_shared<SortData>(std::string(name), list.defaultIndex, list.order, 0, list.tabIndex);
    if (known != sorts.end())
        return *known = made;
    return sorts.emplace_back(made);
}

}
