// Forms the team of an expedition and sends it.
#pragma once

#include "scenes/expedition/ExpeditionHead.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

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
    void Open(Errand wanted);
    void Plan(std::map<int, TeamIds> teams) { planned = std::move(teams); }
    /// Whom the player has placed and not yet sent.
    TeamIds PlannedFor(int expeditionId) const;

    Event<> onClosed;

private:
    void OnWake() override;
    void ShowTeam();
    void Close();
    TeamIds& Planned() { return planned[errand->master.id]; }
    std::array<std::shared_ptr<data::rt::Character>, 4> Team() const;
    bool IsReady() const;
    void Choose(size_t place);
    /// Who stands in another place, here or elsewhere, moves; who is chosen for his own place leaves it.
    void Put(size_t place, int64_t pilotId);
    void TakeOut(int64_t pilotId);
    Task<> FillByItself();
    Task<> Send();

    Errand errand;
    std::map<int, TeamIds> planned;  ///< by expedition
    Ref<ExpeditionHead> head;
    Ref<Text> caption;
    Ref<RowList<TeamCondition>> conditions;
    std::vector<Ref<TeamPlace>> places;
    Ref<Button> listButton, automatic, depart, close;

    FIELDS(ExpeditionTeam, head, caption, conditions, places, listButton, automatic, depart, close)
};

}
