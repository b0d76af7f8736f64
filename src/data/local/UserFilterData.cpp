#include "data/local/UserFilterData.h"

#include "framework/store/LocalDataModel.h"
#include "master/character/Nationality.h"
#include "master/mecha/ExtendedWeaponKind.h"
#include "master/mecha/RandomPropertyKind.h"
#include "master/mecha/Weapon.h"
#include "utility/Sequences.h"

namespace ziz::LocalData {

namespace {

struct List
{
    std::string_view name;
    std::vector<FilterKind> criteria;
};

using enum FilterKind;

std::vector<List> const lists = {
    {"PlayerIcon", {Gender, Nationality, Rarity}},
    {"Secretary", {Gender, Nationality, Rarity}},
    {"ZurList", {Rarity, Generation, CountryOfOrigin, EquipWeaponKind, ExceedLimit}},
    {"WeaponList", {Rarity, WeaponKind, CountryOfOrigin}},
    {"CharacterList", {Rarity, MainCategory, Nationality, ExceedLimit}},
    {"CharacterListSupport", {Rarity}},
    {"HiveCharacterList", {Rarity}},
    {"DictionaryZur", {Rarity, Generation, CountryOfOrigin, EquipWeaponKind, InPossession}},
    {"DictionaryCharacter", {Rarity, MainCategory, Nationality, InPossession}},
    {"DictionaryWeapon", {Rarity, WeaponKind, CountryOfOrigin, InPossession}},
    {"DictionaryWeaponExtend", {InPossession}},
    {"WarehouseStandard", {ItemCategory, Rarity}},
    {"Warehouse", {Rarity}},
    {"RecycleDetail", {WeaponKind, CountryOfOrigin}},
    {"RecycleBulk", {WeaponKind, CountryOfOrigin}},
    {"MailBox", {WeaponKind, MailConsumptionItem, Character, Zur}},
};

std::vector<FilterOption> Options(std::initializer_list<std::string_view> texts)
{
    std::vector<FilterOption> options;
    for (auto text : texts)
        options.push_back({.text = std::string(text)});
    return options;
}

/// One for each name: kinds of the same name are not told apart.
template <class Table>
std::vector<FilterOption> NamesOfTable()
{
    std::vector<FilterOption> options;
    for (auto const* row : DistinctBy(Table::GetAllRecords(), [](auto const* row) { return row->name; }))
        options.push_back({.text = row->name});
    return options;
}

/// Groups with their kinds.
template <class Groups, class Kinds>
std::vector<FilterOption> GroupsOfTable(int Kinds::Record::*group)
{
    std::vector<FilterOption> options;
    for (auto const* row : Groups::GetAllRecords())
    {
        auto& option = options.emplace_back(FilterOption{.text = row->name});
        for (auto const* kind : Kinds::Where(group, row->id))
            option.parts.push_back({.text = kind->name});
    }
    return options;
}

std::vector<FilterOption> SkillKinds()
{
    return GroupsOfTable<Master::SkillMajorKindMaster, Master::SkillMinorKindMaster>(&Master::SkillMinorKindRecord::majorKindId);
}

std::vector<FilterOption> ExtendedWeaponKinds()
{
    return GroupsOfTable<Master::ExtendedWeaponMajorKindMaster, Master::ExtendedWeaponMinorKindMaster>(&Master::SkillMinorKindRecord::majorKindId);
}

std::vector<FilterOption> PropertyKinds()
{
    return GroupsOfTable<Master::RandomPropertyFilterMaster, Master::RandomPropertykindMaster>(&Master::RandomPropertykindRecord::kind);
}

std::vector<FilterOption> ItemOptions(std::vector<FilterOption> consumables)
{
    return {{.text = "消費アイテム", .parts = std::move(consumables)},
            {.text = "素材", .parts = Options({"スキル強化", "操縦士上限解放", "機体上限解放", "一般募集"})},
            {.text = "パーツ", .parts = Options({"機体の欠片"})}};
}

}

FilterCriterion FilterCriterion::Of(FilterKind kind)
{
    switch (kind)
    {
    case Gender: return {kind, "性別", Options({"男性", "女性"})};
    case Rarity: return {kind, "レアリティ", Options({"SSR", "SR", "R", "N"})};
    case Nationality: return {kind, "国籍", NamesOfTable<Master::NationalityMaster>()};
    case CountryOfOrigin: return {kind, "生産国", NamesOfTable<Master::NationalityMaster>()};
    case ExceedLimit: return {kind, "上限解放(段階)", Options({"1", "2", "3", "4", "5"})};
    case Generation: return {kind, "世代", Options({"第1", "第2", "第3"})};
    case WeaponKind: return {kind, "兵装種別", NamesOfTable<Master::WeaponKindMaster>()};
    case EquipWeaponKind: return {kind, "装備可能兵装", NamesOfTable<Master::WeaponKindMaster>()};
    case MainCategory: return {kind, "カテゴリー(メイン)", Options({"1", "2", "3"})};
    case Character: return {kind, "操縦士", Options({"操縦士"})};
    case Zur: return {kind, "機体", Options({"機体"})};
    case InPossession: return {kind, "解放してるもののみ", {{.isOn = false}}};
    case ItemCategory: return {kind, "アイテムカテゴリー", ItemOptions(Options({"燃料回復", "出撃チケット", "召集チケット", "ランダム支給箱"}))};
    case MailConsumptionItem:
        return {kind, "アイテムカテゴリー", ItemOptions(Options({"資金", "インゴット", "燃料回復", "出撃チケット", "召集チケット", "ランダム支給箱"}))};
    case IconCategory: return {kind, "アイコンカテゴリ", Options({"操縦士", "操縦士スキン"})};
    case PromotionTree: return {kind, "昇級ツリー", Options({"あり", "なし"})};
    case RandomProperty: return {kind, "ランダムプロパティ種別", PropertyKinds()};
    case CharacterSkill: return {kind, "操縦士スキル", SkillKinds()};
    case ZurSkill: return {kind, "ZURスキル", SkillKinds()};
    case PassiveSkill: return {kind, "パッシブスキル", SkillKinds()};
    case ExPassiveSkill: return {kind, "EXパッシブスキル", SkillKinds()};
    case ExtendedWeapon: return {kind, "拡張兵装", ExtendedWeaponKinds()};
    case UniqueExtendedWeapon: return {kind, "ユニーク拡張兵装", ExtendedWeaponKinds()};
    case NoExtendedWeapon: return {kind, "拡張兵装なし", {{}}};
    case ConsumptionItems: return {kind, "消費アイテム", Options({"インゴット", "出撃チケット", "召集チケット", "燃料回復"})};
    case Material: return {kind, "素材アイテム", Options({"素材"})};
    case Parts: return {kind, "パーツ", Options({"機体の欠片"})};
    case ExpiredDay: return {kind, "期限3日以内", {{.isOn = false}}};
    }
    throw std::invalid_argument("there is no such criterion");
}

namespace {

std::vector<FilterCriterion> MakeCriteria(std::string_view name)
{
    auto const* list = FirstWith(lists, name, &List::name);
    if (!list)
        throw std::invalid_argument(fmt::format("there is no filtered list \"{}\"", name));
    std::vector<FilterCriterion> criteria;
    for (auto kind : list->criteria)
        criteria.push_back(FilterCriterion::Of(kind));
    return criteria;
}

/// Applies `act(kept, made)` to each option of both lists. False if they don't have the same.
template <class Act>
bool ForEachPair(std::vector<FilterOption> const& kept, std::vector<FilterOption>& made, Act act)
{
    if (kept.size() != made.size())
        return false;
    for (size_t i = 0; i < kept.size(); ++i)
    {
        if (!ForEachPair(kept[i].parts, made[i].parts, act))
            return false;
        act(kept[i], made[i]);
    }
    return true;
}

/// False if what was kept belongs to other options.
bool TakeChoice(std::vector<FilterCriterion> const& kept, std::vector<FilterCriterion>& made)
{
    if (kept.size() != made.size())
        return false;
    for (size_t i = 0; i < kept.size(); ++i)
        if (!ForEachPair(kept[i].options, made[i].options, [](auto const& from, auto& to) { to.isOn = from.isOn; }))
            return false;
    return true;
}

}

void FilterCriterion::SetAll(bool isOn)
{
    for (auto& option : options)
    {
        option.isOn = isOn;
        for (auto& part : option.parts)
            part.isOn = isOn;
    }
}

FilterCriterion* FilterData::Find(FilterKind kind)
{
    return FirstWith(criteria, kind, &FilterCriterion::kind);
}

bool FilterData::Allows(FilterKind kind, std::string_view text, std::string_view part) const
{
    auto const* criterion = Find(kind);
    if (!criterion)
        return true;
    auto isAllOn = [](FilterOption const& option) { return option.isOn && std::ranges::all_of(option.parts, &FilterOption::isOn); };
    if (std::ranges::all_of(criterion->options, isAllOn))
        return true;
    auto const* option = FirstWith(criterion->options, text, &FilterOption::text);
    if (!option || !option->isOn)
        return false;
    auto const* inner = FirstWith(option->parts, part, &FilterOption::text);
    return option->parts.empty() || (inner && inner->isOn);
}

bool FilterData::IsOn(FilterKind kind) const
{
    auto const* criterion = Find(kind);
    return criterion && !criterion->options.empty() && criterion->options.front().isOn;
}

bool FilterData::IsChanged() const
{
    auto usual = MakeCriteria(uniqueName);
    bool isChanged = false;
    for (size_t i = 0; i < std::min(criteria.size(), usual.size()); ++i)
        ForEachPair(criteria[i].options, usual[i].options, [&](auto const& now, auto const& then) { isChanged |= now.isOn != then.isOn; });
    return isChanged;
}

void FilterData::Save()
{
    LocalDataModel::Get<UserFilterData>()->Save();
}

std::shared_ptr<FilterData> UserFilterData::Get(std::string_view list)
{
    auto criteria = MakeCriteria(list);
    auto& filters = LocalDataModel::Get<UserFilterData>()->filters;
    auto known = std::ranges::find_if(filters, [&](auto const& filter) { return filter && filter->uniqueName == list; });
    auto filter = known == filters.end() ? filters.emplace_back(std::make_shared<FilterData>(std::string(list))) : *known;
    if (!TakeChoice(filter->criteria, criteria))
        criteria = MakeCriteria(list);
    filter->criteria = std::move(criteria);
    return filter;
}

}
