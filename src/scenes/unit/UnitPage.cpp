#include "scenes/unit/UnitPage.h"

namespace ziz {

CONTENT_COMPONENT(UnitValue)

void UnitValue::Show(std::string name, int value)
{
    label->SetText(std::move(name));
    number->SetText(fmt::format("{}", value));
}

}
