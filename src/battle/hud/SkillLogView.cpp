#include "battle/hud/SkillLogView.h"

#include "app/sound/SoundUtility.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "master/character/Character.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"

namespace ziz::Battle {

CONTENT_COMPONENT(SkillLogView)

namespace {

constexpr float EnterTime = 0.25f;

std::string IconOf(UnitStats const& unit, LogSkillType type)
{
    auto const icon = [](auto const* skill) { return skill ? PicturePaths::Skill(skill->icon) : std::string(); };
    switch (type)
    {
    case LogSkillType::PilotActive: return icon(Master::CharacterSkillMaster::GetById(unit.pilotSkill.id));
    case LogSkillType::ZurActive: return icon(Master::ZurSkillMaster::GetById(unit.zurSkill.id));
    case LogSkillType::PilotPassive: return icon(Master::PassiveSkillMaster::GetById(unit.pilotPassive.id));
    case LogSkillType::PilotExPassive: return icon(Master::PassiveSkillMaster::GetById(unit.supportPassive.id));
    case LogSkillType::ZurPassive1: return icon(Master::PassiveSkillMaster::GetById(unit.zurPassive1.id));
    case LogSkillType::ZurPassive2: return icon(Master::PassiveSkillMaster::GetById(unit.zurPassive2.id));
    default: return {};
    }
}

/// The support speaks for his own skill.
std::string PilotOf(UnitStats const& unit, LogSkillType type)
{
    auto const& pilot = type == LogSkillType::PilotExPassive ? unit.unit.supportCharacter : unit.unit.character;
    return pilot && pilot->isValid() ? PicturePaths::Pilot(*pilot->MasterData(), PilotPicture::IconS) : PicturePaths::Pilot(unit.characterId, PilotPicture::IconS);
}

}

Task<> SkillLogCell::Show(SkillLogRow const& row)
{
    auto const& stats = row.unit->Stats();
    latest->SetActive(row.isLatest);
    auto& group = Object().GetOrAdd<CanvasGroup>();
    TweenValue(group, 0, 1, row.isNew ? EnterTime : 0, [&group](float alpha) { group.alpha = alpha; });
    skillType->SetText(std::string(ToLabelName(row.type)));
    skillStatus->SetText(std::string(ToLabelName(row.status)));
    auto const color = *ParseColor(row.status == LogSkillStatus::SkillStart ? "lamp" : "mist");
    skillStatus->SetColor(color);
    skillIcon->SetColor(color);
    ExternalResources::ShowOrHide(skillIcon, IconOf(stats, row.type));
    co_await ExternalResources::Show(portrait->FindDeep("icon")->Get<Image>(), PilotOf(stats, row.type));
}

void SkillLogView::OnShow()
{
    SetActive(!battle->setup.isIntroBattle && !battle->setup.areEffectsOff);
    area->SetActive(false);
    lines->SetCells<SkillLogCell>("battle/SkillLogCell");
    logButton->onClick.Subscribe(*this, [this] { Toggle(); });
}

void SkillLogView::Toggle()
{
    if (!battle->conditions.IsGameStart())
        return SoundUtility::KeepSilent();
    Hear("press");
    Open(!area->IsActiveSelf());
}

void SkillLogView::Open(bool isOpen)
{
    area->SetActive(isOpen);
    if (isOpen)
        ShowLines(battle->surroundings.Told().size(), 0);
    logButton->Object().Find("icon")->Get<Image>()->SetColor(*ParseColor(isOpen ? "lamp" : "sand"));
}

void SkillLogView::ShowLines(size_t count, float seconds)
{
    shown = count;
    std::vector<SkillLogRow> rows;
    for (auto const& line : std::span(battle->surroundings.Told()).first(count))
        if (auto const* unit = battle->units->Find(line.unitNumber))
            rows.push_back({unit, line.type, line.status, false});
    if (rows.empty())
        return;
    rows.back().isLatest = true;
    rows.back().isNew = seconds > 0;
    int const last = int(rows.size()) - 1;
    lines->SetRows(std::move(rows));
    entering = lines->ScrollTo(last, ListPlace::Last, seconds);
}

/// Each new line by itself, the oldest first.
void SkillLogView::OnUpdate()
{
    if (battle && area->IsActiveSelf() && shown < battle->surroundings.Told().size() && !entering.IsRunning())
        ShowLines(shown + 1, EnterTime);
}

}
