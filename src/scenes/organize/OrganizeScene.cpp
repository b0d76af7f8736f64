#include "scenes/organize/OrganizeScene.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/scene/argument/SupportCharacterListSceneArgument.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/BestSquad.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

CONTENT_COMPONENT(OrganizePlace)

using data::rt::Group;

namespace {

void SetLabel(Button& button, std::string text)
{
    button.Object().GetInChildren<Text>(true)->SetText(std::move(text));
}

void ShowPicture(Ref<Image> const& image, std::string const& path)
{
    image->SetActive(!path.empty());
    if (!path.empty())
        ExternalResources::Show(image, path).Forget();
}

int64_t& Held(LocalOrg& unit, OrganizeItem item)
{
    switch (item)
    {
    case OrganizeItem::Support: return unit.supportId;
    case OrganizeItem::ZUR: return unit.zurId;
    case OrganizeItem::Weapon: return unit.weaponId;
    default: return unit.characterId;
    }
}

void OpenList(OrganizeItem item, LocalOrg const& unit)
{
    if (item == OrganizeItem::Character)
    {
        CharacterListSceneArgument argument;
        argument.fromScene = Scenes::Organize;
        SceneManager::OpenAbove(std::move(argument));
    }
    else if (item == OrganizeItem::Support && unit.characterId)
    {
        SupportCharacterListSceneArgument argument;
        argument.fromScene = Scenes::Organize;
        argument.characterId = unit.characterId;
        argument.supportId = unit.supportId;
        SceneManager::OpenAbove(std::move(argument));
    }
    else if (item == OrganizeItem::ZUR)
    {
        ZurListSceneArgument argument;
        argument.transitionType = ZurListTransitionType::FromOrganize;
        SceneManager::OpenAbove(std::move(argument));
    }
    else if (auto const zur = RuntimeData::Instance()->GetZur(unit.zurId); zur && item == OrganizeItem::Weapon)
    {
        WeaponListSceneArgument argument;
        argument.prevScene = Scenes::Organize;
        argument.zurId = unit.zurId;
        argument.zurWeaponKind = zur->MasterRow().weaponKind;
        argument.weaponId = unit.weaponId;
        SceneManager::OpenAbove(std::move(argument));
    }
}

}

void OrganizeViewModel::Take(std::array<data::rt::Unit, Group::Size> const& units)
{
    for (size_t i = 0; i < places.size(); ++i)
    {
        auto const& unit = units[i];
        places[i] = {.characterId = unit.character ? unit.character->Id() : 0,
                     .supportId = unit.supportCharacter ? unit.supportCharacter->Id() : 0,
                     .zurId = unit.zur ? unit.zur->Id() : 0,
                     .weaponId = unit.zur ? unit.zur->UserWeaponId() : 0};
    }
    onChange.Send();
}

void OrganizeViewModel::Load(int groupNumber)
{
    group = groupNumber;
    isChanged = false;
    Take(RuntimeData::Instance()->groups[group - 1].units);
}

void OrganizeViewModel::FillBest()
{
    isChanged = true;
    Take(data::rt::BestSquad(RuntimeData::Instance()->groups[group - 1].units));
}

Task<bool> OrganizeViewModel::Save()
{
    if (!isChanged)
        co_return true;
    std::array<UnitApi::Place, Group::Size> saved;
    std::ranges::transform(places, saved.begin(), [](LocalOrg const& unit) {
        return UnitApi::Place{unit.characterId, unit.supportId, unit.zurId, unit.weaponId};
    });
    auto const result = co_await Api<UnitApi>().OrganizeSaveGroup(group, saved);
    if (RuntimeData::Instance())  // none on the way to the title
        Load(group);
    co_return bool(result);
}

/// Nobody serves twice in a squad: who is chosen leaves his former place to the one he replaces.
void OrganizeViewModel::SetDecideId(int64_t id)
{
    auto& chosen = Held(places[place], item);
    bool const isPilot = item == OrganizeItem::Character || item == OrganizeItem::Support;
    for (auto& unit : places)
        for (auto const other : {OrganizeItem::Character, OrganizeItem::Support, OrganizeItem::ZUR})
            if (auto& held = Held(unit, other); isPilot == (other != OrganizeItem::ZUR) && held == id)
                held = other == item ? chosen : 0;
    chosen = id;
    isChanged = true;
    ReloadOrganize();
}

