#include "ui/kit/ScreenHeader.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/UntilCalm.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/HelpSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/local/UserHelpData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "data/runtime/PlayerChanges.h"
#include "framework/store/LocalDataModel.h"
#include "master/text/Help.h"

namespace ziz {

CONTENT_COMPONENT(ScreenHeader)

void ScreenHeader::OnWake()
{
    back->Object().GetOrAdd<BackKeyButton>();
    back->onClick.Subscribe(*this, [this] {
        SoundUtility::PlaySE(backSE);
        onBack.HasSubscribers() ? onBack.Send() : Ways::Back(Object());
    });
    home->onClick.Subscribe(*this, [this] {
        SoundUtility::PlaySE(homeSE);
        if (onHome.HasSubscribers())
            return onHome.Send();
        auto* squads = SceneManager::Instance().GetViewModel<Formation>();  // changes may be lost
        squads ? squads->OnHome() : SceneManager::Open<HomeSceneArgument>();
    });
    help->onClick.Subscribe(*this, [this] { OpenHelp(helpId); });
}

void ScreenHeader::ShowPurse(std::vector<data::rt::ItemContainer> wanted)
{
    if (!purse->Object().IsActiveSelf())
        PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { ShowOwned(); });
    currencies = std::move(wanted);
    goods->SetActive(false);
    purse->SetActive(true);
    ShowOwned();
}

void ScreenHeader::ShowOwned()
{
    purse->Show(currencies, [](PriceTag& tag, auto const& currency) { tag.ShowOwned(currency); });
}

/// Who lets the squads play by themselves is not to be kept waiting.
void ScreenHeader::OnUpdate()
{
    auto const* runtime = RuntimeData::Instance();
    bool const isBusy = helpId == offered || !runtime || runtime->sortieSession.autoPlay || SceneManager::Instance().IsTransition()
        || DialogManager::Instance().DialogExists();
    if (!isBusy)
        OfferNewHelp(offered = helpId).EndWith(Token()).Forget();
}

/// Nothing opens above a screen that is still being changed.
Task<bool> ScreenHeader::OfferNewHelp(int helpId)
{
    co_await UntilCalm();
    int const pages = int(Master::HelpMaster::GetByHelpId(helpId).size());
    auto const read = LocalDataModel::Get<LocalData::UserHelpData>();
    if (pages == 0 || read->GetReadInfo(helpId, pages))
        co_return false;
    SoundUtility::PlaySE(SEType::HelpButton);
    OpenHelp(helpId);
    read->SetReadInfo(helpId, pages);
    co_return true;
}

void ScreenHeader::OpenHelp(int helpId)
{
    HelpSceneArgument argument;
    argument.helpId = helpId;
    SceneManager::OpenAbove(std::move(argument));
}

}
