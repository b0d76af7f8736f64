// What an event is about: its points, who likes it, the stage that comes next, and the ways to all that belongs to it.
#pragma once

#include "platform/ui/Button.h"
#include "scenes/event/RunningEvents.h"

namespace ziz {

class EventTopPage : public Component
{
public:
    void Show(data::rt::EventData const& shown);

    Event<> onStages;
    Event<int> onNext;  ///< a stage

private:
    void OnWake() override;
    Task<> OpenStories();
    void OpenMissions() const;
    void OpenLoginBonus() const;

    int eventId = 0, nextId = 0;

    Ref<Button> eventQuestListButton, eventStoryButton, eventGachaButton, eventMissionButton, eventLoginBonusButton, eventExchangeButton, bonusPilotButton,
        nextStageButton;
    Ref<Image> eventTopPageKeyVisual, eventTopPageRank, bonusPilotPicture;
    Ref<Text> eventTopPagePoints, nextStageText;

    FIELDS(EventTopPage, eventQuestListButton, eventStoryButton, eventGachaButton, eventMissionButton, eventLoginBonusButton, eventExchangeButton,
           bonusPilotButton, nextStageButton, eventTopPageKeyVisual, eventTopPageRank, bonusPilotPicture, eventTopPagePoints, nextStageText)
};

}