void OrganizeViewModel::ReloadOrganize()
{
    for (auto& unit : places)
    {
        auto const zur = RuntimeData::Instance()->GetZur(unit.zurId);
        unit.weaponId = zur ? zur->UserWeaponId() : 0;
    }
    onChange.Send();
}

void OrganizeViewModel::OnHome()
{
    SaveAndOpenHome().Forget();
}

Task<> OrganizeViewModel::SaveAndOpenHome()
{
    bool const isSaved = co_await Save();
    if (isSaved)
        SceneManager::Open<HomeSceneArgument>();
}

int64_t OrganizeViewModel::GetSelectElementId(OrganizeItem asked) const
{
    auto unit = places[place];
    return Held(unit, asked);
}

void OrganizePlace::Show(LocalOrg const& unit)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const character = runtime.GetCharacter(unit.characterId);
    auto const helper = runtime.GetCharacter(unit.supportId);
    auto const machine = runtime.GetZur(unit.zurId);
    SetLabel(*pilot, character ? character->MasterRow().Name() : "操縦士なし");
    SetLabel(*support, helper ? helper->MasterRow().Name() : "サポートなし");
    SetLabel(*zur, machine ? machine->MasterRow().Name() : "ZURなし");
    SetLabel(*weapon, machine ? machine->GetWeapon()->MasterRow().Name() : "兵装なし");
    ShowPicture(pilotPicture, character ? PicturePaths::Pilot(character->MasterRow(), PilotPicture::IconSlot) : "");
    ShowPicture(zurPicture, machine ? PicturePaths::Zur(machine->MasterRow(), ZurPicture::IconSlot) : "");
}

void OrganizeView::Prepare(OrganizeViewModel& shown)
{
    model = &shown;
    model->onChange.Subscribe(*this, [this] { Show(); });
    for (size_t i = 0; i < places.size(); ++i)
    {
        auto const open = [this, i](OrganizeItem item) {
            model->Select(int(i));
            OpenList(item, model->GetLocalOrgs()[i]);
        };
        places[i]->pilot->onClick.Subscribe(*this, [open] { open(OrganizeItem::Character); });
        places[i]->support->onClick.Subscribe(*this, [open] { open(OrganizeItem::Support); });
        places[i]->zur->onClick.Subscribe(*this, [open] { open(OrganizeItem::ZUR); });
        places[i]->weapon->onClick.Subscribe(*this, [open] { open(OrganizeItem::Weapon); });
    }
    previous->onClick.Subscribe(*this, [this] { Turn(-1); });
    next->onClick.Subscribe(*this, [this] { Turn(1); });
    autoButton->onClick.Subscribe(*this, [this] { model->FillBest(); });
    saveButton->onClick.Subscribe(*this, [this] { SaveAndTurn(model->GetEditingGroupNumber()).EndWith(Token()).Forget(); });
    header->onBack.Subscribe(*this, [this] { SaveAndLeave().EndWith(Token()).Forget(); });
    header->onHome.Subscribe(*this, [this] { model->OnHome(); });
    model->Load(1);
}

void OrganizeView::Show()
{
    squad->SetText(fmt::format("部隊 {}", model->GetEditingGroupNumber()));
    auto const units = model->GetLocalOrgs();
    for (size_t i = 0; i < places.size(); ++i)
        places[i]->Show(units[i]);
}

void OrganizeView::Turn(int step)
{
    int const index = model->GetEditingGroupNumber() - 1 + step + Group::Count;
    SaveAndTurn(index % Group::Count + 1).EndWith(Token()).Forget();
}

Task<> OrganizeView::SaveAndTurn(int groupNumber)
{
    bool const isSaved = co_await model->Save();
    if (isSaved)
        model->Load(groupNumber);
}

Task<> OrganizeView::SaveAndLeave()
{
    bool const isSaved = co_await model->Save();
    if (isSaved)
        SceneManager::Instance().TransitionBack();
}

Task<> OrganizeScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    LoadTemplate<OrganizeView>("organize/Squad", Object()).Prepare(Model());
    co_return;
}

}
