// The round tokens on a quest's map.
#pragma once

#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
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

private:
    Ref<Image> m_GroupImage, m_LeaderImage;
    Ref<SceneObject> m_SelectFrame, m_EndAction;

    FIELDS(SquadPiece, m_GroupImage, m_LeaderImage, m_SelectFrame, m_EndAction)
};

class EnemyPiece : public Component
{
public:
    void Show(data::rt::SimulationEnemyGroupInfo const& group);
    /// A squad heads for it by itself.
    void SetAimedAt(bool isAimedAt) { aim->SetActive(isAimedAt); }

private:
    Ref<Image> token;
    Ref<Text> m_EnemyUnitLevel;
    Ref<SceneObject> m_EnemyStateBoss, aim;

    FIELDS(EnemyPiece, token, m_EnemyUnitLevel, m_EnemyStateBoss, aim)
};

}
