#include "scenes/unit/ZurPageScene.h"

#include "app/scene/SceneManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::SkillPage, data::rt::SkillSlot, data::rt::Weapon, data::rt::ZUR;

CONTENT_COMPONENT(ZurPageView)

void ZurPageView::Show(ZUR const& zur)
{
    auto const& master = zur.MasterRow();
    ExternalResources::Show(machine, PicturePaths::Zur(master, ZurPicture::Illust)).Forget();
    rarity->SetSprite(Marks::Letters(master.rarity));
    zurName->SetText(master.Name());
    note->SetText(fmt::format("第{}世代　燃料 {}", master.generation, zur.Stamina()));
    stars->Show(zur.ExceedLimitStage());
    std::array const shown{std::pair("耐久", zur.Durable()), std::pair("機動", int(zur.Mobility())), std::pair("装填", zur.Reload())};
    values->Show(shown, [](PilotValue& row, auto const& one) { row.Show(one.first, one.second); });

    std::vector<SkillPage> built;
    for (auto const slot : {SkillSlot::ZurSkill, SkillSlot::ZurPassive1, SkillSlot::ZurPassive2})
        if (auto page = PageOf(zur, slot); !page.IsEmpty())
            built.push_back(std::move(page));
    skills->Show(built);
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
    Object().GetOrAdd<Canvas>();
    view = LoadTemplate<ZurPageView>("unit/Zur", Object());
    view->header->onBack.Subscribe(*this, [this] { Close(); });
    view->previousButton->onClick.Subscribe(*this, [this] { Step(-1); });
    view->nextButton->onClick.Subscribe(*this, [this] { Step(1); });
    bool const hasOthers = Argument().zurIdList.size() > 1;
    view->previousButton->SetActive(hasOthers);
    view->nextButton->SetActive(hasOthers);
    Show();
    if (Argument().loadSceneCallback)
        Argument().loadSceneCallback();
    co_return;
}

Task<> ZurPageScene::Leave()
{
    if (Argument().unloadSceneCallback)
        Argument().unloadSceneCallback(false);
    co_return;
}

void ZurPageScene::Show()
{
    if (auto const zur = RuntimeData::Instance()->GetZur(Argument().zurId))
        view->Show(*zur);
}

/// From the last ZUR of the list the first one follows.
void ZurPageScene::Step(int by)
{
    auto const& all = Argument().zurIdList;
    auto const shown = std::ranges::find(all, Argument().zurId);
    auto const index = shown == all.end() ? 0 : size_t(shown - all.begin()) + all.size() + size_t(by);
    Argument().zurId = all[index % all.size()];
    Show();
}

/// Over another screen the page gives way to it, else the player goes back.
void ZurPageScene::Close()
{
    auto& scenes = SceneManager::Instance();
    auto const opener = Argument().prevScene;
    if (scenes.IsSceneLoaded(opener) && scenes.FindAppendSceneInstance(Object()))
        scenes.UnloadTransition(opener, Object());
    else
        scenes.TransitionBack();
}

}
