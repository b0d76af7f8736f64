#include "scenes/settings/InformationPage.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "data/user/UserData.h"
#include "platform/Browser.h"
#include "scenes/title/SupportPages.h"
#include "ui/page/PageWindow.h"
#include "utility/Constants.h"

namespace ziz {

CONTENT_COMPONENT(InformationPage)

namespace {

data::user::UserStatus const& Status() { return *UserData::Instance()->userStatus; }

void OpenPage(std::string title, std::string name) { DialogManager::OpenError<PageWindow>(std::move(title), std::move(name)).Forget(); }

}

void InformationPage::OnWake()
{
    supportButton->onClick.Subscribe(*this, [] { OpenInBrowser(SupportAddress()); });
    siteButton->onClick.Subscribe(*this, [] { OpenInBrowser(std::string(UrlConstants::OfficialSiteUrl)); });
    twitterButton->onClick.Subscribe(*this, [] { OpenInBrowser(std::string(UrlConstants::OfficialTwitterUrl)); });
    diaButton->onClick.Subscribe(*this, [] { DialogManager::Open<IngotsWindow>().Forget(); });
    policyButton->onClick.Subscribe(*this, [] { OpenPage("利用規約", "terms.html"); });
    privacyPolicyButton->onClick.Subscribe(*this, [] { OpenPage("プライバシーポリシー", "privacy.html"); });
    licenseButton->onClick.Subscribe(*this, [] { OpenPage("ライセンス", "licences.html"); });
    timeAttack->onChoose.Subscribe(*this, [this](int chosen) { SetTimeAttack(chosen).Forget(); });
}

void InformationPage::OnEnable()
{
    if (UserData::Instance())
        timeAttack->Show(Status().timeAttackFlag ? 0 : 1);
}

Task<> InformationPage::SetTimeAttack(int chosen)
{
    bool const isOn = chosen == 0;
    if (isOn == bool(Status().timeAttackFlag))
        co_return;
    auto const result = co_await Api<ProfileApi>().UserTimeAttackFlag(isOn);
    if (!result && timeAttack)
        timeAttack->Show(isOn ? 1 : 0);
}

void IngotsWindow::Prepare()
{
    int64_t const free = Status().diaFree, paid = Status().diaPaid;
    diaFreeText->SetText(fmt::to_string(free));
    diaPaidText->SetText(fmt::to_string(paid));
    diaSumText->SetText(fmt::to_string(free + paid));
}

}
