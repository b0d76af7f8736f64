// Turns ZURs' fragments into general ones, which pay in a shop of their own.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/RecycleZURSceneArgument.h"
#include "platform/ui/Toggle.h"
#include "scenes/recycle/PartsPicker.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class FragmentView : public Component
{
public:
    void Open();

private:
    void ShowParts();
    void Show();
    Task<> Exchange();

    Ref<ScreenHeader> header;
    Ref<PartsPicker> parts;
    std::vector<Ref<Toggle>> rarities;
    Ref<Text> gain;
    Ref<Button> clearButton, exchangeButton;

    FIELDS(FragmentView, header, parts, rarities, gain, clearButton, exchangeButton)
};

class FragmentScene : public SceneBase<RecycleZURSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;
};

}
