#include "battle/hud/PilotPanel.h"

#include "app/sound/Sound.h"
#include "battle/hud/PilotPictures.h"
#include "battle/hud/TutorialGuide.h"
#include "framework/assets/ExternalResources.h"
#include "master/skill/ZurSkill.h"
#include "ui/kit/Marks.h"

namespace ziz::Battle {

CONTENT_COMPONENT(PilotPanel)

namespace {

constexpr float LowHp = 0.3f;

template <class Table>
std::string SkillPicture(SkillStats const& skill)
{
    auto const* row = Table::GetById(skill.id);
    return row ? PicturePaths::Skill(row->icon) : "";
}

}

void PilotPanel::Show(BattleContext& battle, UnitStats const& unit)
{
    stats = &unit;
    button->Show(battle, unit.unitNumber);
    Object().Get<Button>()->onClick.Subscribe(*this, [this] { Play("PushButton", Layer::Push); });
    ShowPilot(*pilotIcon, unit, PilotPicture::IconBattle);
    pilotName->SetText(PilotName(unit));
    attribute->Show(unit.attribute, unit.attributeCoef, AttributeMark::AnyStep);
    skillName->SetText(SkillName(unit));
    ShowSkills();

    barrierGauge->SetActive(false);
    ready->SetActive(false);
    readyFrame->SetActive(false);
    guide->SetActive(false);
    leading->SetActive(false);
    coolTime->SetActive(false);
    ShowPilotSkill(0);
    ShowChoice(false, false);
    if (auto const* fighter = battle.units->Find(unit.unitNumber))
        Update(*fighter, false);
    else
        ShowHp(0);
}

void PilotPanel::ShowSkills()
{
    ExternalResources::Show(skillIcon, SkillPicture<Master::CharacterSkillMaster>(stats->pilotSkill)).Forget();
    ExternalResources::Show(weaponIcon, WeaponPictureOf(*stats)).Forget();
    zURSkillIcon->SetPicture(SkillPicture<Master::ZurSkillMaster>(stats->zurSkill));

    std::vector pictures{PicturePaths::ExtendedWeapon(stats->uniqueExtendedWeapon.id)};
    for (auto const& weapon : stats->extendedWeapons)
        pictures.push_back(PicturePaths::ExtendedWeapon(weapon.id));
    zURExpandWeaponSkillIcon->Show(std::move(pictures));
}

void PilotPanel::Update(PlayerUnit const& unit, bool isAnyoneChoosing)
{
    auto const gauges = unit.Gauges();
    ShowHits(unit.CurrentHp(), gauges.barrier);
    ShowHp(unit.HpShare());
    barrierGauge->Set(gauges.barrier);
    leading->SetActive(unit.IsPosession());
    ShowPilotSkill(unit.IsDead() ? 0 : gauges.pilotSkill);
    if (bool const isUsing = unit.IsViewCharacterSkillCutIn(); std::exchange(isUsingSkill, isUsing) != isUsing && isUsing)
        Play("PilotSkillActive", Layer::Skill);
    ShowWeapons(gauges);
    coolTime->SetActive(gauges.isZurSkillHeld && !unit.IsDead());
    ShowChoice(isAnyoneChoosing, unit.IsSkillRegionSelect());
}

void PilotPanel::ShowHits(int hp, float barrier)
{
    bool const isHurt = hp < std::exchange(lastHp, hp), isHeldOff = barrier < std::exchange(lastBarrier, barrier) && barrier > 0;
    if (isHurt || isHeldOff)
        Play("PilotDamage", Layer::Damage);
}

/// Without hit points there is no signal.
void PilotPanel::ShowHp(float share)
{
    hpGauge->SetFillAmount(share);
    hpGauge->SetColor(*ParseColor(share < LowHp ? "loss" : "good"));
    bool const isLost = share <= 0;
    noSignal->SetActive(isLost);
    pilotIcon->SetActive(!isLost);
    zURSkillIcon->SetActive(!isLost);
    zURExpandWeaponSkillIcon->SetActive(!isLost && zURExpandWeaponSkillIcon->HasWeapons());
}

void PilotPanel::ShowPilotSkill(float share)
{
    skillGauge->SetFillAmount(share);
    bool const isReady = share >= 1;
    if (ready->Object().IsActiveSelf() == isReady)
        return;
    ready->SetActive(isReady);
    readyFrame->SetActive(isReady);
    skillGauge->SetColor(*ParseColor(isReady ? "lamp" : "sky"));
    if (!isReady)
        return;
    Play("PilotSkillReady", Layer::Skill);
    Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_skill_ready"});
}

void PilotPanel::ShowWeapons(UnitGauges const& gauges)
{
    zURSkillIcon->SetShare(gauges.zurSkill);
    zURSkillIcon->SetRunning(gauges.isZurSkillRunning);
    zURExpandWeaponSkillIcon->Update(gauges.weapons);
}

void PilotPanel::ShowChoice(bool isAnyones, bool isOwn)
{
    dimmer->SetActive(isAnyones && !isOwn);
    ready->alpha = isAnyones && !isOwn ? 0.3f : 1;
    cancel->SetActive(isOwn);
}

void PilotPanel::SetTutorialPilotSkillButton(ButtonMark mark)
{
    bool const isMarked = mark != ButtonMark::None;
    LiftAboveMask(Object(), isMarked);
    guide->SetActive(isMarked);
    if (isMarked)
        guide->Play(mark == ButtonMark::Swipe ? "Swipe" : "Tap");
    Play(isMarked ? "TutorialPilotSkillReady" : "Unready", Layer::Skill);
}

void PilotPanel::MarkAttribute(bool isMarked)
{
    LiftAboveMask(attribute->Object(), isMarked);
    attribute->Object().Find("flash")->SetActive(isMarked);
}

void PilotPanel::SetLeaderLevelSyncFrame(bool isShown, AttributeType leaderAttribute)
{
    leaderLevelSync->SetActive(isShown);
    leaderLevelSync->SetColor(Marks::LevelSyncFrameColor(leaderAttribute));
}

}
