#include "ui/settings/GraphicsSettings.h"

#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "ui/settings/Options.h"

namespace ziz {

CONTENT_COMPONENT(GraphicsSettings)

namespace {

using Config = LocalData::UserConfigData;

constexpr int LowestGraphics = 2;
constexpr std::array FrameRates = {60, 30, 15};
constexpr char const* LowGraphicsModeText =
    "画質 : 低モードにした場合、\nグラフィック表現が低下します\n※一部の端末ではこちらがデフォルト\n設定になります";

void ChooseQuality(int mode)
{
    if (StoreOption(&Config::graphicsMode, mode) && mode == LowestGraphics)
        DialogManager::Open<AttentionMessageType1Window>(LowGraphicsModeText).Forget();
}

/// Whatever is none of them is as slow as the last.
int PlaceOf(int frameRate) { return int(std::min(std::ranges::find(FrameRates, frameRate), FrameRates.end() - 1) - FrameRates.begin()); }

}

void GraphicsSettings::OnWake()
{
    quality->onChoose.Subscribe(*this, &ChooseQuality);
    smoothness->onChoose.Subscribe(*this, [](int chosen) { StoreOption(&Config::targetFrameRate, FrameRates[size_t(chosen)]); });
    effects->onChoose.Subscribe(*this, [](int chosen) { StoreOption(&Config::disableBattleEffect, chosen != 0); });
}

void GraphicsSettings::OnEnable()
{
    auto const config = LocalDataModel::Get<Config>();
    quality->Show(config->graphicsMode);
    smoothness->Show(PlaceOf(config->targetFrameRate));
    effects->Show(config->disableBattleEffect ? 1 : 0);
}

}
