// A pilot in his ZUR, with who supports him; and the player's ten squads of four.
#pragma once

#include "data/runtime/Zur.h"
#include "data/user/SquadRecords.h"

namespace data::rt {

/// Empty places of it are null.
struct Unit
{
    std::shared_ptr<Character> character;
    std::shared_ptr<Character> supportCharacter;
    std::shared_ptr<ZUR> zur;
    float staminaRate = 1;   ///< above 1 for a borrowed one
    bool isLending = false;  ///< another player lends it

    bool isValid() const { return character && character->isValid() && zur && zur->isValid(); }

    int StaminaRaw() const { return (character ? character->Stamina() : 0) + (zur ? zur->Stamina() : 0); }
    int Stamina() const { return int(std::ceil(staminaRate * float(StaminaRaw()))); }

    /// Of the pilot, with what his support adds.
    CharacterParameter PilotParam() const;
    /// What it begins a sortie with.
    int SortieHp() const;

    /// How strong it is: the pilot, his support, the ZUR and its weapon.
    std::array<int, 4> TeamPower() const;
};

struct Group
{
    static constexpr int Count = 10, Size = 4;

    int groupNumber = 0;  ///< from 1
    std::array<Unit, Size> units;

    /// Takes the places of this squad from the player's records.
    void Init(Records<UserOrganize> const& places);

    std::string GroupName() const { return fmt::format("部隊 {}", groupNumber); }
    /// In the mode that keeps whole sets the player names them himself.
    std::string SetName() const;
    /// Only of a set that has a name.
    void RenameSet(std::string name);
};

}
