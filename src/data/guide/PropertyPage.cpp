#include "data/guide/PropertyPage.h"

#include "data/guide/SkillPage.h"
#include "data/pictures/PicturePaths.h"

namespace data::rt {

PropertyPage PageOf(Master::RandomPropertyRecord const& property)
{
    auto const& text = OrDefault(Master::RandomPropertyDescriptionMaster::GetById(property.descriptionId));
    return {"プロパティ", text.name, text.description, ziz::PicturePaths::RandomProperty(text.iconName), PreviewMovie("RandomProperty", text.movie)};
}

PropertyPage PageOf(PropertyGroup const& group)
{
    auto page = PageOf(*group.properties.front());
    page.name = group.Name();
    page.description = group.Description();
    return page;
}

PropertyPage PageOf(Master::ExtendedWeaponRecord const& weapon)
{
    return {"拡張兵装", weapon.Name(), weapon.description(), ziz::PicturePaths::ExtendedWeapon(weapon.id), PreviewMovie("ExtendedWeapon", weapon.movie())};
}

std::vector<PropertyPage> PossibleProperties(std::vector<Master::RandomPropertyTableRecord const*> const& table)
{
    std::vector<PropertyPage> pages;
    for (auto const& group : PropertyGroupsOf(table))
        pages.push_back(PageOf(group));
    return pages;
}

}
