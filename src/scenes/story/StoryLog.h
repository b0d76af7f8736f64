// What has been said so far.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

struct StoryLogLine
{
    std::string speaker, text;
};

using StoryLog = std::vector<StoryLogLine>;

class StoryLogCell : public ListCell<StoryLogLine>
{
public:
    Task<> Show(StoryLogLine const& line) override;

private:
    Ref<SceneObject> plate, portrait;
    Ref<Text> speaker, text;

    FIELDS(StoryLogCell, plate, portrait, speaker, text)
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
