#include "ui/kit/Locked.h"

#include "app/motion/Motion.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "platform/ui/Image.h"

namespace ziz {

void Locked::Set(Selectable& control, std::string why)
{
    constexpr std::string_view name = "locked";
    control.SetInteractable(why.empty());
    auto* cover = control.Object().Find(name);
    if (!cover && why.empty())
        return;
    if (!cover)
    {
        cover = &control.Object().AddChild(std::string(name));
        auto& image = cover->Add<Image>();
        image.SetColor({0, 0, 0, 0});
        image.rect.FillParent();
        cover->Add<Locked>();
    }
    cover->SetActive(!why.empty());
    cover->Get<Locked>()->why = std::move(why);
}

void Locked::OnPointerClick(PointerEvent&)
{
    Motion::Refuse(*Object().Parent());
    SoundUtility::PlaySE(SEType::Reject);
    DialogManager::Open<MomentaryMessageWindow>(why, 0).Forget();
}

}
