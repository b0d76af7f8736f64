#include "scenes/profile/ZurProfileScene.h"

#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/Dictionary.h"
#include "framework/assets/ExternalResources.h"
#include "master/LimitStages.h"
#include "master/mecha/Zur.h"
#include "platform/content/Template.h"
#include "scenes/profile/FirstSkills.h"
#include "ui/PictureWindow.h"
#include "ui/kit/Marks.h"

#include <set>

namespace ziz {

CONTENT_COMPONENT(ZurGauge)
CONTENT_COMPONENT(ZurProfile)

namespace {

constexpr int mostDurable = 600, mostReload = 60;

/// As it leaves its works, for the hall: nobody needs to own it.
data::rt::ZUR NewZur(int zurId)
{
    data::rt::ZUR zur;
    zur.Init(std::make_shared<UserZur>(UserZur{.zurId = zurId}));
    return zur;
}

/// What it can be given at any of its stages.
std::vector<Master::RandomPropertyTableRecord const*> PropertiesOf(int zurId)
{
    std::vector<Master::RandomPropertyTableRecord const*> table;
    std::set<int> known;
    for (auto const* stage : Master::ZurMaster::GetByZurId(zurId))
        if (known.insert(stage->randomPropertyTableId).second)
            for (auto const* row : Master::ZurRandomPropertyMaster::GetByTableId(stage->randomPropertyTableId))
                table.push_back(row);
    return table;
}

}

void ZurGauge::Show(int shown, int most)
{
    value->SetText(fmt::to_string(shown));
    fill->SetFillAmount(float(shown) / float(most));
}

void ZurProfile::Prepare(int zurId, bool isFromCollection)
{
    touch.emplace();
    for (auto const& element : data::rt::Dictionary(data::rt::Catalogue::Zurs).elements)
        all.push_back(element.masterId);
    showMaxButton->SetActive(isFromCollection);
    showMaxButton->onClick.Subscribe(*this, [this] { ShowBest(true); });
    hideMaxButton->onClick.Subscribe(*this, [this] { ShowBest(false); });
    previousButton->onClick.Subscribe(*this, [this] { Step(-1); });
    nextButton->onClick.Subscribe(*this, [this] { Step(1); });
    enlargeButton->onClick.Subscribe(*this, [this] {
        DialogManager::Open<PictureWindow>(PicturePaths::Zur(shownId, ZurPicture::Illust), PictureZoom{.smallest = 1, .largest = 1.5f}).Forget();
    });
    pages->Initialize(0, [this](int chosen, int) {
        propertyPage->SetActive(chosen == 0);
        historyPage->SetActive(chosen == 1);
        ways->SetActive(chosen == 2);
    });
    if (auto const* zur = Master::ZurMaster::GetById(zurId, Master::LastLimitStage))
        Show(*zur);
    hall->RaiseCrane();
}

void ZurProfile::ShowBest(bool isShown)
{
    values->SetActive(isShown);
    showMaxButton->SetActive(!isShown);
}

void ZurProfile::Enter()
{
    if (std::exchange(hasEntered, true))
        return;  // it comes back from its help
    SoundUtility::PlaySE(SEType::ZurAnimation);
    hall->StartCraneAnimation();
}

void ZurProfile::Show(Master::ZurRecord const& zur)
{
    shownId = zur.zurId;
    hall->SetupZurForCurrentCrane(NewZur(zur.zurId));
    modelNumber->SetText(fmt::format("No.{}　{}", zur.dictionaryNumber, zur.modelNumber()));
    enlargeButton->SetActive(!PicturePaths::Zur(zur, ZurPicture::Illust).empty());
    rarity->SetSprite(Marks::Letters(zur.rarity));
    generation->SetText(fmt::format("第{}世代", zur.generation));
    ExternalResources::Show(weaponKind, PicturePaths::WeaponKind(zur.weaponKind, WeaponKindPicture::Icon)).Forget();
    zurName->SetText(zur.Name());
    measures->SetText(fmt::format("{}　{}", zur.deploymentYear(), zur.overallHeight()));
    auto const best = zur.exceedLimitStageMaxParameters();
    durability->Show(best[0], mostDurable);
    reload->Show(best[2], mostReload);
    using enum data::rt::SkillSlot;
    auto const first = FirstSkills({{ZurSkill, zur.zurSkillId}, {ZurPassive1, zur.passiveSkillId_1}, {ZurPassive2, zur.passiveSkillId_2}});
    skills->Show(first);
    ShowPages(zur);
}

void ZurProfile::ShowPages(Master::ZurRecord const& zur)
{
    properties->Show(data::rt::PossibleProperties(PropertiesOf(zur.zurId)), [](PropertyCell& cell, auto const& page) { cell.Show(page); });
    propertyPage->SetVerticalPosition(1);
    history->SetText(zur.description());
    ways->Show({ItemContainerType::Zur, zur.zurId, 1});
}

/// From the last the first one follows. The cranes take their time.
void ZurProfile::Step(int by)
{
    if (hall->IsSliding())
        return;
    auto const shown = std::ranges::find(all, shownId);
    size_t const next = shown == all.end() ? 0 : size_t(shown - all.begin()) + all.size() + size_t(by);
    auto const* zur = Master::ZurMaster::GetById(all[next % all.size()], Master::LastLimitStage);
    if (!zur)
        return;
    SoundUtility::PlaySE(SEType::ZurAnimation);
    by < 0 ? hall->OnLeftArrow() : hall->OnRightArrow();
    Show(*zur);
}

Task<> ZurProfileScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    constexpr int fromCollection = 431, fromElsewhere = 430;
    view = LoadTemplate<ZurProfile>("profile/Zur", Object());
    view->header->helpId = Argument().fromDictionary ? fromCollection : fromElsewhere;
    view->Prepare(Argument().masterZurId, Argument().fromDictionary);
    co_return;
}

void ZurProfileScene::Enter(bool)
{
    view->Enter();
}

Task<> ZurProfileScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
