// How the units of a squad are, below the map.
#pragma once

#include "data/quest/SortieData.h"
#include "ui/kit/RowList.h"

namespace ziz {

class UnitStatus : public Component
{
public:
    void Show(data::rt::SortiePlayerUnit const& unit);
    /// From what it was to what it is now.
    void Heal(data::rt::SortiePlayerUnit const& unit);

private:
    void ShowShare(float share);

    Ref<Image> characterImage, line, fill, hpRecoveryImage;
    Ref<Text> pilot, share;
    Ref<SceneObject> face, signalLostObject, pirotAlertObject;
    float shown = 0;

    FIELDS(UnitStatus, characterImage, line, fill, hpRecoveryImage, pilot, share, face, signalLostObject, pirotAlertObject)
};

class SquadStatus : public Component
{
public:
    void Show(data::rt::SortiePlayerGroup const& squad);
    void Heal(data::rt::SortiePlayerGroup const& squad);

private:
    static std::vector<data::rt::SortiePlayerUnit const*> UnitsOf(data::rt::SortiePlayerGroup const& squad);

    Ref<Text> number, m_TeamCost;
    Ref<RowList<UnitStatus>> units;

    FIELDS(SquadStatus, number, m_TeamCost, units)
};

}
