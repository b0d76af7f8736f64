// All events that run now, side by side.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/EventTopSceneArgument.h"
#include "data/quest/EventData.h"
#include "platform/ui/Button.h"
#include "ui/kit/RowList.h"

namespace ziz {

class EventTitleItem : public Component
{
public:
    /// Only the first one's button is lit.
    void Show(data::rt::EventData const& event, bool isFirst);

private:
    void OnWake() override;

    int eventId = 0;
    Ref<Button> litButton, button;
    Ref<Image> backGroundImage;
    Ref<SceneObject> period;
    Ref<Text> remainDayText, dateAlwaysText, dateOfEventText;

    FIELDS(EventTitleItem, litButton, button, backGroundImage, period, remainDayText, dateAlwaysText, dateOfEventText)
};

class EventTopView : public Component
{
public:
    void Show();

private:
    Ref<Image> background;
    Ref<RowList<EventTitleItem>> events;
    Ref<SceneObject> more;

    FIELDS(EventTopView, background, events, more)
};

class EventTopScene : public SceneBase<EventTopSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
