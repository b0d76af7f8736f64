#include "scenes/growth/PilotLimitBreakWindow.h"

namespace ziz {

void LevelLimit::Show(data::rt::Character const& pilot, int stage)
{
    stars->Show(stage);
    level->SetText(std::to_string(Master::OrDefault(Master::CharacterMaster::GetById(pilot.CharacterId(), stage)).levelMax));
}

void PilotLimitBreakWindow::Prepare(std::shared_ptr<data::rt::Character> pilot)
{
    now->Show(*pilot, pilot->ExceedLimitStage());
    then->Show(*pilot, pilot->ExceedLimitStage() + 1);
}

}
