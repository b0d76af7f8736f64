#include "scenes/growth/SkillRaiseWindow.h"

#include "app/window/WindowUtility.h"
#include "ui/shop/Shortage.h"

namespace ziz {

std::string_view RaisedKind(data::rt::SkillSlot slot)
{
    using enum data::rt::SkillSlot;
    switch (slot)
    {
    case PilotSkill:
    case ZurSkill: return "Active";
    case SupportPassive: return "ex\npassive";
    case ZurPassive2: return "passive2";
    default: return "passive";
    }
}

void SkillRaiseWindow::Prepare(data::rt::SkillStep step, GrowingUnit owner)
{
    unit = owner;
    slot = step.now.slot;
    price = step.price;
    held->onClick.Subscribe(*this, [] { SoundUtility::KeepSilent(); });
    skill->Show(step.now);
    kind->SetText(std::string(RaisedKind(step.now.slot)));
    levelBefore->SetText(fmt::format("Lv {}", step.now.level));
    levelAfter->SetText(fmt::format("Lv {}", step.next.level));
    textBefore->SetText(step.now.description);
    textAfter->SetText(step.next.description);
    materials->Show(price);
}

void SkillRaiseWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Raise().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

Task<> SkillRaiseWindow::Raise()
{
    WindowWork const work(*this);
    if (auto const hindrance = unit.Hindrance("強化"); !hindrance.empty())
    {
        co_await WindowUtility::Tell(hindrance);
        co_return;
    }
    std::string const shortage = "以下のアイテムが不足している為、強化できません。";
    bool const canPay = co_await CanPayAll(price, shortage);
    if (!canPay)
    {
        materials->Show(price);
        co_return;
    }
    auto const raised = co_await unit.RaiseSkill(slot);
    if (raised)
        GeneralWindow::OnPressed(WindowResult::Ok);
}

}
