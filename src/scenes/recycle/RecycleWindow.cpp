#include "scenes/recycle/RecycleWindow.h"

#include "app/sound/Sound.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

void RecycleWindow::Prepare(std::string text, data::rt::ItemContainer gained, int sign)
{
    question->SetText(std::move(text));
    given->SetActive(sign != 0);
    if (sign != 0)
        given->Show({ItemContainerType::Item, sign, 1});
    ExternalResources::Show(gainIcon, PicturePaths::Icon(gained)).Forget();
    gain->SetText(fmt::to_string(gained.amount));
    onResult.Subscribe(*this, [](WindowResult answer) {
        if (answer == WindowResult::Ok)
            Sound::Se(6694);
    });
}

}
