#include "scenes/unit/ZurPageScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/SkillReinforcementSceneArgument.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "app/scene/argument/ZurLimitBreakSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/WindowUtility.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/growth/GrowingUnit.h"
#include "scenes/growth/TraitWindows.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::SkillPage, data::rt::SkillSlot, data::rt::Weapon, data::rt::ZUR;

CONTENT_COMPONENT(ZurPageView)

void ZurPageView::Show(ZUR const& zur)
{
    auto const& master = zur.MasterRow();
    hall->SetupZurForCurrentCrane(zur);
    rarity->SetSprite(Marks::Letters(master.rarity));
    zurName->SetText(master.Name());
    note->SetText(fmt::format("第{}世代　燃料 {}", master.generation, zur.Stamina()));
    stars->Show(zur.ExceedLimitStage());
    std::array const shown{std::pair("耐久", zur.Durable()), std::pair("機動", int(zur.Mobility())), std::pair("装填", zur.Reload())};
    values->Show(shown, [](UnitValue& row, auto const& one) { row.Show(one.first, one.second); });

    std::vector<SkillPage> built;
    for (auto const slot : {SkillSlot::ZurSkill, SkillSlot::ZurPassive1, SkillSlot::ZurPassive2})
        if (auto page = PageOf(zur, slot); !page.IsEmpty())
            built.push_back(std::move(page));
    skills->Show(built);
    ShowTraits(*traits, zur.RandomProperties());
    ShowWeapon(*zur.GetWeapon());
}

void ZurPageView::ShowWeapon(Weapon const& weapon)
{
    auto const& master = weapon.MasterRow();
    ExternalResources::Show(weaponPicture, PicturePaths::Weapon(weapon.WeaponId(), WeaponPicture::IconM)).Forget();
    weaponRarity->SetSprite(Marks::Letters(master.rarity));
    weaponName->SetText(master.Name());
    weaponLevel->SetText(fmt::format("Lv {}", weapon.Level()));
}

Task<> ZurPageScene::Prepare(bool)
{
    Open("unit/Zur", Argument().zurIdList.size() > 1);
    view->weaponButton->SetInteractable(!IsReadOnly());
    view->weaponButton->onClick.Subscribe(*this, [this] { ChooseWeapon(); });
    view->traitButton->OnClick(*this, &ZurPageScene::DrawTraits);
    view->skillButton->onClick.Subscribe(*this, [this] {
        SkillReinforcementSceneArgument argument;
        argument.zurId = Argument().zurId;
        SceneManager::OpenAbove(std::move(argument));
    });
    view->limitButton->onClick.Subscribe(*this, [this] {
        ZurLimitBreakSceneArgument argument;
        argument.zurId = Argument().zurId;
        SceneManager::OpenAbove(std::move(argument));
    });
    co_return;
}

Task<> ZurPageScene::OnTransition()
{
    view->hall->CorrectCranePosition();
    co_return;
}

void ZurPageScene::Enter(bool)
{
    SoundUtility::PlaySE(SEType::ZurAnimation);
    view->hall->StartCraneAnimation();
}

void ZurPageScene::Show()
{
    auto const zur = RuntimeData::Instance()->GetZur(Argument().zurId);
    if (!zur)
        return;
    view->Show(*zur);
    view->growth->SetActive(!IsReadOnly());
    view->traitButton->SetActive(!IsReadOnly() && zur->MasterRow().randomPropertyTableId != 0);
    view->limitBadge->SetText(GrowingUnit(0, zur->Id()).CanBreakLimit() ? "!" : "");
}

Task<> ZurPageScene::DrawTraits() { return ziz::DrawTraits(Argument().zurId); }

void ZurPageScene::ChooseWeapon()
{
    if (data::rt::IsOnSortie(Argument().zurId))
        return WindowUtility::Tell("出撃中のため、兵装を変更できません。").Forget();
    WeaponListSceneArgument argument;
    argument.prevScene = Scenes::Hunger_ZurParameter;
    argument.zurId = Argument().zurId;
    argument.unloadSceneCallback = [this](bool) { Show(); };
    SceneManager::OpenAbove(std::move(argument));
}

void ZurPageScene::Step(int by)
{
    auto const& all = Argument().zurIdList;
    SoundUtility::PlaySE(SEType::ZurAnimation);
    by < 0 ? view->hall->OnLeftArrow() : view->hall->OnRightArrow();
    Argument().zurId = Neighbour(all, std::ranges::find(all, Argument().zurId), by);
    Show();
}

}
