// What has been said so far.
#pragma once

#include "app/window/GeneralWindow.h"
#include "framework/sound/SoundManagement.h"
#include "platform/ui/Button.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

struct StoryLogLine
{
    std::string speaker, text;
    Modules::Cue voice;            ///< no name: he can't be heard
};

using StoryLog = std::vector<StoryLogLine>;

class StoryLogCell : public ListCell<StoryLogLine>
{
public:
    Task<> Show(StoryLogLine const& line) override;

private:
    void OnWake() override;

    Modules::Cue voice;
    Ref<SceneObject> plate, portrait;
    Ref<Text> speaker, text;
    Ref<Button> repeat;

    FIELDS(StoryLogCell, plate, portrait, speaker, text, repeat)
};

class StoryLogWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "story/Log";

    void Prepare(StoryLog const& log);

private:
    Ref<RecyclingList> lines;
    Ref<ResultButton> close;

    FIELDS(StoryLogWindow, lines, close)
};

}
