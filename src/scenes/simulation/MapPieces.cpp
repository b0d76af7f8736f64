#include "scenes/simulation/MapPieces.h"

#include "app/motion/Motion.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/ContentFile.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(SquadPiece)
CONTENT_COMPONENT(EnemyPiece)

static void Mirror(Image& picture, bool isMirrored) { picture.Object().transform.localScale.x = isMirrored ? -1.0f : 1.0f; }

std::string MapPicture(std::string_view name) { return fmt::format("Scene/Simulation/Prefab/{0}/{0}.png", name); }

void SquadPiece::Show(data::rt::SortiePlayerGroup const& squad)
{
    m_GroupImage->SetSprite(Sprite::Load(ContentPath(fmt::format("map/unit_{}.png", squad.GroupNum))));
    m_GroupNumText->SetText(std::to_string(squad.GroupNum));
    for (auto const& unit : squad.Units)
        if (auto const pilot = unit.Character(); pilot && !unit.isEmpty())
        {
            ExternalResources::Show(m_LeaderImage, PicturePaths::Pilot(pilot->MasterRow(), PilotPicture::IconS)).Forget();
            line->SetColor(Marks::LineColor(pilot->MasterRow().rarity));
            break;
        }
}

void SquadPiece::ShowState(bool isChosen, bool hasActed)
{
    m_SelectFrame->SetActive(isChosen);
    m_EndAction->SetActive(hasActed);
    m_GroupImage->SetColor(hasActed ? Color(0.55f, 0.62f, 0.65f, 1) : White);
    disc->SetColor(ParseColor(hasActed ? "mist" : "sand").value());
}

void SquadPiece::LookAlong(float way) { Mirror(*m_GroupImage, way < 0); }

Task<> SquadPiece::Heal(float seconds)
{
    constexpr float fade = 0.3f;
    return Motion::ShowFor(*m_HpRecovery, seconds - 2 * fade, fade);
}

void EnemyPiece::LookAlong(float way) { Mirror(*token, way > 0); }

void EnemyPiece::Show(data::rt::SimulationEnemyGroupInfo const& group)
{
    ExternalResources::Show(token, MapPicture(group.group.enemyIcon)).Forget();
    m_EnemyUnitLevel->SetText(fmt::format("Lv {}", group.averageLevel));
    m_EnemyStateBoss->SetActive(group.isBoss());
}

}
