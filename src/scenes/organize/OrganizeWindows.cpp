#include "scenes/organize/OrganizeWindows.h"

namespace ziz {

void OrganizeRestrictionWindow::Prepare(std::vector<data::rt::SquadFault> const& faults)
{
    showSeType = SEType::Warning;
    text->SetText(TextOf(faults));
}

void OrganizeCategorySelectWindow::Prepare(AttributeType chosen)
{
    result.SelectedCategory = chosen;
    for (size_t i = 0; i < toggles.size(); ++i)
    {
        toggles[i]->SetIsOnWithoutNotify(i == size_t(chosen));
        toggles[i]->onValueChanged.Subscribe(*this, [this, i](bool isOn) {
            if (isOn)
                result.SelectedCategory = AttributeType(i);
        });
    }
}

void OrganizeStatus::Prepare(data::rt::Squad const& squad)
{
    for (size_t i = 0; i < unitData.size(); ++i)
        unitData[i]->Show(squad.at(i));
}

void TestFriendUnitSlotCheckWindow::Prepare(data::rt::Unit const& own, data::rt::Unit const& lent)
{
    former->Show(UnitData::LookOf(own));
    wanted->Show(UnitData::LookOf(lent));
}

}
