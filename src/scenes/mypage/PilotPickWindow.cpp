#include "scenes/mypage/PilotPickWindow.h"

namespace ziz {

CONTENT_COMPONENT(PilotChoiceCell)
CONTENT_COMPONENT(PilotPickWindow)

Task<> PilotChoiceCell::Show(std::shared_ptr<data::rt::Character> const& pilot)
{
    card->Show(*pilot);
    return {};
}

void PilotPickWindow::Prepare(std::string text, std::vector<std::shared_ptr<data::rt::Character>> pilots)
{
    title->SetText(std::move(text));
    list->SetCells<PilotChoiceCell>("mypage/Choice", [this, pilots](PilotChoiceCell& cell) {
        cell.button->onClick.Subscribe(*this, [this, pilots, &cell] {
            result.chosen = pilots[size_t(cell.Index())];
            Press(WindowResult::Ok);
        });
    });
    list->SetRows(std::move(pilots));
}

}
