#include "ui/details/RestrictionWindow.h"

#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(RestrictionRow)
CONTENT_COMPONENT(QuestRestrictionWindow)

void RestrictionRow::ShowIcon(Ref<Image> icon, Master::OrganizeConditionRecord const& condition)
{
    ExternalResources::Show(icon, fmt::format("Contents/Icon/Condition/{}.png", condition.icon)).Forget();
}

void RestrictionRow::Show(Master::OrganizeConditionRecord const* condition)
{
    ShowIcon(icon, *condition);
    title->SetText(condition->title);
}

void QuestRestrictionWindow::Prepare(data::rt::OrganizeConditions listed)
{
    showSeType = SEType::Warning;
    conditions->Show(listed);
}

}
