#include "scenes/profile/PilotRecords.h"

#include "data/user/UserData.h"
#include "master/LimitStages.h"
#include "platform/content/ContentFile.h"

namespace ziz {

CONTENT_COMPONENT(ProfileLine)
CONTENT_COMPONENT(PilotLife)
CONTENT_COMPONENT(VoiceRow)
CONTENT_COMPONENT(PilotVoices)
CONTENT_COMPONENT(MonologueRow)
CONTENT_COMPONENT(PilotMonologues)

namespace {

std::string CountriesOf(Master::CharacterRecord const& pilot)
{
    std::string countries;
    for (auto const* country : pilot.nationalityInfos())
        countries += (countries.empty() ? "" : "、") + country->name;
    return countries;
}

}

std::string BirthdayOf(Master::CharacterRecord const& pilot)
{
    auto const date = ParseDate(pilot.Birthday());
    if (!date)
        return pilot.Birthday();
    return pilot.IsValideBirthday() ? fmt::format("{}月{}日", date->Parts().month, date->Parts().day) : "";
}

void ProfileLine::Show(std::pair<std::string, std::string> const& line)
{
    label->SetText(line.first);
    value->SetText(line.second);
}

void PilotLife::Show(Master::CharacterRecord const& pilot)
{
    auto const own = UserData::Instance()->userCharacterData.First(&UserCharacter::characterId, pilot.characterId);
    std::pair<std::string, std::string> const told[] = {
        {"名前", pilot.AlbumName()}, {"性別", pilot.Sex()}, {"出身", CountriesOf(pilot)}, {"誕生日", BirthdayOf(pilot)},
        {"出撃", fmt::format("{}回", own ? own->battleCount : 0)},
        {"遠征", fmt::format("{}回", own ? own->expeditionCount : 0)}};
    lines->Show(told);
    favorite->Show({"好きなもの", pilot.Favorite()});
    history->SetText(pilot.PersonalHistory());
    ending->SetText(pilot.PersonalHistoryFiveStar());
    bool const isOpen = own && own->exceedLimitStage >= Master::LastLimitStage;
    ending->SetActive(isOpen);
    closed->SetActive(!isOpen && !pilot.PersonalHistoryFiveStar().empty());
}

void VoiceRow::Show(Master::TextRecord const& wanted)
{
    line = &wanted;
    title->SetText(wanted.soundTitle);
    SetPlaying(false);
}

void VoiceRow::SetPlaying(bool isPlaying)
{
    state->SetSprite(Sprite::Load(ContentPath(isPlaying ? "icons/pause.png" : "icons/play.png")));
    title->SetColor(ParseColor(isPlaying ? "lamp" : "sand").value());
}

void PilotVoices::Show(Master::CharacterRecord const& pilot, Ref<Speaker> who)
{
    speaker = who;
    voices->onNewRow = [this](VoiceRow& row) { row.Object().Get<Button>()->onClick.Subscribe(*this, [this, &row] { Play(row); }); };
    voices->Show(pilot.VoiceList(), [](VoiceRow& row, auto const* line) { row.Show(*line); });
}

void PilotVoices::Play(VoiceRow& row)
{
    constexpr double untilRead = 5, afterVoice = 1;
    bool const isEnd = playing.Get() == &row && speaker->IsSpeaking();
    FallSilent();
    if (isEnd)
        return;
    auto const line = row.Line();
    speaker->Say(line, line.voiceId > 0 ? afterVoice : untilRead);
    row.SetPlaying(true);
    playing = row;
}

void PilotVoices::OnUpdate()
{
    if (playing && !speaker->IsSpeaking())
        std::exchange(playing, nullptr)->SetPlaying(false);
}

void PilotVoices::FallSilent()
{
    if (speaker)
        speaker->FallSilent();
    if (playing)
        std::exchange(playing, nullptr)->SetPlaying(false);
}

void MonologueRow::Show(Master::TextRecord const& monologue, size_t place)
{
    header->SetActive(place > 0);
    header->SetText(monologue.soundTitle.empty() ? fmt::format("その{}", place) : monologue.soundTitle);
    words->SetText(monologue.text);
}

void PilotMonologues::Show(Master::CharacterRecord const& pilot)
{
    auto const all = pilot.MonologList();
    firstVoice = all.empty() ? 0 : all.front()->voiceId;
    nothing->SetActive(all.empty());
    monologues->Show(all, [place = size_t(0), isOnly = all.size() == 1](MonologueRow& row, auto const* monologue) mutable {
        row.Show(*monologue, isOnly ? 0 : ++place);
    });
}

void PilotMonologues::Begin()
{
    if (firstVoice > 0)
        voice = Sound::Voice(firstVoice);
}

void PilotMonologues::FallSilent()
{
    if (voice)
        voice->Stop();
    voice = nullptr;
}

}
