#include "scenes/growth/LimitBreakWindow.h"

namespace ziz {

void LimitBreakWindow::Prepare(data::rt::LimitBreak step)
{
    split->SetActive(step.fragments.amount > 0);
    split->Show(step.fragments);
    materials->Show(step.price);
}

void LimitBreakWindow::OnPressed(WindowResult code)
{
    result = {split->Own(), split->General()};
    GeneralWindow::OnPressed(code);
}

}
