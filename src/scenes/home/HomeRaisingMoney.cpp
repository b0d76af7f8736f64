#include "scenes/home/HomeRaisingMoney.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Money.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

bool HomeRaisingMoney::IsFull()
{
    auto const* runtime = RuntimeData::Instance();  // none on the way to the title
    return runtime && runtime->userStatus.MoneyDeposit() >= runtime->userStatus.MoneyDepositMax();
}

void HomeRaisingMoney::OnWake()
{
    collectButton->OnClick(*this, &HomeRaisingMoney::Collect);
}

void HomeRaisingMoney::OnUpdate()
{
    auto const* runtime = RuntimeData::Instance();
    if (!runtime)
        return;
    auto const gathered = runtime->userStatus.MoneyDeposit(), most = runtime->userStatus.MoneyDepositMax();
    moneytext->SetText(fmt::to_string(gathered));
    fill->SetFillAmount(most > 0 ? std::min(float(gathered) / float(most), 1.f) : 1);
    moneyMax->SetActive(IsFull());
    collectButton->SetInteractable(gathered > 0);
}

Task<> HomeRaisingMoney::Collect()
{
    if (RuntimeData::Instance()->userStatus->money >= data::rt::MostMoney)
        co_return co_await WindowUtility::Tell("資金が上限に達しているため、回収できません。");
    auto const collected = co_await Api<ProfileApi>().UserDepositCollect();
    if (!collected)
        co_return;
    Sound::Se(6686);
    co_await DialogManager::Open<MomentaryMessageWindow>("<size=40>GET FUND</size>\n資金を回収しました。", 0);
}

}
