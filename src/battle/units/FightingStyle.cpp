#include "battle/units/FightingStyle.h"

#include "platform/content/ContentRecord.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

struct FightingStyles : ContentRecord<FightingStyles>
{
    std::vector<FightingStyle> styles;

    FIELDS(FightingStyles, styles)
};

}

FightingStyle const* FightingStyle::Find(int id)
{
    static auto const all = FightingStyles::Load(ContentPath("battle/styles.txt"));
    return FirstWith(all->styles, id, &FightingStyle::id);
}

}
