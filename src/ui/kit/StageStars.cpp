#include "ui/kit/StageStars.h"

namespace ziz {

CONTENT_COMPONENT(StageStars)

void StageStars::Show(std::array<bool, 3> const& won)
{
    for (size_t i = 0; i < lit.size(); ++i)
        lit[i]->SetActive(won.at(i));
}

}
