#include "scenes/mypage/PreviewScene.h"

#include "app/scene/Ways.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "scenes/mypage/MyPageScene.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(PreviewView)

using data::rt::Unit;

void PreviewView::OnWake()
{
    costButton->onClick.Subscribe(*this, [this] { Toggle(costPanel); });
    abilityButton->onClick.Subscribe(*this, [this] { Toggle(abilityPanel); });
}

void PreviewView::Toggle(Ref<SceneObject> const& panel)
{
    opened = opened == panel ? nullptr : panel;
    ShowPanels();
}

void PreviewView::ShowPanels()
{
    costPanel->SetActive(opened && opened == costPanel);
    abilityPanel->SetActive(opened && opened == abilityPanel);
    sheet->SetActive(!abilityPanel->IsActiveSelf());
    costButton->SetText(costPanel->IsActiveSelf() ? "閉じる" : "燃料");
    abilityButton->SetText(abilityPanel->IsActiveSelf() ? "閉じる" : "能力とスキル");
}

void PreviewView::Show(Unit const& unit)
{
    auto const& status = RuntimeData::Instance()->userStatus;
    playerName->SetText(status->playerName);
    playerLevel->SetText(fmt::to_string(status.playerLevel()));
    comment->SetText(status->unitComment);
    comment->Object().Parent()->SetActive(!status->unitComment.empty());
    cost->SetText(fmt::to_string(unit.Stamina()));
    ShowPilots(unit);
    ShowMachine(unit);
    unitData->Show(unit);
    ShowPanels();
}

void PreviewView::ShowPilots(Unit const& unit)
{
    pilotPicture->SetActive(unit.character != nullptr);
    pilotPlate->SetActive(unit.character != nullptr);
    if (unit.character)
    {
        auto const& row = unit.character->MasterRow();
        ExternalResources::Show(pilotPicture, PicturePaths::Pilot(row, PilotPicture::Stand)).Forget();
        pilotName->SetText(row.Name());
        pilotLevel->SetText(fmt::format("Lv {}", unit.character->Level()));
        stars->Show(unit.character->ExceedLimitStage());
    }
    support->SetActive(unit.supportCharacter != nullptr);
    supportEmpty->SetActive(!unit.supportCharacter);
    supportName->SetText(unit.supportCharacter ? unit.supportCharacter->MasterRow().Name() : "なし");
    if (unit.supportCharacter)
        ExternalResources::Show(supportIcon, PicturePaths::Pilot(unit.supportCharacter->MasterRow(), PilotPicture::IconS)).Forget();
}

void PreviewView::ShowMachine(Unit const& unit)
{
    zurPicture->SetActive(unit.zur != nullptr);
    zurPlate->SetActive(unit.zur != nullptr);
    if (!unit.zur)
        return;
    ExternalResources::Show(zurPicture, PicturePaths::Zur(unit.zur->MasterRow(), ZurPicture::Illust)).Forget();
    zurName->SetText(unit.zur->MasterRow().Name());
    auto const weapon = unit.zur->GetWeapon();
    weaponPlate->SetActive(weapon != nullptr);
    if (!weapon)
        return;
    weaponName->SetText(weapon->MasterRow().Name());
    weaponFrame->SetColor(Marks::LineColor(weapon->MasterRow().rarity));
    ExternalResources::Show(weaponIcon, PicturePaths::Weapon(weapon->WeaponId(), WeaponPicture::IconS)).Forget();
}

Task<> PreviewScene::Prepare(bool)
{
    view = LoadTemplate<PreviewView>("mypage/Preview", Object());
    view->header->onBack.Subscribe(*this, [this] { Close(); });
    view->closeButton->onClick.Subscribe(*this, [this] { Close(); });
    view->Show(LentUnit());
    if (Argument().loadSceneCallback)
        Argument().loadSceneCallback();
    co_return;
}

void PreviewScene::Close()
{
    if (Argument().unloadSceneCallback)
        Argument().unloadSceneCallback();
    Ways::Back(Object());
}

}
