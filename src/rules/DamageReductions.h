// What a fighter takes off the damage that he suffers, by kind of hit.
#pragma once

#include "master/Enums.h"
#include "rules/Buff.h"

namespace ziz::Battle {

/// The hits that a reduction is good against.
ENUM(DamageReduceCase, None, DoTElementBurning, DoTElementElectroMagnetic, DoTElementCorrosion, DoTElementCut, DamageTypeMelee,
     DamageTypeRanged, DamageTypeSpecialRanged)

class DamageReductions
{
public:
    struct Key
    {
        bool isCriticalOnly = false;
        DamageReduceCase damageCase{};
        AttributeType attacker{};  ///< ALL: any

        bool operator==(Key const&) const = default;
    };

    /// `duration` is what is left of its state. Of several in one group, the strongest counts.
    void Add(BuffParam const& buff, float duration);
    /// Its state has one stack more.
    void AddStack(BuffParam const& buff);
    void Multiply(BuffParam const& buff);

    /// Its state ends: it goes with the next Update.
    void Finish(int abnormalId);
    void Update();
    void Clear() { groups.clear(); }

    /// Percent; below 0 the damage grows.
    float Value(Key const& key) const;
    bool IsEmpty() const { return groups.empty(); }

private:
    struct Entry
    {
        float value;
        float duration;
        int groupId;
        int abnormalId;
        bool isFinish = false;
        bool isValid = false;

        float Strength() const { return std::abs(value) * duration; }
    };

    struct Group
    {
        Key key;
        std::vector<Entry> entries;
        float sum = 0;
    };

    template <class Change>
    void ChangeFirst(int abnormalId, Change change);
    static void Choose(std::vector<Entry>& entries);
    void SumUp();

    std::vector<Group> groups;
    bool hasFinished = false;
};

}
