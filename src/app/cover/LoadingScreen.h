// Covers each change of screens, with a tip to read if there is time for one.
#pragma once

#include "app/cover/Cover.h"
#include "app/cover/LoadingIcon.h"

namespace ziz {

class TipsView;
struct SceneArgument;

class LoadingScreen : public Extensions::Singleton<LoadingScreen>
{
public:
    /// Tips need the master data.
    bool enableTips = false;

    /// The screen goes, the cover comes.
    Task<> FadeOut();
    /// The screen comes, once the tip could be read.
    Task<> FadeIn();
    /// Shows one if the new screen wants tips, but not on the way back.
    Task<> ShowTips(SceneArgument const* argument, bool isSceneBack);

    /// Black unless told otherwise.
    void SetFadeColor(std::optional<Color> color) { cover->SetColor(color.value_or(Black)); }
    float FadeGraphicAlpha() const { return cover->Alpha(); }

private:
    void OnCreate() override;

    Ref<Cover> cover;
    Ref<TipsView> tips;
    std::optional<LoadingIconScope> icon;
};

}
