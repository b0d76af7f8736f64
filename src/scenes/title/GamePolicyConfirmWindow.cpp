#include "scenes/title/GamePolicyConfirmWindow.h"

#include "app/window/DialogManager.h"
#include "ui/page/PageWindow.h"

namespace ziz {

static void Show(std::string title, std::string page)
{
    SoundUtility::PlaySE(SEType::Confirm);
    DialogManager::OpenError<PageWindow>(std::move(title), std::move(page)).Forget();
}

void GamePolicyConfirmWindow::Prepare(bool isChanged)
{
    title->SetText(isChanged ? "利用規約 及び プライバシーポリシーの更新" : "利用規約 及び プライバシーポリシー");
    message->SetText(isChanged ? "内容が新しくなりました。\nお読みのうえ、同意してください。"
                               : "はじめる前に、二つの約束をお読みください。\n同意すると、すぐに遊べます。");
    policyButton->onClick.Subscribe(*this, [] { Show("利用規約", "terms.html"); });
    privacyButton->onClick.Subscribe(*this, [] { Show("プライバシーポリシー", "privacy.html"); });
}

}
