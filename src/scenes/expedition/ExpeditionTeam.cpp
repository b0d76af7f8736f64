#include "scenes/expedition/ExpeditionTeam.h"

#include "data/runtime/RuntimeData.h"

namespace ziz {

CONTENT_COMPONENT(TeamPlace)
CONTENT_COMPONENT(TeamCondition)
CONTENT_COMPONENT(ExpeditionTeam)

void TeamPlace::Show(std::shared_ptr<data::rt::Character> const& pilot)
{
    card->SetActive(pilot != nullptr);
    empty->SetActive(!pilot);
    if (pilot)
        card->Show(*pilot);
}

void TeamCondition::Show(std::string const& text, bool isMet)
{
    title->SetText(text);
    met->SetActive(isMet);
    unmet->SetActive(!isMet);
}

void ExpeditionTeam::Show(data::rt::Expedition const& expedition, TeamIds const& ids)
{
    std::array<std::shared_ptr<data::rt::Character>, 4> team;
    std::ranges::transform(ids, team.begin(), [](int64_t id) { return RuntimeData::Instance()->GetCharacter(id); });
    conditions->Show(expedition.Conditions(),
        [&](TeamCondition& row, auto const* condition) { row.Show(condition->title, data::rt::IsMetByPilots(*condition, team)); });
    for (size_t place = 0; place < places.size(); ++place)
        places[place]->Show(team[place]);
    auto const canGo = [&](auto const& pilot) { return pilot && pilot->Level() >= expedition.master.requireLevel; };
    depart->SetInteractable(std::ranges::all_of(team, canGo) && expedition.AreConditionsMet(team));
}

}
