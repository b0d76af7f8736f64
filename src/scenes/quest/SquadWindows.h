// Who goes to a stage: one or two of the player's ten squads.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/NextSortie.h"
#include "scenes/quest/SquadRow.h"
#include "scenes/simulation/AutoPlayCover.h"
#include "scenes/simulation/RepeatControls.h"

namespace ziz {

/// What leads the player to another screen.
struct SquadWish
{
    size_t place = 0;  ///< of the sortie
    int edited = 0;    ///< the squad that he wants to change; 0 if he wants to borrow a unit for it
};

/// Ok once the squads may go, Transition for a wish that leads to another screen.
class SquadSelectWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Squads";

    SquadWish result;

    /// `isBack`: the player comes from where his wish has led.
    void Prepare(SortieStage chosen, std::shared_ptr<NextSortie> next, bool isBack);

private:
    void ListenTo(SquadRow& row, size_t place);
    void Show();
    void ShowSortie();
    /// Towers change with the day: else the player is told, and the window closes.
    Task<bool> IsStillOpen();
    Task<> Choose(size_t place);
    Task<> Edit(size_t place);
    Task<> Sortie();
    /// By themselves, if the player doesn't stop them.
    Task<> SortieAgain();
    /// Tells the player what keeps them here.
    Task<bool> MayGo();
    Task<bool> HasFuel();
    bool MayRepeat() const;
    void Wish(size_t place, int edited);

    std::optional<SortieStage> stage;
    std::shared_ptr<NextSortie> sortie;

    std::vector<Ref<SquadRow>> squads;
    Ref<Text> stageName, organizeConditionText, groupRestriction, hint;
    Ref<Label> price;
    Ref<Button> restriction, sortieButton;
    Ref<RepeatControls> repeats;
    Ref<AutoPlayCover> autoPlay;

    FIELDS(SquadSelectWindow, squads, stageName, organizeConditionText, groupRestriction, hint, price, restriction, sortieButton, repeats, autoPlay)
};

/// All ten, for one place of the sortie. Ok once they are chosen, Transition if one of them is to be changed.
class SquadSetWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/SquadSet";

    SquadWish result;

    void Prepare(SortieStage chosen, std::shared_ptr<NextSortie> next, size_t place);

private:
    void Show();
    void Pick(int number);
    void Release(int number);
    void OnPressed(WindowResult code) override;

    std::optional<SortieStage> stage;
    std::shared_ptr<NextSortie> sortie;
    data::rt::SortieSquads former, chosen;

    Ref<Text> title, stageName, organizeConditionText, groupRestriction;
    Ref<Button> restriction;
    Ref<RowList<SquadRow>> squads;

    FIELDS(SquadSetWindow, title, stageName, organizeConditionText, groupRestriction, restriction, squads)
};

}
