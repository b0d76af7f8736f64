// The hangar: the way to the player's pilots, ZURs and weapons.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/HungerTopSceneArgument.h"
#include "platform/ui/Image.h"
#include "ui/hangar/HangerSlideControl.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// One of the three, with those that came last.
class HangarEntry : public Component
{
public:
    void Show(std::string amount, DateTime latest, std::vector<std::string> const& paths, std::string news);

private:
    Ref<Text> capacity, date;
    Ref<SceneObject> mark;
    std::vector<Ref<Image>> pictures;

    FIELDS(HangarEntry, capacity, date, mark, pictures)
};

class HungerTopView : public Component
{
public:
    void Prepare();

    Ref<ScreenHeader> header;
    Ref<HangerSlideControl> hall;

private:
    Ref<HangarEntry> pilots, zurs, weapons;

    FIELDS(HungerTopView, header, hall, pilots, zurs, weapons)
};

class HungerTopScene : public SceneBase<HungerTopSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    Ref<HungerTopView> view;
};

}
