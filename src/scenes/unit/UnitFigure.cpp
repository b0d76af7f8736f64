#include "scenes/unit/UnitFigure.h"

#include "data/pictures/PicturePaths.h"
#include "data/user/UserData.h"
#include "framework/assets/ExternalResources.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(UnitFigure)

void UnitFigure::Show(data::rt::Character const& pilot)
{
    auto const& master = pilot.MasterRow();
    ExternalResources::Show(person, PicturePaths::Pilot(master, PilotPicture::Stand)).Forget();
    attribute->SetActive(true);
    attribute->Show(master.attribute, master.attributeCoef);
    ShowRank(master.rarity, master.Name(), pilot.ExceedLimitStage(), pilot.IsLeaderLevelSync() && !UserData::Instance()->IsLending(*pilot.UserData()));
    SetNote(fmt::format("{}　燃料 {}", Marks::AlbumNumber(master.albumId, master.albumType), pilot.Stamina()));
}

void UnitFigure::Show(data::rt::ZUR const& zur)
{
    auto const& master = zur.MasterRow();
    ExternalResources::Show(person, PicturePaths::Zur(master, ZurPicture::Illust)).Forget();
    attribute->SetActive(false);
    ShowRank(master.rarity, master.Name(), zur.ExceedLimitStage());
    SetNote(fmt::format("第{}世代　燃料 {}", master.generation, zur.Stamina()));
}

void UnitFigure::ShowRank(Rarity shown, std::string name, int stage, bool isGolden)
{
    constexpr float faint = 0.22f;
    rays->SetColor(Marks::LineColor(shown));
    rays->SetAlpha(faint);
    rarity->SetSprite(Marks::Letters(shown));
    unitName->SetText(std::move(name));
    stars->Show(stage, isGolden);
}

}
