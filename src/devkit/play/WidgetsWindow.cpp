#include "devkit/play/WidgetsWindow.h"

#include "data/runtime/RuntimeData.h"

namespace ziz::devkit {

void WidgetsWindow::Prepare()
{
    using enum ItemContainerType;
    rewards->Show(std::vector<data::rt::ItemContainer>{{Item, 11, 10}, {Item, 12, 1}, {Item, 31, 2}, {Item, 13001, 5}, {Weapon, 2003, 1}, {Zur, 1000, 1},
                                                       {Character, 3001, 1}, {Dia, 0, 300}, {Money, 0, 12000}, {EventPoint, 1, 50}});
    pilots->Show(RuntimeData::Instance()->characters | std::views::take(4), [](UnitCard& card, auto const& pilot) { card.Show(*pilot); });
}

}
