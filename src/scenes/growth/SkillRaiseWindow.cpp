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

void SkillRaiseWindow::Prepare(data::rt::SkillStep step, std::string wantedRefusal)
{
    refusal = std::move(wantedRefusal);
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
        Pay().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

Task<> SkillRaiseWindow::Pay()
{
    WindowWork const work(*this);
    if (!refusal.empty())
    {
        co_await WindowUtility::Tell(refusal);
        co_return;
    }
    std::string const shortage = "以下のアイテムが不足している為、強化できません。";
    bool const canPay = co_await CanPayAll(price, shortage);
    if (canPay)
        GeneralWindow::OnPressed(WindowResult::Ok);
    else
        materials->Show(price);
}

}
