// One event after the other: what it is about, and its stages behind that.
#pragma once

#include "app/scene/argument/EventSceneArgument.h"
#include "scenes/event/EventStages.h"
#include "scenes/event/EventTopPage.h"
#include "scenes/quest/StageSheet.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class EventView : public Component
{
public:
    void Open(EventSceneArgument const& argument);
    void OpenStage(int stageId);
    /// Who comes back finds what he left.
    void Remember(EventSceneArgument& argument) const;

private:
    void OnWake() override;
    void OnUpdate() override;
    EventPointer Shown() const;
    /// Some events begin with their stages.
    bool HasTopPage() const;

    void Show(int wanted, bool wantsStages, Difficulty difficulty);
    void Renew();
    void ShowEnd(data::rt::EventData const& event);
    Task<> Turn(int by);
    Task<> GoTo(int stageId);
    Task<> LeaveEnded();
    void GoBack();

    int eventId = 0;
    bool showsStages = false, isTurning = false, isLeaving = false;
    bool isFromElsewhere = false;  ///< than the list of events

    Ref<ScreenHeader> header;
    Ref<Image> background;
    Ref<EventTopPage> top;
    Ref<EventStages> list;
    Ref<StageSheet> sheet;
    Ref<SceneObject> pageButtonParent, cover;
    Ref<Button> buttonLeft, buttonRight;
    Ref<Text> timeLimitDate, timeLimitTime;

    FIELDS(EventView, header, background, top, list, sheet, pageButtonParent, cover, buttonLeft, buttonRight, timeLimitDate, timeLimitTime)
};

}
