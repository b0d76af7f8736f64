#include "scenes/organize/UnitStatusData.h"

#include "data/guide/PropertyPage.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "rules/UnitStatus.h"
#include "scenes/hangar/UnitDetails.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(UnitStatusData)

using data::rt::SkillPage, data::rt::SkillSlot, data::rt::Unit, data::rt::ZUR;

namespace {

std::vector<SkillPage> PagesOf(auto const& owner, std::initializer_list<SkillSlot> slots)
{
    std::vector<SkillPage> pages;
    for (auto const slot : slots)
        if (auto page = owner ? PageOf(*owner, slot) : SkillPage(); !page.IsEmpty())
            pages.push_back(std::move(page));
    return pages;
}

/// The pilot's own skills, and what his support adds.
std::vector<SkillPage> SkillsOf(Unit const& unit)
{
    auto skills = PagesOf(unit.character, {SkillSlot::PilotSkill, SkillSlot::PilotPassive});
    std::ranges::move(PagesOf(unit.supportCharacter, {SkillSlot::SupportPassive}), std::back_inserter(skills));
    return skills;
}

std::string Explained(std::string_view kind, std::string_view name, std::string_view description)
{
    return fmt::format("{}\n<color=#fbf3e4>{}</color>\n{}\n\n", kind, name, description);
}

/// The support is named nowhere else.
std::string KindOf(SkillPage const& skill, Unit const& unit)
{
    std::string const kind(ToLabelName(skill.slot));
    return skill.slot == SkillSlot::SupportPassive ? fmt::format("サポート {}\n{}", unit.supportCharacter->MasterRow().Name(), kind) : kind;
}

/// What a machine or a weapon came with by chance.
std::string Traits(std::string_view owner, std::vector<UnitDetail> const& traits)
{
    std::string text;
    for (auto const& trait : traits)
        text += fmt::format("{} <color=#7fe0a0>{}</color>\n", trait.name, trait.value);
    return text.empty() ? text : fmt::format("{}\n<color=#fbf3e4>ランダムプロパティ</color>\n{}\n", owner, text);
}

std::string Explain(Unit const& unit, std::vector<SkillPage> const& skills, std::vector<SkillPage> const& zurSkills)
{
    std::string text;
    for (auto const* pages : {&skills, &zurSkills})
        for (auto const& page : *pages)
            text += Explained(KindOf(page, unit), fmt::format("{} Lv{}", page.name, page.level), page.description);
    if (unit.zur)
    {
        text += Traits(unit.zur->MasterRow().Name(), TraitsOf(*unit.zur));
        auto const weapon = unit.zur->GetWeapon();
        for (auto const* extra : {weapon->UniqueExtendedWeapon(), weapon->ExtendedWeapon_1()})
            if (extra)
                text += Explained("拡張兵装", extra->Name(), data::rt::PageOf(*extra).description);
        text += Traits(weapon->MasterRow().Name(), TraitsOf(*weapon));
    }
    text += "<color=#fbf3e4>STATUS</color>\n";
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

    auto const learnt = SkillsOf(unit), built = PagesOf(unit.zur, {SkillSlot::ZurSkill, SkillSlot::ZurPassive1, SkillSlot::ZurPassive2});
    skills->Show(learnt);
    zur->SetActive(unit.zur != nullptr);
    zurSkills->Show(built | std::views::take(1));
    if (unit.zur)
    {
        ExternalResources::Show(zurImage, PicturePaths::Zur(unit.zur->MasterRow(), ZurPicture::IconS)).Forget();
        ShowWeapon(*unit.zur->GetWeapon());
    }
    ShowValues(*values, unit.PilotParam());
    explanation->SetText(Explain(unit, learnt, built));
}

void UnitStatusData::ShowWeapon(data::rt::Weapon const& weapon)
{
    ExternalResources::Show(weaponImage, PicturePaths::WeaponKind(weapon.MasterRow().weaponKind, WeaponKindPicture::Icon)).Forget();
    weaponText->SetText(weapon.MasterRow().Name());
    weaponTrait->SetText(Battle::FirstPropertyOf(weapon));
}

}
