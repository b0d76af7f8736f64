#include "scenes/story/StoryLog.h"

#include "framework/assets/ExternalResources.h"
#include "framework/story/Vocabulary.h"

namespace ziz {

Task<> StoryLogCell::Show(StoryLogLine const& line)
{
    auto const& speakers = Modules::Story::Vocabulary::Get().speakers;
    auto known = speakers.find(line.speaker);
    plate->SetActive(!line.speaker.empty());
    portrait->SetActive(known != speakers.end());
    speaker->SetText(line.speaker);
    text->SetText(line.text);
    if (known != speakers.end())
        co_await ExternalResources::Show(portrait, fmt::format("Contents/Story/People/{}_calm.png", known->second));
}

void StoryLogWindow::Prepare(StoryLog const& log)
{
    lines->SetCells<StoryLogCell>("story/LogCell");
    lines->SetRows(log);
    lines->ScrollTo(int(log.size()) - 1, ListPlace::Last);
}

}
