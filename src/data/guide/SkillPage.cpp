#include "data/guide/SkillPage.h"

#include "data/pictures/PicturePaths.h"

namespace data::rt {

namespace {

enum class Family { Pilot, Zur, Passive };

Family FamilyOf(SkillSlot slot)
{
    return slot == SkillSlot::PilotSkill ? Family::Pilot : slot == SkillSlot::ZurSkill ? Family::Zur : Family::Passive;
}

/// Calls `use` with the table of the place's skills.
template <class Use>
auto WithTable(SkillSlot slot, Use use)
{
    switch (FamilyOf(slot))
    {
    case Family::Pilot: return use(std::type_identity<Master::CharacterSkillMaster>(), "CharacterSkill");
    case Family::Zur: return use(std::type_identity<Master::ZurSkillMaster>(), "ZurSkill");
    default: return use(std::type_identity<Master::PassiveSkillMaster>(), "PassiveSkill");
    }
}

using Text = Master::SkillDescriptionRecord;

/// A text that is missing gives way to that of the rank's first level, then to the first of all.
Text const& TextOf(std::vector<Text const*> const& texts, int rank, int level)
{
    for (int const shown : {level, 1})
        for (auto const* text : texts)
            if (text->rank == rank && text->level == shown)
                return *text;
    return Master::OrDefault(texts.empty() ? nullptr : texts.front());
}

/// Each rank has one.
std::string_view MovieOf(std::vector<Text const*> const& texts, int rank)
{
    auto const found = std::ranges::find(texts, rank, &Text::rank);
    return found == texts.end() ? std::string_view() : (*found)->moivie;
}

template <class Row>
SkillPage PageOfRow(SkillSlot slot, Row const* skill, int level)
{
    return skill ? PageOf(slot, skill->skillId, skill->rank, level) : SkillPage{.slot = slot};
}

}

SkillPage PageOf(SkillSlot slot, int skillId, int rank, int level)
{
    SkillPage page{.slot = slot};
    WithTable(slot, [&]<class Table>(std::type_identity<Table>, std::string_view folder) {
        rank = std::clamp(rank, 1, std::max(Table::GetSkillRankMax(skillId), 1));
        level = std::clamp(level, 1, HighestSkillLevel);
        auto const* skill = Table::GetBySkillId(skillId, rank, level);
        if (!skill)
            skill = Table::GetBySkillId(skillId, rank, 1);
        if (!skill)
            return;
        auto const texts = skill->Texts();
        auto const& text = TextOf(texts, rank, level);
        page = {slot, skillId, rank, level, skill->Name(), text.description, text.simpleDescription, ziz::PicturePaths::Skill(skill->icon),
                PreviewMovie(folder, MovieOf(texts, rank))};
    });
    return page;
}

SkillPage PageOf(Character const& pilot, SkillSlot slot)
{
    auto const level = [&](int UserCharacter::*member) { return pilot.UserData() ? pilot.UserData().get()->*member : 1; };
    switch (slot)
    {
    case SkillSlot::PilotSkill: return PageOfRow(slot, pilot.characterSkill(), level(&UserCharacter::characterSkillLv));
    case SkillSlot::PilotPassive: return PageOfRow(slot, pilot.passiveSkill(), level(&UserCharacter::passiveSkillLv));
    case SkillSlot::SupportPassive: return PageOfRow(slot, pilot.exPassiveSkill(), level(&UserCharacter::exPassiveSkillLv));
    default: return {.slot = slot};
    }
}

SkillPage PageOf(ZUR const& zur, SkillSlot slot)
{
    auto const level = [&](int UserZur::*member) { return zur.UserData() ? zur.UserData().get()->*member : 1; };
    switch (slot)
    {
    case SkillSlot::ZurSkill: return PageOfRow(slot, zur.ZurSkill(), level(&UserZur::zurSkillLv));
    case SkillSlot::ZurPassive1: return PageOfRow(slot, zur.passiveSkill_1(), level(&UserZur::passiveSkillLv_1));
    case SkillSlot::ZurPassive2: return PageOfRow(slot, zur.passiveSkill_2(), level(&UserZur::passiveSkillLv_2));
    default: return {.slot = slot};
    }
}

static std::vector<SkillPage> PagesIn(auto const& unit, std::initializer_list<SkillSlot> slots)
{
    std::vector<SkillPage> pages;
    for (auto const slot : slots)
        if (auto page = PageOf(unit, slot); !page.IsEmpty())
            pages.push_back(std::move(page));
    return pages;
}

std::vector<SkillPage> PagesOf(Character const& pilot, std::initializer_list<SkillSlot> slots) { return PagesIn(pilot, slots); }

std::vector<SkillPage> PagesOf(ZUR const& zur) { return PagesIn(zur, {SkillSlot::ZurSkill, SkillSlot::ZurPassive1, SkillSlot::ZurPassive2}); }

int HighestRank(SkillSlot slot, int skillId)
{
    return WithTable(slot, [&]<class Table>(std::type_identity<Table>, std::string_view) { return Table::GetSkillRankMax(skillId); });
}

std::string PreviewMovie(std::string_view folder, std::string_view name)
{
    bool const isNone = name.empty() || name == "CPSKILL000" || name == "moviepath";
    return isNone ? "" : fmt::format("Movies/SkillPreview/{}/{}.webm", folder, name);
}

}
