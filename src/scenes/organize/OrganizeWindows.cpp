#include "scenes/organize/OrganizeWindows.h"

#include "app/window/WindowUtility.h"
#include "data/local/UserIngameData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"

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

void SharedMembersWindow::Prepare(std::vector<data::rt::SharedMember> shared)
{
    showSeType = SEType::Warning;
    members = std::move(shared);
    cards->Show(members, [](UnitCard& card, data::rt::SharedMember const& member) {
        auto const& runtime = *RuntimeData::Instance();
        if (member.item == OrganizeItem::ZUR)
            card.Show(*runtime.GetZur(member.id));
        else
            card.Show(*runtime.GetCharacter(member.id));
    });
}

void SharedMembersWindow::OnPressed(WindowResult code)
{
    auto const quest = LocalDataModel::Get<LocalData::UserIngameData>();
    if (code == WindowResult::Ok && std::ranges::any_of(members, [&](auto const& member) { return quest->IsOut(member.squad); }))
        return WindowUtility::Show(Notice::SquadIsOut).Forget();
    GeneralWindow::OnPressed(code);
}

void TestFriendUnitSlotCheckWindow::Prepare(data::rt::Unit const& own, data::rt::Unit const& lent)
{
    former->Show(UnitData::LookOf(own));
    wanted->Show(UnitData::LookOf(lent));
}

}
