// The screen on which the player puts his squads together.
#pragma once

#include "platform/ui/Toggle.h"
#include "scenes/organize/DragAndDrop.h"
#include "scenes/organize/OrganizeViewModel.h"
#include "scenes/organize/TeamPower.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class OrganizeView : public ViewBase<OrganizeViewModel>
{
public:
    void Prepare(std::optional<Scenes> opener);

    Ref<ScreenHeader> header;

private:
    void Bind();
    void Show();
    void ShowUnits();
    void ShowButtons();

    /// What a touch on one of the places opens.
    void Choose(int place, OrganizeItem item);
    void ShowDetail(int place, OrganizeItem item);
    Task<> TryOutHere(int place);

    Task<> FillBest();
    void Dissolve();
    Task<> Decide();
    Task<> Cancel();
    /// Back to today's quests if the chosen one is over.
    Task<> SetOut();
    Task<> GoBack();
    void Leave();

    std::optional<Scenes> opener;  ///< the screen below
    AttributeType preferred = AttributeType::ALL;

    std::vector<Ref<Toggle>> groupChangeBtn;
    Ref<TeamPower> power;
    Ref<DragAndDrop> slots;
    Ref<Button> cancelButton, autoFormationButton, replaceButton, statusSkillBtn, dissolutionButton, organizeRestrictionAttention;
    Ref<Button> changeButton, formationChangeOkButton, sortieBtn;
    std::vector<Ref<Text>> staminaText;
    Ref<SceneObject> sortieFuel, squadFuel, orgChangeInfo, orgReplaceInfo, longPressInfo, trialSetInfo;

    FIELDS(OrganizeView, header, groupChangeBtn, power, slots, cancelButton, autoFormationButton, replaceButton, statusSkillBtn, dissolutionButton,
           organizeRestrictionAttention, changeButton, formationChangeOkButton, sortieBtn, staminaText, sortieFuel, squadFuel, orgChangeInfo,
           orgReplaceInfo, longPressInfo, trialSetInfo)
};

}
