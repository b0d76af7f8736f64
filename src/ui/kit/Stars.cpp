#include "ui/kit/Stars.h"

namespace ziz {

CONTENT_COMPONENT(Stars)

void Stars::Show(int count)
{
    constexpr float step = 56;
    lit->SetWidth(step * float(count));
}

}
