#include "scenes/organize/UnitStatusData.h"

#include "data/guide/PropertyPage.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "rules/UnitStatus.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(UnitStatusData)

using data::rt::SkillPage, data::rt::SkillSlot, data::rt::Unit, data::rt::ZUR;

namespace {

/// The pilot's own.
std::vector<SkillPage> SkillsOf(Unit const& unit) { return PagesOf(*unit.character, {SkillSlot::PilotSkill, SkillSlot::PilotPassive}); }

/// What his support adds.
std::vector<SkillPage> AddedTo(Unit const& unit)
{
    return unit.supportCharacter ? PagesOf(*unit.supportCharacter, {SkillSlot::SupportPassive}) : std::vector<SkillPage>();
}

std::string Head(std::string_view kind, std::string_view name) { return fmt::format("\n{}\n<color=#fbf3e4>{}</color>\n\n", kind, name); }

std::string Told(std::vector<SkillPage> const& skills)
{
    std::string text;
    for (auto const& skill : skills)
        text += fmt::format("{}\n<color=#fbf3e4>{} Lv{}</color>\n\n{}\n\n", ToLabelName(skill.slot), skill.name, skill.level, skill.description);
    return text;
}

/// Those of a kind are added up.
std::string Told(std::vector<Master::RandomPropertyRecord const*> const& properties)
{
    std::string text = properties.empty() ? "" : "ランダムプロパティ\n";
    for (auto const& figure : Battle::StatusOf(properties))
        if (figure.value != 0)
            text += fmt::format("{} <color=#7fe0a0>{}</color>\n", figure.name, figure.PropertyText());
    return text;
}

std::string Told(data::rt::Weapon const& weapon)
{
    std::string text;
    for (auto const* extra : {weapon.UniqueExtendedWeapon(), weapon.ExtendedWeapon_1()})
        if (extra)
            text += fmt::format("{}<color=#fbf3e4>{}</color>\n\n{}\n\n", text.empty() ? "拡張兵装\n" : "", extra->Name(), data::rt::PageOf(*extra).description);
    return text + Told(weapon.RandomProperties());
}

/// Everyone and everything of the unit, one after the other, and what they add up to.
std::string Explain(Unit const& unit)
{
    auto text = Head("操縦士", unit.character->MasterRow().Name()) + Told(SkillsOf(unit));
    if (unit.supportCharacter)
        text += Head("サポート", unit.supportCharacter->MasterRow().Name()) + Told(AddedTo(unit));
    if (unit.zur)
    {
        auto const weapon = unit.zur->GetWeapon();
        text += Head("機体", unit.zur->MasterRow().Name()) + Told(PagesOf(*unit.zur)) + Told(unit.zur->RandomProperties());
        text += Head("兵装", weapon->MasterRow().Name()) + Told(*weapon);
    }
    text += "\n<size=50>STATUS</size>\n";
    for (auto const& figure : Battle::StatusOf(unit))
        if (figure.value != 0)
            text += fmt::format("{} <color=#7fe0a0>{}</color>\n", figure.name, figure.StatusText());
    return text;
}

}

void UnitStatusData::OnWake()
{
    scroll->onValueChanged.Subscribe(*this, [this](glm::vec2 position) { arrow->SetActive(position.y > 0.01f); });
}

void UnitStatusData::Show(Unit const& unit)
{
    empty->SetActive(!unit.character);
    filled->SetActive(unit.character != nullptr);
    if (!unit.character)
        return;
    auto const& pilot = *unit.character;
    charaText->SetText(pilot.MasterRow().Name());
    level->SetText(fmt::format("Lv {}", pilot.Level()));
    line->SetColor(Marks::LineColor(pilot.MasterRow().rarity));
    ExternalResources::Show(charaImage, PicturePaths::Pilot(pilot.MasterRow(), PilotPicture::IconS)).Forget();

    auto learnt = SkillsOf(unit);
    std::ranges::move(AddedTo(unit), std::back_inserter(learnt));
    skills->Show(learnt);
    zur->SetActive(unit.zur != nullptr);
    if (unit.zur)
    {
        auto const built = PagesOf(*unit.zur);
        zurSkills->Show(built | std::views::take(1));
        ExternalResources::Show(zurImage, PicturePaths::Zur(unit.zur->MasterRow(), ZurPicture::IconS)).Forget();
        ShowWeapon(*unit.zur->GetWeapon());
    }
    ShowValues(*values, unit.PilotParam());
    explanation->SetText(Explain(unit));
}

void UnitStatusData::ShowWeapon(data::rt::Weapon const& weapon)
{
    ExternalResources::Show(weaponImage, PicturePaths::WeaponKind(weapon.MasterRow().weaponKind, WeaponKindPicture::Icon)).Forget();
    weaponText->SetText(weapon.MasterRow().Name());
    weaponTrait->SetText(Battle::FirstPropertyOf(weapon));
}

}
