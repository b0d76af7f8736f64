#include "scenes/growth/GrowingUnit.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

using data::rt::SkillSlot;

/// As it was when this stage was still to come.
template <class Unit>
static std::shared_ptr<Unit> Before(std::shared_ptr<Unit> unit, int stage)
{
    if (unit->ExceedLimitStage() < stage)
        return unit;
    auto const record = std::make_shared<std::remove_cvref_t<decltype(*unit->UserData())>>(*unit->UserData());
    record->exceedLimitStage = std::max(stage - 1, 1);
    auto former = std::make_shared<Unit>();
    former->Init(record);
    return former;
}

std::shared_ptr<data::rt::Character> GrowingUnit::Pilot() const
{
    return characterId != 0 ? RuntimeData::Instance()->GetCharacter(characterId) : nullptr;
}

std::shared_ptr<data::rt::ZUR> GrowingUnit::Zur() const
{
    return zurId != 0 ? RuntimeData::Instance()->GetZur(zurId) : nullptr;
}

void GrowingUnit::ShowOn(UnitFigure& figure) const
{
    if (auto const pilot = Pilot())
        figure.Show(*pilot);
    else
        figure.Show(*Zur());
}

std::string GrowingUnit::Name() const
{
    return IsPilot() ? Pilot()->MasterRow().Name() : Zur()->MasterRow().Name();
}

std::string GrowingUnit::Picture() const
{
    return IsPilot() ? PicturePaths::Pilot(Pilot()->MasterRow(), PilotPicture::Stand) : PicturePaths::Zur(Zur()->MasterRow(), ZurPicture::Illust);
}

int GrowingUnit::Stage() const { return IsPilot() ? Pilot()->ExceedLimitStage() : Zur()->ExceedLimitStage(); }

int GrowingUnit::HighestStage() const { return IsPilot() ? Pilot()->exceedLimitStageMax() : Zur()->MasterRow().exceedLimitStageMax(); }

std::vector<data::rt::SkillStep> GrowingUnit::Skills() const { return IsPilot() ? SkillStepsOf(*Pilot()) : SkillStepsOf(*Zur()); }

data::rt::LimitBreak GrowingUnit::BreakTo(int stage) const
{
    return IsPilot() ? LimitBreakOf(*Before(Pilot(), stage), stage) : LimitBreakOf(*Before(Zur(), stage), stage);
}

/// The places of a pilot, and those of a ZUR, are in the order of the kinds that the server knows.
Task<Result> GrowingUnit::RaiseSkill(SkillSlot slot) const
{
    if (IsPilot())
        return Api<UnitApi>().CharacterSkillStrengthen(characterId, CharacterSkillKind(int(slot) - int(SkillSlot::PilotSkill) + 1));
    return Api<UnitApi>().ZurSkillStrengthen(zurId, ZurSkillKind(int(slot) - int(SkillSlot::ZurSkill) + 1));
}

Task<Result> GrowingUnit::BreakLimit(int stage, int ownFragments, int generalFragments) const
{
    return IsPilot() ? Api<UnitApi>().CharacterExceedlimit(characterId, stage, ownFragments, generalFragments)
                     : Api<UnitApi>().ZurExceedlimit(zurId, stage, ownFragments, generalFragments);
}

}
