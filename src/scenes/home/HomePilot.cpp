#include "scenes/home/HomePilot.h"

#include "app/sound/Sound.h"
#include "data/pictures/PicturePaths.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

void HomePilot::OnWake()
{
    touch->onClick.Subscribe(*this, [this] { Speak(); });
    bubble->onClick.Subscribe(*this, [this] { ShowPage(page + 1); });
}

void HomePilot::Show(data::rt::Character const& pilot)
{
    characterId = pilot.CharacterId();
    if (auto const path = PicturePaths::Pilot(pilot.MasterRow(), PilotPicture::Stand); !path.empty())
        ExternalResources::Show(figure, path).Forget();
    name->SetText(pilot.MasterRow().Name());
    speech.Reset();
    Speak();
}

void HomePilot::Speak()
{
    auto const line = speech.Next(characterId, ServerClock::NetworkDate());
    Sound::StopVoice();
    if (line.voiceId)
        Sound::Voice(line.voiceId);
    pages = SecretarySpeech::Pages(line.text);
    ShowPage(0);
}

/// Behind the last page he is silent.
void HomePilot::ShowPage(size_t wanted)
{
    page = wanted;
    bool isSpeaking = page < pages.size() && !pages[page].empty();
    bubble->SetActive(isSpeaking);
    if (isSpeaking)
        text->SetText(pages[page]);
}

void HomePilotValue::Show(int amount, int most)
{
    value->SetText(fmt::to_string(amount));
    fill->SetFillAmount(most > 0 ? std::clamp(float(amount) / float(most), 0.f, 1.f) : 1);
}

void HomePilotValues::Show(data::rt::Character const& pilot)
{
    auto const& row = pilot.MasterRow();
    if (auto const path = PicturePaths::Pilot(row, PilotPicture::NameBattle); !path.empty())
        ExternalResources::Show(namePlateImage, path).Forget();
    limitBreakImages->Show(pilot.UserData()->exceedLimitStage);

    auto const own = row.CalcBaseParameter(pilot.Level());
    auto const& settings = Master::CharacterSettingMaster::GetAllRecords();
    auto const& most = Master::OrDefault(settings.empty() ? nullptr : settings.front());
    fight->Show(own.fighting, most.graphFightMax);
    shoot->Show(own.shooting, most.graphShootMax);
    hit->Show(own.hit, most.graphHitMax);
    avoid->Show(own.avoidance, most.graphAvoidMax);
    hp->Show(own.hp, most.graphHpMax);
}

}
