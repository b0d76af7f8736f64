#include "scenes/hangar/UnitCell.h"

#include "framework/assets/ExternalResources.h"
#include "ui/kit/Marks.h"

namespace ziz {

namespace {

/// A tag without a text isn't there.
void ShowTag(SceneObject& tag, std::string text)
{
    tag.SetActive(!text.empty());
    tag.GetInChildren<Text>(true)->SetText(std::move(text));
}

void ShowPicture(Ref<Image> const& image, std::string const& path)
{
    if (!path.empty())
        ExternalResources::Show(image, path).Forget();
}

}

Task<> UnitCell::Show(ListedUnit const& unit)
{
    id = unit.id;
    back->SetColor(unit.color);
    frame->SetSprite(Marks::Frame(unit.rarity));
    ShowPicture(picture, unit.picture);
    name->SetText(unit.name);
    note->SetText(unit.note);
    kind->SetText(unit.kind);

    worth->SetActive(unit.display == 0);
    ShowTag(*number, unit.number);
    letters->SetActive(unit.number.empty());
    letters->SetSprite(Marks::Letters(unit.rarity));
    stars->Show(unit.stars, unit.hasGoldenStars);
    for (size_t i = 0; i < displays.size(); ++i)
    {
        bool const isShown = int(i) + 1 == unit.display;
        displays[i]->SetActive(isShown);
        if (isShown)
            displays[i]->Show(unit.details);
    }
    ShowMarks(unit);
    return {};
}

void UnitCell::ShowMarks(ListedUnit const& unit)
{
    attribute->SetActive(unit.attribute.has_value());
    if (unit.attribute)
        attribute->Show(*unit.attribute, unit.attributeWorth);
    emblemBase->SetActive(!unit.emblem.empty());
    emblemLine->SetColor(Marks::LineColor(unit.emblemRarity));
    ShowPicture(emblem, unit.emblem);
    // On the chosen one, its button covers these.
    ShowTag(*place, unit.isChosen ? "" : unit.place);
    ShowTag(*news, unit.isChosen ? "" : unit.news);
    ShowTag(*bonus, unit.bonus);
    if (!unit.bonus.empty())
        ExternalResources::ShowOrHide(*bonus->Find("icon")->Get<Image>(), unit.bonusIcon);
    locked->SetActive(unit.isLocked);
    barred->SetActive(unit.isBarred);
    chosen->SetActive(unit.isChosen);
    marked->SetActive(unit.isMarked);
}

}
