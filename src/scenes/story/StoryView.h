// What all stories look like to whoever reads them: somebody speaks, and a touch goes on.
#pragma once

#include "framework/device/StayAwake.h"
#include "framework/sound/SoundManagement.h"
#include "framework/story/Player.h"
#include "platform/Input.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "scenes/story/SpeechBox.h"
#include "scenes/story/StoryLog.h"
#include "scenes/story/StorySummaryWindow.h"

namespace ziz {

class StoryView : public Component
{
public:
    /// From where it stands to its end, or until the reader skips it. Then the music of the screen below plays on, or its silence is back.
    Task<> Read(Modules::Story::Player& player);
    /// Its effects end at once.
    void Skip();
    bool IsSkipped() const { return isSkipped; }
    /// As a touch on the button does, while there is one.
    void PressSkip();

    void SetAuto(bool isOn);
    /// 0.5: letters come half as fast.
    void SetMessageSpeed(float speed) { speech->speed = std::max(speed, 0.1f); }

    std::string summary;           ///< what is told to those who skip; empty: nobody is asked
    Event<bool> onAuto;            ///< the reader wants it to turn its pages, or not any more
    Event<> onPause;               ///< the game may open a window now, for which the story waits

protected:
    void OnWake() override;
    /// Keys and the wheel do something here: no window is open, and a touch would.
    bool IsListening() const;
    /// Enter, space and the wheel.
    static bool TurnsPage(InputEvent const& event);

    virtual void Show(Modules::Story::Player const& player) = 0;
    virtual void Happen(Modules::Story::Step const& step);
    /// Which answer is chosen.
    virtual Task<size_t> Ask(std::vector<Modules::Story::Answer> const& answers);
    /// The skip button was pressed.
    virtual void OnSkip();
    /// The reader looks at something else, or is away: the story stands still.
    virtual bool IsHeld() const;
    /// A touch anywhere.
    virtual void Turn();
    /// What the story tells the game, as `message Menu on`.
    virtual void Hear(std::string_view message, std::string_view value);
    /// The buttons of who reads.
    virtual void ShowControls(bool isShown);
    /// Until so many seconds have passed in which the reader could read, or he skips the rest; with `mayTurn`, also until he goes on.
    Task<> Wait(double seconds, bool mayTurn);
    static bool IsOn(std::string_view value) { return value == "on" || value == "ON"; }

    Ref<Button> page;              ///< the whole screen
    Ref<SpeechBox> speech;
    Ref<Image> shade;              ///< between the words and what is behind them
    float usualShade = 0;          ///< how dark it is if the story doesn't say otherwise
    Ref<Button> buttonSkip, buttonAuto;
    bool isFast = false;           ///< turns its pages as soon as they are there
    bool keepsMusic = false;       ///< what it plays last goes on after it
    StoryLog log;

private:
    void ChangeVolume(std::string_view wanted);
    void PlayEffect(std::string const& name);
    void StopEffects();
    Task<> WaitFor(Modules::Story::Player& player, Modules::Story::Waits what);
    Task<> Say(Modules::Story::Player& player);
    void Speak(Modules::Cue const& cue);
    Task<> WaitForReader();
    Task<> AskToSkip();

    bool isTurned = false;         ///< the reader wants the next page
    bool isAuto = false;
    std::optional<Modules::StayAwake> awake;
    bool isSkipped = false;
    Modules::Cue voice;            ///< last heard
    std::vector<Ref<SoundElement>> effects;
    std::map<SoundType, Tween> volumes;  ///< those that the story changes

    FIELDS(StoryView, page, speech, shade, buttonSkip, buttonAuto)
};

}
