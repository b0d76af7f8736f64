// Turns ZURs' fragments into general ones, which pay in a shop of their own.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/RecycleZURSceneArgument.h"
#include "scenes/recycle/PartsPicker.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class FragmentView : public Component
{
public:
    void Open();

private:
    void Show();
    Task<> Exchange();

    Ref<ScreenHeader> header;
    Ref<PartsPicker> parts;
    Ref<Text> gain;
    Ref<Button> clearButton, exchangeButton;

    FIELDS(FragmentView, header, parts, gain, clearButton, exchangeButton)
};

class FragmentScene : public SceneBase<RecycleZURSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
