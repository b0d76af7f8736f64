#include "ui/kit/AttributeMark.h"

#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(AttributeMark)

void AttributeMark::Show(AttributeType attribute, int coefficient, int leastStep)
{
    int const steps = (coefficient - 100) / 10;
    sign->SetSprite(Marks::Attribute(attribute));
    badge->SetActive(steps >= leastStep);
    step->SetColor(Marks::LineColor(attribute));
    step->SetText(fmt::to_string(steps));
}

}
