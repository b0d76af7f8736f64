#include "devkit/screens/WindowSamples.h"

#include "app/sound/Sound.h"
#include "devkit/play/WindowCommands.h"
#include "devkit/screens/DebugToast.h"

namespace ziz::devkit {

void WindowSamples::Open(HeaderBar& purse)
{
    rows->Show(SampleWindows(), [this](NamedButton& row, std::string const& name) {
        row.button->SetText(name);
        row.button->onClick.Subscribe(*this, [this, name] { Show(name).EndWith(Token()).Forget(); });
    });
    purseToggle->onValueChanged.Subscribe(*this, [&purse](bool isShown) { purse.SetActive(isShown); });
    playButton->onClick.Subscribe(*this, [this] {
        constexpr int lastMusic = 999;
        int const id = std::max(Number(), 1);
        if (id <= lastMusic)
            Sound::Bgm(id);
        else
            Sound::Se(id);
    });
}

Task<> WindowSamples::Show(std::string window)
{
    auto const answered = co_await OpenSample(window, Number());
    DebugToast::Show(fmt::format("{}: {}", window, answered));
}

}
