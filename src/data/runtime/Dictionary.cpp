#include "data/runtime/Dictionary.h"

#include "data/local/UserDictionaryData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"
#include "master/character/Character.h"
#include "master/mecha/ExtendedWeapon.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "utility/Hash.h"

namespace data::rt {

namespace {

using Elements = std::vector<DictionaryElement>;

/// Those are only met in the tutorial.
constexpr int FirstTutorialWeapon = 980000;

template <class Table, class Find>
Elements ByStages(int Table::Record::*id, Find find)
{
    Elements elements;
    auto const now = ServerClock::NetworkDate();
    for (auto const* row : Table::GetAllRecords())
        if (IsInDictionary(*row, now))
            elements.push_back({row->*id, row->dictionaryNumber, row->Name(), find(row->*id)});
    return elements;
}

Elements Characters()
{
    return ByStages<Master::CharacterMaster>(&Master::CharacterRecord::characterId, [](int id) -> std::shared_ptr<UserDictionary const> {
        auto const pilot = ziz::UserData::Instance()->userCharacterData.First(&UserCharacter::characterId, id);
        if (!pilot)
            return nullptr;
        return std::make_shared<UserDictionary>(UserDictionary{.masterId = id, .acquisitionDate = pilot->acquisitionDate});
    });
}

Elements Zurs()
{
    return ByStages<Master::ZurMaster>(&Master::ZurRecord::zurId, [](int id) { return ziz::UserData::Instance()->userZurDictionaryData.Get(id); });
}

/// Weapons with one number are one entry, shown by the strongest of them.
Elements Weapons()
{
    std::map<int, Master::WeaponRecord const*> strongest;
    for (auto const* row : Master::WeaponMaster::GetAllRecords())
        if (auto& best = strongest[row->dictionaryNumber]; !best || row->firePoweMax() > best->firePoweMax())
            best = row;
    strongest.erase(0);

    std::map<int, std::shared_ptr<UserDictionary const>> acquired;
    for (auto const& entry : ziz::UserData::Instance()->userWeaponDictionaryData.data)
        acquired.emplace(Master::OrDefault(Master::WeaponMaster::GetById(entry->masterId)).dictionaryNumber, entry);

    Elements elements;
    for (auto const& [number, row] : strongest)
        elements.push_back({row->id, number, row->Name(), acquired[number]});
    return elements;
}

/// All variants of one are one entry.
Elements ExtendedWeapons()
{
    Elements elements;
    std::map<int, size_t> known;
    for (auto const* row : Master::ExtendedWeaponMaster::GetAllRecords())
    {
        if (row->id >= FirstTutorialWeapon)
            continue;
        auto const [place, isNew] = known.emplace(row->minorKindId, elements.size());
        if (isNew)
            elements.push_back({row->id, row->id, row->Name()});
        if (auto& acquired = elements[place->second].acquired; !acquired)
            acquired = ziz::UserData::Instance()->userExtendedWeaponDictionaryData.Get(row->id);
    }
    return elements;
}

}

Dictionary::Dictionary(Catalogue catalogue) : catalogue(catalogue)
{
    static constexpr Elements (*makers[])() = {Characters, Zurs, Weapons, ExtendedWeapons};
    elements = makers[size_t(catalogue)]();
    if (catalogue != Catalogue::ExtendedWeapons)
        std::ranges::stable_sort(elements, {}, &DictionaryElement::number);
}

std::string Dictionary::Hash() const
{
    std::string numbers;
    for (auto const& element : elements)
        if (element.acquired)
            numbers += fmt::format("{:07}", element.number);
    return Extensions::Md5(numbers);
}

bool Dictionary::IsUpdate() const
{
    return ziz::LocalDataModel::Get<ziz::LocalData::UserDictionaryData>()->HashOf(size_t(catalogue)) != Hash();
}

void Dictionary::ClearUpdate() const
{
    auto const seen = ziz::LocalDataModel::Get<ziz::LocalData::UserDictionaryData>();
    seen->HashOf(size_t(catalogue)) = Hash();
    seen->Save();
}

}
