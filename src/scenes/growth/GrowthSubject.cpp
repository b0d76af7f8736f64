#include "scenes/growth/GrowthSubject.h"

#include "framework/assets/ExternalResources.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(GrowthSubject)

void GrowthSubject::Show(GrowingUnit const& unit)
{
    ExternalResources::Show(person, unit.Picture()).Forget();
    rarity->SetSprite(Marks::Letters(unit.RarityOf()));
    attribute->SetActive(unit.IsPilot());
    if (auto const pilot = unit.Pilot())
        attribute->SetSprite(Marks::Attribute(pilot->MasterRow().attribute));
    unitName->SetText(unit.Name());
    stars->Show(unit.Stage());
}

}
