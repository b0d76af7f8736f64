// Lets the player have a stage played again and again: by his squads, or by the server while he does something else.
#pragma once

#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/LastStage.h"
#include "data/quest/RepeatPlay.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"

namespace ziz {

/// Ends the repeats with what made them end, and tells the player.
Task<> EndRepeats(RepeatStop reason);

/// The player has lost the quest that the server was to repeat, and is told so.
Task<> EndBackgroundRepeat();

class RepeatControls : public Component
{
public:
    /// For the running quest, or for one that is being chosen.
    void Prepare(data::rt::LastStage const& wanted, RepeatPlay& again, data::rt::BackgroundRepeatState& inBackground);
    void Show();

    Event<> onChanged;
    /// Whoever listens tells the player, and leads him away.
    Event<> onEventOver;

private:
    void ShowRepeat();
    Task<> Refuse(RepeatStop reason);
    Task<> SwitchRepeat();
    Task<> BeginBackground();

    std::optional<data::rt::LastStage> stage;
    RepeatPlay* repeat = nullptr;
    data::rt::BackgroundRepeatState* background = nullptr;
    Ref<Button> m_RepeatButton;
    Ref<Text> repeatState;
    Ref<Toggle> m_BackgroundRepeatToggle;
    bool wasOn = false;

    FIELDS(RepeatControls, m_RepeatButton, repeatState, m_BackgroundRepeatToggle)
};

}
