// Who is made stronger, at the left of the screen.
#pragma once

#include "scenes/growth/GrowingUnit.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// On `growth/Subject`.
class GrowthSubject : public Component
{
public:
    void Show(GrowingUnit const& unit);

private:
    Ref<Image> person, rarity, attribute;
    Ref<Text> unitName;
    Ref<Stars> stars;

    FIELDS(GrowthSubject, person, rarity, attribute, unitName, stars)
};

}
