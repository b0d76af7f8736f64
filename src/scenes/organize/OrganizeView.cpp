#include "scenes/organize/OrganizeView.h"

#include "app/backkey/BackKeyManager.h"
#include "app/window/DialogManager.h"
#include "data/system/TutorialManager.h"
#include "scenes/organize/OrganizeWindows.h"
#include "ui/details/RestrictionWindow.h"

namespace ziz {

using data::rt::Group;

namespace {

constexpr int HelpSortie = 20, HelpSquads = 90, HelpTrial = 175;

}

void OrganizeView::Prepare(std::optional<Scenes> shownBelow)
{
    opener = shownBelow;
    Bind();
    Model().onChange.Subscribe(*this, [this] { Show(); });
    Show();
}

void OrganizeView::Bind()
{
    header->helpId = Model().Trial() ? HelpTrial : Model().Mode() == SortieMode::Off ? HelpSquads : HelpSortie;
    for (size_t i = 0; i < groupChangeBtn.size(); ++i)
        groupChangeBtn[i]->onValueChanged.Subscribe(*this, [this, i](bool isOn) {
            if (isOn)
                Model().ChangeGroup(int(i) + 1);
        });
    for (int place = 0; place < Group::Size; ++place)
    {
        auto& unit = *slots->Places()[size_t(place)];
        unit.onTap.Subscribe(*this, [this, place](OrganizeItem item) { Choose(place, item); });
        unit.onHold.Subscribe(*this, [this, place](OrganizeItem item) { ShowDetail(place, item); });
    }
    slots->mayCarry = [this](int place, DragItem item) {
        auto const& unit = Model().Places()[size_t(place)];
        bool const isThere = item == DragItem::Zur ? unit.zurId != 0 : unit.characterId != 0;
        bool const isReady = !Model().Trial() || Model().Trial()->group > 0;
        return isThere && isReady && TutorialManager::Instance().IsEnd() && !Model().IsAway();
    };
    slots->onLift.Subscribe(*this, [this] { Model().BeginEditing(); });
    slots->onDrop.Subscribe(*this, [this](int from, int to, DragItem item) {
        for (int const place : {from, to})
            slots->Places()[size_t(place)]->Flash();
        Model().Edit([=](LocalOrgs& squad) { item == DragItem::Unit ? ExchangeUnit(squad, from, to) : ExchangeZurWeapon(squad, from, to); });
    });

    cancelButton->OnClick(*this, &OrganizeView::Cancel);
    autoFormationButton->OnClick(*this, &OrganizeView::FillBest);
    formationChangeOkButton->OnClick(*this, &OrganizeView::Decide);
    dissolutionButton->onClick.Subscribe(*this, [this] { Dissolve(); });
    for (auto const& button : {changeButton, replaceButton})
        button->onClick.Subscribe(*this, [this] { Model().BeginEditing(true); });
    statusSkillBtn->onClick.Subscribe(*this, [this] { DialogManager::Open<OrganizeStatus>(Model().Units()).Forget(); });
    organizeRestrictionAttention->onClick.Subscribe(*this, [this] { DialogManager::Open<QuestRestrictionWindow>(Model().Stage().conditions).Forget(); });
    sortieBtn->OnClick(*this, &OrganizeView::SetOut);

    header->onBack.Subscribe(*this, [this] { GoBack().EndWith(Token()).Forget(); });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::Screen, [this] {
        if (Model().IsEditing())
            Model().AskToRestore().EndWith(Token()).Forget();
        return Model().IsEditing();
    });
}

void OrganizeView::Show()
{
    auto const& squad = Model();
    header->SetTitle(squad.Trial() ? "お試し戦闘" : squad.Stage().title.empty() ? "編成" : squad.Stage().title);
    for (size_t i = 0; i < groupChangeBtn.size(); ++i)
    {
        bool const isShown = int(i) + 1 == squad.GetEditingGroupNumber();
        groupChangeBtn[i]->SetIsOnWithoutNotify(isShown);
        groupChangeBtn[i]->SetInteractable(isShown || !squad.IsEditing());
    }
    ShowUnits();
    ShowButtons();
}

void OrganizeView::ShowUnits()
{
    auto const units = Model().Units();
    auto const isBreaking = Breaking(Model().Stage(), units);
    auto const bonuses = LevelBonuses(units);
    for (size_t i = 0; i < units.size(); ++i)
    {
        auto look = UnitData::LookOf(units[i]);
        look.addLevel = bonuses[i];
        look.isLeader = i == 0 && LeadsLevels(units[i]);
        look.isRestricted = isBreaking[i];
        look.gate = i + 1 == units.size() ? Model().Stage().gate : nullptr;
        slots->Places()[i]->Show(look);
    }
    power->Show(PowerOf(units));
    for (auto const& text : staminaText)
        text->SetText(std::to_string(Model().Fuel()));
}

void OrganizeView::ShowButtons()
{
    auto const& squad = Model();
    auto const* trial = squad.Trial().get();
    bool const isEditing = squad.IsEditing(), isPlaced = !trial || trial->group > 0;
    bool const isHere = squad.Mode() == SortieMode::Normal || (trial && trial->group == squad.GetEditingGroupNumber());
    bool const isAtHome = squad.Mode() == SortieMode::Off || (trial && !isHere);
    bool const isForOthers = squad.Mode() == SortieMode::Simulation;
    std::pair<SceneObject*, bool> const parts[] = {
        {&cancelButton->Object(), isEditing},
        {&autoFormationButton->Object(), isPlaced},
        {&replaceButton->Object(), isPlaced && !isEditing && !isAtHome},
        {&statusSkillBtn->Object(), isPlaced},
        {&dissolutionButton->Object(), isPlaced},
        {&organizeRestrictionAttention->Object(), !squad.Stage().conditions.empty() && !squad.Stage().isTower},
        {&changeButton->Object(), isPlaced && !isEditing && isAtHome},
        {&formationChangeOkButton->Object(), isEditing || isForOthers},
        {&sortieBtn->Object(), !isEditing && isHere},
        {sortieFuel.Get(), !trial},
        {squadFuel.Get(), !trial && (isEditing || !isHere)},  // where no button tells it
        {orgChangeInfo.Get(), isEditing && !squad.IsReplacing()},
        {orgReplaceInfo.Get(), squad.IsReplacing()},
        {longPressInfo.Get(), isPlaced && !isEditing},
        {trialSetInfo.Get(), !isPlaced}};
    for (auto const& [part, isShown] : parts)
        part->SetActive(isShown);
}

}
