#include "ui/kit/Stars.h"

namespace ziz {

void Stars::Show(int count)
{
    constexpr float step = 56;
    lit->SetWidth(step * float(count));
}

}
