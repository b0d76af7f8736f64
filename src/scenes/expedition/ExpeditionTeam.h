// The team of an expedition that waits for it.
#pragma once

#include "data/quest/ExpeditionData.h"
#include "platform/ui/Button.h"
#include "ui/kit/RowList.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

/// The four places of a team, by id; 0 where nobody goes.
using TeamIds = std::array<int64_t, 4>;

class TeamPlace : public Component
{
public:
    void Show(std::shared_ptr<data::rt::Character> const& pilot);

    Ref<Button> button;

private:
    Ref<UnitCard> card;
    Ref<SceneObject> empty;

    FIELDS(TeamPlace, button, card, empty)
};

class TeamCondition : public Component
{
public:
    void Show(std::string const& text, bool isMet);

private:
    Ref<Text> title;
    Ref<SceneObject> met, unmet;

    FIELDS(TeamCondition, title, met, unmet)
};

class ExpeditionTeam : public Component
{
public:
    /// It can depart once it is whole and fulfils what is asked.
    void Show(data::rt::Expedition const& expedition, TeamIds const& ids);

    std::vector<Ref<TeamPlace>> places;
    Ref<Button> automatic, depart;

private:
    Ref<RowList<TeamCondition>> conditions;

    FIELDS(ExpeditionTeam, places, automatic, depart, conditions)
};

}
