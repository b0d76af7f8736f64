// New traits for a ZUR: what they cost, and the choice between them and those that it has.
#pragma once

#include "api/UnitRecords.h"
#include "master/mecha/RandomProperty.h"
#include "scenes/growth/GrowthRows.h"
#include "ui/details/WeaponWindow.h"
#include "ui/kit/RowList.h"

namespace ziz {

using Traits = std::vector<Master::RandomPropertyRecord const*>;

/// Ok once they were drawn for as many fragments as the player gives.
class TraitDrawWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/DrawTraits";

    void Prepare(int64_t userZurId);

    struct ResultData
    {
        std::shared_ptr<RANDOM_REROLL_RES const> drawn;
    };
    ResultData result;

protected:
    void OnPressed(WindowResult code) override;
    SEType ButtonSE(WindowResult code) const override { return code == WindowResult::Ok ? SEType::ZurReroll : GeneralWindow::ButtonSE(code); }

private:
    Task<> Draw();

    int64_t zurId = 0;
    Ref<FragmentSplit> split;
    Ref<Button> yes;

    FIELDS(TraitDrawWindow, split, yes)
};

/// Ok takes the new ones. It stays until the server knows the choice. The back key makes none: the new ones were paid for.
class TraitChoiceWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/ChooseTraits";

    void Prepare(int64_t userZurId, std::shared_ptr<RANDOM_REROLL_RES const> drawn);
    bool PushTargetButtonByBackKey() override { return true; }

protected:
    void OnPressed(WindowResult code) override { Decide(code).EndWith(Token()).Forget(); }

private:
    Task<> Decide(WindowResult code);

    std::string diceCode;
    Ref<RowList<PropertyCell>> before, after;

    FIELDS(TraitChoiceWindow, before, after)
};

void ShowTraits(RowList<PropertyCell>& cells, Traits const& traits);

/// From the price to the choice. What was drawn and not decided on, before the program was closed, is shown first.
Task<> DrawTraits(int64_t userZurId);

}
