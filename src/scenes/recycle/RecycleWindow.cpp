#include "scenes/recycle/RecycleWindow.h"

#include "app/sound/Sound.h"
#include "data/guide/Owned.h"

namespace ziz {

void RecycleWindow::Prepare(std::string text, std::vector<data::rt::ItemContainer> things, data::rt::ItemContainer gain)
{
    question->SetText(std::move(text));
    items->Show(things);
    before->ShowOwned(gain);
    after->SetText(fmt::to_string(OwnedNumber(gain) + gain.amount));
    onResult.Subscribe(*this, [](WindowResult answer) {
        if (answer == WindowResult::Ok)
            Sound::Se(6694);
    });
}

}
