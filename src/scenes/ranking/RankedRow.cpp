#include "scenes/ranking/RankedRow.h"

#include "data/pictures/PicturePaths.h"
#include "data/user/UserData.h"
#include "framework/assets/ExternalResources.h"
#include "master/character/Character.h"
#include "master/mecha/Zur.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(RankBadge)
CONTENT_COMPONENT(RankedUnit)
CONTENT_COMPONENT(RankedRow)

bool RankedResult::IsOwn() const { return player.playerId == UserData::Instance()->userStatus->playerId; }

void RankBadge::Show(int rank)
{
    constexpr std::string_view metals[] = {"#ffd25e", "#d7e3e6", "#d99a66"};
    bool const isMetal = rank >= 1 && rank <= int(std::size(metals));
    SetActive(rank > 0);
    number->SetText(fmt::format("{}位", rank));
    number->SetColor(ParseColor(isMetal ? "ink" : "sand").value());
    Object().Get<Image>()->SetColor(ParseColor(isMetal ? metals[rank - 1] : "edge").value());
}

void RankedUnit::Show(RankedSquad::OrganizeView const* unit)
{
    filled->SetActive(unit != nullptr);
    empty->SetActive(!unit);
    if (!unit)
        return;
    pilotLine->SetColor(Marks::LineColor(Master::OrDefault(Master::CharacterMaster::GetById(unit->characterId, 1)).rarity));
    machineLine->SetColor(Marks::LineColor(Master::OrDefault(Master::ZurMaster::GetById(unit->zurId, 1)).rarity));
    ExternalResources::Show(pilot, PicturePaths::Pilot(unit->characterId, PilotPicture::IconM)).Forget();
    ExternalResources::Show(machine, PicturePaths::Zur(unit->zurId, ZurPicture::Illust)).Forget();
    level->SetText(std::to_string(unit->characterLevel));
}

void RankedRow::OnWake()
{
    UserDetailButton->onClick.Subscribe(*this, [this] { onPlayer.Send(shown); });
    TeamDetailButton->onClick.Subscribe(*this, [this] { onSquad.Send(shown); });
}

Task<> RankedRow::Show(RankedResult const& result)
{
    shown = result;
    Ribbon->Show(result.rank);
    own->SetActive(result.IsOwn());
    PlayerNameText->SetText(result.player.playerName);
    PlayerLevelText->SetText(fmt::format("Lv {}", result.player.playerLevel));
    TeamCostText->SetText(std::to_string(result.squad.stamina));
    TeamPowerText->SetText(fmt::to_string(result.squad.power.total));
    ClearTimeText->SetText(result.value);
    UserDetailButton->SetInteractable(!result.isScore);
    TeamDetailButton->SetActive(!result.isScore);
    for (int place = 1; auto const& member : TeamMember)
    {
        auto const& units = result.squad.organizeView;
        auto const unit = std::ranges::find(units, place++, &RankedSquad::OrganizeView::unitNumber);
        member->Show(unit == units.end() ? nullptr : &*unit);
    }
    co_return;
}

}
