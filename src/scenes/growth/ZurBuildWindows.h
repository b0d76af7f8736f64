// A ZUR is put together from its fragments.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Share.h"

namespace ziz {

/// Ok builds it. Transition: the player has gone to look at the machine.
class ZURBuildWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/BuildZur";

    void Prepare(int fragmentId);

private:
    Ref<Image> machine, rarity;
    Ref<Text> modelNumber, zurName, fragmentName;
    Ref<ItemIcon> fragment;
    Ref<Share> share;
    Ref<Button> profileButton, fragmentButton, yes;

    FIELDS(ZURBuildWindow, machine, rarity, modelNumber, zurName, fragmentName, fragment, share, profileButton, fragmentButton, yes)
};

/// It has just been built. A touch closes it once it has been seen.
class ZURManufacturedWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/BuiltZur";

    void Prepare(int zurId);

protected:
    void OnPressed(WindowResult code) override;

private:
    void OnStart() override { StartRoutine(Appear()).Forget(); }
    Task<> Appear();

    bool isThere = false;
    Ref<Image> rays, glow, machine, rarity;
    Ref<Text> text;

    FIELDS(ZURManufacturedWindow, rays, glow, machine, rarity, text)
};

/// From the fragment to the machine in the hangar, or to what is in the way.
Task<> BuildZur(int fragmentId);

}
