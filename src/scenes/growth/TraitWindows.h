// New traits for a ZUR: what they cost, and the choice between them and those that it has.
#pragma once

#include "master/mecha/RandomProperty.h"
#include "scenes/growth/LimitBreakWindow.h"
#include "ui/details/WeaponWindow.h"

namespace ziz {

using Traits = std::vector<Master::RandomPropertyRecord const*>;

class TraitDrawWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/DrawTraits";

    void Prepare(data::rt::FragmentNeed need);

    GivenFragments result;

protected:
    void OnPressed(WindowResult code) override;

private:
    Ref<FragmentSplit> split;
    Ref<Button> yes;

    FIELDS(TraitDrawWindow, split, yes)
};

/// Ok takes the new ones.
class TraitChoiceWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/ChooseTraits";

    void Prepare(Traits present, Traits drawn);

private:
    Ref<RowList<PropertyCell>> before, after;

    FIELDS(TraitChoiceWindow, before, after)
};

void ShowTraits(RowList<PropertyCell>& cells, Traits const& traits);

/// From the price to the choice. What was drawn and not decided on, before the program was closed, is shown first.
Task<> DrawTraits(int64_t userZurId);

}
