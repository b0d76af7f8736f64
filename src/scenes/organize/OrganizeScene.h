// The player's squads: who pilots what, helped by whom, with which weapon.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/ScreenContracts.h"
#include "data/runtime/Unit.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class OrganizeViewModel : public ViewModel, public Formation
{
public:
    /// Shows a squad as it is saved.
    void Load(int groupNumber);
    void Select(int index) { place = index; }
    void FillBest();
    /// False if the server refuses; the saved squad is then shown again.
    Task<bool> Save();

    void OnSetChangeItem(OrganizeItem changed) override { item = changed; }
    void SetDecideId(int64_t id) override;
    void ReloadOrganize() override;
    void OnChangeModeNormal() override {}
    void OnHome() override;

    int64_t GetSelectElementId(OrganizeItem asked) const override;
    int GetEditingGroupNumber() const override { return group; }
    std::array<LocalOrg, 4> GetLocalOrgs() const override { return places; }

    Event<> onChange;

private:
    Task<> SaveAndOpenHome();
    void Take(std::array<data::rt::Unit, data::rt::Group::Size> const& units);

    std::array<LocalOrg, 4> places;
    int group = 1, place = 0;
    OrganizeItem item = OrganizeItem::Character;
    bool isChanged = false;
};

/// One of the four places.
class OrganizePlace : public Component
{
public:
    void Show(LocalOrg const& unit);

    Ref<Button> pilot, support, zur, weapon;

private:
    Ref<Image> pilotPicture, zurPicture;

    FIELDS(OrganizePlace, pilot, support, zur, weapon, pilotPicture, zurPicture)
};

class OrganizeView : public Component
{
public:
    void Prepare(OrganizeViewModel& shown);

private:
    void Show();
    void Turn(int step);
    Task<> SaveAndTurn(int groupNumber);
    Task<> SaveAndLeave();

    OrganizeViewModel* model = nullptr;
    Ref<ScreenHeader> header;
    Ref<Text> squad;
    Ref<Button> previous, next, autoButton, saveButton;
    std::vector<Ref<OrganizePlace>> places;

    FIELDS(OrganizeView, header, squad, previous, next, autoButton, saveButton, places)
};

class OrganizeScene : public SceneBase<OrganizeSceneArgument, OrganizeViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
