#include "data/runtime/Unit.h"

#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "platform/Json.h"
#include "platform/Log.h"
#include "utility/Numbers.h"

namespace data::rt {

int Unit::SortieHp() const
{
    if (!isValid())
        return 0;
    int const support = supportCharacter ? Character::AdjustParam(supportCharacter->HPMax()) : 0;
    return ToInt(float(int64_t(character->HPMax() + support) * zur->Durable()) * 0.01f);
}

CharacterParameter Unit::PilotParam() const
{
    if (!character)
        return {};
    auto helped = *character;
    if (supportCharacter)
        helped.AdjustUnitParam(supportCharacter->ParamBasic());
    return helped.ParamTotal();
}

std::array<int, 4> Unit::TeamPower() const
{
    auto const powerOf = [](CharacterParameter const& values) { return values.fighting + values.shooting + values.hp; };
    std::array<int, 4> power{};
    power[0] = powerOf(PilotParam());
    if (character && supportCharacter)
        power[1] = powerOf(supportCharacter->ParamBasic());
    if (zur)
    {
        auto const weapon = zur->GetWeapon();
        power[2] = zur->Durable();
        power[3] = weapon->FirePower() + weapon->Attack();
    }
    return power;
}

void Group::Init(Records<UserOrganize> const& places)
{
    auto const& runtime = *RuntimeData::Instance();
    units = {};
    for (auto const& place : places)
    {
        if (place->organizeNumber != groupNumber)
            continue;
        if (place->unitNumber < 1 || place->unitNumber > Size)
        {
            Log("unit number : {}", ToJson(*place));
            continue;
        }
        units[place->unitNumber - 1] = {.character = runtime.GetCharacter(place->userCharacterId),
                                        .supportCharacter = runtime.GetCharacter(place->supportUserCharacterId),
                                        .zur = runtime.GetZur(place->userZurId)};
    }
}

/// Null if the set has no name.
static std::shared_ptr<UserOrganizeName> NamedSet(int number)
{
    auto const record = ziz::UserData::Instance()->userOrganizeSetNameData.Get(number);
    return record && !record->name.empty() ? record : nullptr;
}

std::string Group::SetName() const
{
    auto const named = NamedSet(groupNumber);
    return named ? named->name : fmt::format("SET {}", groupNumber);
}

void Group::RenameSet(std::string name)
{
    if (auto const named = NamedSet(groupNumber))
        named->name = std::move(name);
}

}
