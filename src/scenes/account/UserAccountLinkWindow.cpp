#include "scenes/account/UserAccountLinkWindow.h"

#include "data/runtime/RuntimeData.h"
#include "scenes/account/AccountTransfer.h"

namespace ziz {

CONTENT_COMPONENT(AccountRow)
CONTENT_COMPONENT(UserAccountLinkWindow)

static bool IsLinkedTo(SnsKind service)
{
    auto const& status = RuntimeData::Instance()->userStatus;
    return service == SnsKind::Google ? status->linkedGoogle : status->linkedTwitter;
}

void AccountRow::Show(std::string what, bool isLinked)
{
    offer->SetText(std::move(what));
    offer->SetActive(!isLinked);
    next->SetActive(!isLinked);
    linked->SetActive(isLinked);
}

void UserAccountLinkWindow::Prepare(ViewType type)
{
    bool const isTitle = type == ViewType::Title;
    descriptionText->SetActive(isTitle);
    noteText->SetActive(!isTitle);
    title->SetText(isTitle ? "データ連携" : "アカウント連携");

    auto const choose = isTitle ? &TransferLinkedAccount : &LinkAccount;
    for (auto const& [row, service] : {std::pair(googleButton, SnsKind::Google), std::pair(twitterButton, SnsKind::Twitter)})
    {
        row->Show(isTitle ? "引き継ぐ" : "連携する", !isTitle && IsLinkedTo(service));
        row->GetButton().onClick.Subscribe(*this, [choose, service = service] { choose(service).Forget(); });
    }
}

}
