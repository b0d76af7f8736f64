// The round tokens on a quest's map.
#pragma once

#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
#include "platform/Task.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

/// The picture that a table names for what stands on a map.
std::string MapPicture(std::string_view name);

class SquadPiece : public Component
{
public:
    void Show(data::rt::SortiePlayerGroup const& squad);
    /// The chosen one has a ring around it. Who has acted is pale.
    void ShowState(bool isChosen, bool hasActed);
    /// Below 0 to the left. Without a way to either side it looks to the right.
    void LookAlong(float way);
    /// It stands in green light for so long.
    Task<> Heal(float seconds);

private:
    Ref<Image> m_GroupImage, m_LeaderImage, line, disc;
    Ref<Text> m_GroupNumText;
    Ref<SceneObject> m_SelectFrame, m_EndAction, m_HpRecovery;

    FIELDS(SquadPiece, m_GroupImage, m_LeaderImage, line, disc, m_GroupNumText, m_SelectFrame, m_EndAction, m_HpRecovery)
};

class EnemyPiece : public Component
{
public:
    void Show(data::rt::SimulationEnemyGroupInfo const& group);
    /// A squad heads for it by itself.
    void SetAimedAt(bool isAimedAt) { aim->SetActive(isAimedAt); }
    /// As a squad does, but without a way it looks to the left.
    void LookAlong(float way);

private:
    Ref<Image> token;
    Ref<Text> m_EnemyUnitLevel;
    Ref<SceneObject> m_EnemyStateBoss, aim;

    FIELDS(EnemyPiece, token, m_EnemyUnitLevel, m_EnemyStateBoss, aim)
};

}
