#include "scenes/story/StoryLog.h"

#include "app/sound/Sound.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "framework/story/Vocabulary.h"
#include "utility/Numbers.h"

namespace ziz {

/// Who is no pilot has only his picture in stories.
static std::string PictureOf(std::string const& who)
{
    auto const pilot = PicturePaths::Pilot(ParseNumber<int>(who).value_or(0), PilotPicture::IconM);
    return pilot.empty() ? fmt::format("Contents/Story/People/{}_calm.png", who) : pilot;
}

void StoryLogCell::OnWake()
{
    repeat->onClick.Subscribe(*this, [this] {
        Sound::StopVoice();
        Sound::Voice(voice);
    });
}

Task<> StoryLogCell::Show(StoryLogLine const& line)
{
    auto const& speakers = Modules::Story::Vocabulary::Get().speakers;
    auto known = speakers.find(line.speaker);
    plate->SetActive(!line.speaker.empty());
    portrait->SetActive(known != speakers.end());
    speaker->SetText(line.speaker);
    text->SetText(line.text);
    voice = line.voice;
    repeat->SetActive(!voice.name.empty());
    if (known != speakers.end())
        co_await ExternalResources::Show(portrait->FindDeep("icon")->Get<Image>(), PictureOf(known->second));
}

void StoryLogWindow::Prepare(StoryLog const& log)
{
    lines->SetCells<StoryLogCell>("story/LogCell");
    lines->SetRows(log);
    lines->ScrollTo(int(log.size()) - 1, ListPlace::Last);
}

}
