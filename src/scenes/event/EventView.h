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

    void Show(int wanted, bool wantsStages, Difficulty difficulty);
    void Renew();
    void ShowEnd(data::rt::EventData const& event);
    Task<> Turn(int by);
    Task<> GoTo(int stageId);
    Task<> LeaveEnded();
    void GoBack();

    int eventId = 0;
    bool hasTopPage = false, showsStages = false, isTurning = false, isLeaving = false;
    bool areStagesWanted = false;  ///< of the first event that doesn't begin with them
    Difficulty wantedDifficulty = Difficulty::Normal;
    bool isFromElsewhere = false;  ///< than the list of events

    Ref<ScreenHeader> header;
    Ref<Image> background;
    Ref<EventTopPage> top;
    Ref<EventStages> list;
    Ref<StageSheet> sheet;
    Ref<SceneObject> pages, pageButtonParent;
    Ref<Button> buttonLeft, buttonRight;
    Ref<Text> timeLimitDate, timeLimitTime;

    FIELDS(EventView, header, background, top, list, sheet, pages, pageButtonParent, buttonLeft, buttonRight, timeLimitDate, timeLimitTime)
};

}
