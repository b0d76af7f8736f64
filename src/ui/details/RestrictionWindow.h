// What a stage asks of the squads that go there.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/OrganizeCondition.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// A condition on the squads.
class RestrictionRow : public Component
{
public:
    static void ShowIcon(Ref<Image> icon, Master::OrganizeConditionRecord const& condition);
    void Show(Master::OrganizeConditionRecord const* condition);

private:
    Ref<Image> icon;
    Ref<Text> title;

    FIELDS(RestrictionRow, icon, title)
};

class QuestRestrictionWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Restrictions";

    void Prepare(data::rt::OrganizeConditions conditions);

private:
    Ref<RowList<RestrictionRow>> conditions;

    FIELDS(QuestRestrictionWindow, conditions)
};

}
