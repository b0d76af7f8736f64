#include "scenes/hangar/UnitDetails.h"

#include "app/window/DialogManager.h"
#include "data/guide/Figures.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "master/mecha/ExtendedWeapon.h"
#include "master/skill/EffectKinds.h"
#include "ui/details/PropertyWindow.h"

namespace ziz {

CONTENT_COMPONENT(DetailLine)
CONTENT_COMPONENT(DetailPanel)

using data::rt::Character, data::rt::Weapon, data::rt::ZUR;

namespace {

std::vector<UnitDetail> Listed(std::vector<data::rt::SkillPage> const& skills)
{
    std::vector<UnitDetail> listed;
    for (auto const& skill : skills)
        listed.push_back({skill.icon, skill.name, fmt::format("Lv {}", skill.level)});
    return listed;
}

std::vector<UnitDetail> Listed(std::vector<Master::RandomPropertyRecord const*> const& traits)
{
    std::vector<UnitDetail> listed;
    for (auto const* trait : traits)
    {
        auto const& kind = OrDefault(Master::RandomPropertykindMaster::GetById(trait->parameterId));
        auto const unit = Master::IsPercent(SkillParameterKind(trait->parameterId)) ? "%" : "";
        listed.push_back({PicturePaths::RandomProperty(kind.iconName), kind.name, data::rt::PropertyFigure(trait->value()) + unit, trait->award,
                          data::rt::PageOf(*trait)});
    }
    return listed;
}

}

std::vector<UnitDetail> SkillsOf(Character const& pilot) { return Listed(PagesOf(pilot)); }
std::vector<UnitDetail> SkillsOf(ZUR const& zur) { return Listed(PagesOf(zur)); }
std::vector<UnitDetail> TraitsOf(ZUR const& zur) { return Listed(zur.RandomProperties()); }
std::vector<UnitDetail> TraitsOf(Weapon const& weapon) { return Listed(weapon.RandomProperties()); }

std::vector<UnitDetail> ExtrasOf(Weapon const& weapon)
{
    std::vector<UnitDetail> extras;
    for (auto const* extra : {weapon.UniqueExtendedWeapon(), weapon.ExtendedWeapon_1()})
        if (extra)
            extras.push_back({.icon = PicturePaths::ExtendedWeapon(extra->id), .name = extra->Name(), .page = data::rt::PageOf(*extra)});
    return extras;
}

std::string GetKMBFormatText(int64_t value, bool useRichText, std::string_view colour, int fontSize)
{
    if (value < 1000)
        return std::to_string(value);
    struct { int64_t size; std::string_view letter; } const units[] = {{1'000'000'000, "B"}, {1'000'000, "M"}, {1'000, "K"}};
    auto const& unit = *std::ranges::find_if(units, [&](auto const& each) { return value >= each.size; });
    colour = colour.empty() ? "#FFFFFF" : colour;
    fontSize = fontSize == 0 ? 30 : fontSize;

    int64_t const tenths = value / (unit.size / 10);
    auto text = fmt::to_string(tenths / 10);
    if (tenths % 10 != 0)
        text += fmt::format(".{}", tenths % 10);
    return text + (useRichText ? fmt::format("<size={}><color={}>{}</color></size>", fontSize, colour, unit.letter) : std::string(unit.letter));
}

void DetailLine::OnWake()
{
    if (auto* button = Object().Get<Button>())
        button->onClick.Subscribe(*this, [this] { DialogManager::Open<PropertyWindow>(page).Forget(); });
}

void DetailLine::Show(UnitDetail const& detail)
{
    page = detail.page;
    if (!detail.icon.empty())
        ExternalResources::Show(icon, detail.icon).Forget();
    name->SetText(detail.name);
    value->SetText(detail.isAward ? fmt::format("<color=#d10000>{}</color>", detail.value) : detail.value);
    crown->SetActive(detail.isAward);
}

void DetailPanel::Show(std::vector<UnitDetail> const& details)
{
    nothing->SetActive(details.empty());
    for (size_t i = 0; i < lines.size(); ++i)
    {
        lines[i]->SetActive(i < details.size());
        if (i < details.size())
            lines[i]->Show(details[i]);
    }
}

}
