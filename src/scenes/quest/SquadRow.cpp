#include "scenes/quest/SquadRow.h"

#include "data/pictures/PicturePaths.h"
#include "data/quest/NextSortie.h"
#include "data/quest/QuestCourse.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/event/Event.h"
#include "ui/kit/Marks.h"

#include <numeric>

namespace ziz {

CONTENT_COMPONENT(SquadMember)
CONTENT_COMPONENT(SquadRow)

namespace {

/// What the event likes about a pilot of the player's own.
int EventBonusOf(SortieStage const& stage, data::rt::Unit const& unit)
{
    if (stage.type != QuestType::Event || !unit.character || unit.isLending)
        return 0;
    return Master::EventCharactersMaster::BonusOf(RuntimeData::Instance()->candidateEventId, unit.character->CharacterId());
}

/// What one of its battles there costs.
int FuelOf(SortieStage const& stage, data::rt::Squad const& squad)
{
    if (!data::rt::FuelsUnits(stage.type))
        return 0;
    bool const isMutual = NextSortie::Lent().isMutualFollow;
    return data::rt::CampaignsOn(stage.type, stage.id).Change(data::rt::CampaignBoon::Stamina, data::rt::FuelOf(squad, isMutual));
}

}

void SquadMember::Show(Look const& look)
{
    auto const& unit = look.unit;
    filled->SetActive(unit.character || unit.zur);
    empty->SetActive(!unit.character && !unit.zur);
    lending->SetActive(unit.isLending);
    duplicateWarning->SetActive(look.isShared);
    expedition->SetActive(data::rt::HasTraveller({&unit, 1}));
    eventBonus->SetText(look.eventBonus > 0 ? fmt::format("+{}%", look.eventBonus) : "");
    if (look.eventBonus > 0)
        ExternalResources::ShowOrHide(*eventBonus->Object().Find("icon")->Get<Image>(), PicturePaths::EventPoint(RuntimeData::Instance()->candidateEventId));
    addLevel->SetText(look.levelBonus > 0 ? fmt::format("+{}", look.levelBonus) : "");
    levelSyncFrame->SetActive(look.isLeader || look.levelBonus > 0);
    ShowGate(unit.character ? look.gate : nullptr);
    charaImage->SetActive(unit.character != nullptr);
    zurImage->SetActive(unit.zur != nullptr);
    levelText->SetText(unit.character ? fmt::format("Lv {}", unit.character->Level()) : "");
    if (unit.character)
        ShowPilot(*unit.character);
    if (unit.zur)
        ExternalResources::Show(zurImage, PicturePaths::Zur(unit.zur->MasterRow(), ZurPicture::Illust)).Forget();
}

void SquadMember::ShowPilot(data::rt::Character const& pilot)
{
    auto const& master = pilot.MasterRow();
    ExternalResources::Show(charaImage, PicturePaths::Pilot(master, PilotPicture::IconL)).Forget();
    filled->Get<Image>()->SetColor(Marks::BackColor(master.rarity));
    frame->SetSprite(Marks::Frame(master.rarity));
    attribute->SetSprite(Marks::Attribute(master.attribute));
    levelSyncFrame->SetColor(Marks::LevelSyncFrameColor(master.attribute));
    addLevel->SetColor(Marks::LevelSyncTextColor(master.attribute));
}

void SquadMember::ShowGate(Master::DefenseBattleRecord const* protectedGate)
{
    gate->SetText(protectedGate ? fmt::to_string(protectedGate->hp) : "");
    gateAttribute->SetActive(protectedGate && protectedGate->attribute != AttributeType::NONE);
    if (protectedGate)
        gateAttribute->SetSprite(Marks::Attribute(protectedGate->attribute));
}

void SquadRow::Show(SortieStage const& stage, int number, int other)
{
    auto const squad = data::rt::UnitsOfSquad(number);
    auto const bonuses = data::rt::LevelBonuses(squad);
    auto const isShared = data::rt::SharedWith(data::rt::UnitsOfSquad(other), squad);
    members->Show(std::views::iota(size_t(0), squad.size()), [&](SquadMember& member, size_t i) {
        member.Show({squad[i], i == 0 && data::rt::LeadsLevels(squad[i]), bonuses[i], EventBonusOf(stage, squad[i]), isShared[i],
                     i + 1 == squad.size() ? stage.demands.gate : nullptr});
    });

    auto const power = data::rt::PowerOf(squad);
    figures->SetActive(number > 0);
    hex->Object().Get<Image>()->SetColor(ParseColor(number > 0 ? "lamp" : "plate").value());
    hex->SetTextColor(ParseColor(number > 0 ? "ink" : "mist").value());
    targetGroup->SetText(fmt::format("部隊{}", number));
    teamPowerText->SetText(fmt::to_string(std::accumulate(power.begin(), power.end(), 0)));
    cost->SetText(stage.type == QuestType::Bossrush ? "消費なし" : std::to_string(FuelOf(stage, squad)));
    restriction->SetActive(IsBarred(stage.demands, squad));
}

void SquadRow::SetPlace(int place)
{
    hex->SetText(place > 0 ? fmt::format("{:02}", place) : "");
    selected->SetActive(place > 0);
}

}
