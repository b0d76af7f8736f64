// The windows of the formation: why a squad can't go, which attribute the game prefers, and what a squad can do.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/SquadRules.h"
#include "platform/ui/Toggle.h"
#include "scenes/organize/UnitData.h"
#include "scenes/organize/UnitStatusData.h"
#include "ui/kit/RowList.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

class OrganizeRestrictionWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "organize/Reasons";

    void Prepare(std::vector<data::rt::SquadFault> const& faults);

private:
    Ref<Text> text;

    FIELDS(OrganizeRestrictionWindow, text)
};

class OrganizeCategorySelectWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "organize/Attribute";

    struct ResultData
    {
        AttributeType SelectedCategory{};
    };
    ResultData result;

    void Prepare(AttributeType chosen);

private:
    std::vector<Ref<Toggle>> toggles;  ///< by the numbers of the attributes

    FIELDS(OrganizeCategorySelectWindow, toggles)
};

class OrganizeStatus : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "organize/Status";

    void Prepare(data::rt::Squad const& squad);

private:
    std::vector<Ref<UnitStatusData>> unitData;

    FIELDS(OrganizeStatus, unitData)
};

/// Tells who serves in other squads, too. Ok means that they may, unless one of those is out on a quest.
class SharedMembersWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "organize/Shared";

    void Prepare(std::vector<data::rt::SharedMember> shared);

private:
    void OnPressed(WindowResult code) override;

    std::vector<data::rt::SharedMember> members;
    Ref<RowList<UnitCard>> cards;

    FIELDS(SharedMembersWindow, cards)
};

/// Asks whether another player's unit is to be tried out in place of one of the player's.
class TestFriendUnitSlotCheckWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "organize/Trial";

    void Prepare(data::rt::Unit const& own, data::rt::Unit const& lent);

private:
    Ref<UnitData> former, wanted;

    FIELDS(TestFriendUnitSlotCheckWindow, former, wanted)
};

}
