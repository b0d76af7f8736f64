#include "scenes/home/HomePilot.h"

#include "data/pictures/PicturePaths.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

/// By the clock on the player's wall, wherever he lives.
static DateTime DateHere()
{
    time_t const now = ServerClock::NetworkTime();
    tm here{};
    localtime_r(&now, &here);
    return ServerClock::NetworkDate() - ZoneOffset + std::chrono::seconds(here.tm_gmtoff);
}

void HomePilot::Show(data::rt::Character const& pilot)
{
    speech.Reset();
    answer = [this, id = pilot.CharacterId()] { return speech.Next(id, DateHere()); };
    Stand(pilot.MasterRow());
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
    auto const& most = Master::CharacterSettingMaster::Settings();
    fight->Show(own.fighting, most.graphFightMax);
    shoot->Show(own.shooting, most.graphShootMax);
    hit->Show(own.hit, most.graphHitMax);
    avoid->Show(own.avoidance, most.graphAvoidMax);
    hp->Show(own.hp, most.graphHpMax);
}

}
