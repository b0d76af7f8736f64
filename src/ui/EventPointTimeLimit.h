// Until when the points of an event can be exchanged.
#pragma once

#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

class EventPointTimeLimit : public Component
{
public:
    void Show(int eventId);

private:
    Ref<Text> day, hour;
    Ref<Image> point;

    FIELDS(EventPointTimeLimit, day, hour, point)
};

}
