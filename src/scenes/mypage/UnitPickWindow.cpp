#include "scenes/mypage/UnitPickWindow.h"

namespace ziz {

CONTENT_COMPONENT(UnitChoiceCell)
CONTENT_COMPONENT(UnitPickWindow)

Task<> UnitChoiceCell::Show(UnitChoice const& choice)
{
    std::visit([this](auto const& unit) { card->Show(*unit); }, choice);
    return {};
}

void UnitPickWindow::Prepare(std::string text, std::vector<UnitChoice> choices)
{
    title->SetText(std::move(text));
    list->SetCells<UnitChoiceCell>("mypage/Choice", [this, choices](UnitChoiceCell& cell) {
        cell.button->onClick.Subscribe(*this, [this, choices, &cell] {
            result.chosen = choices[size_t(cell.Index())];
            Press(WindowResult::Ok);
        });
    });
    list->SetRows(std::move(choices));
}

}
