#include "ui/kit/ScreenHeader.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HelpSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "data/local/UserHelpData.h"
#include "framework/store/LocalDataModel.h"
#include "master/text/Help.h"

namespace ziz {

CONTENT_COMPONENT(ScreenHeader)

void ScreenHeader::OnWake()
{
    back->Object().GetOrAdd<BackKeyButton>();
    back->onClick.Subscribe(*this, [this] { onBack.HasSubscribers() ? onBack.Send() : SceneManager::Instance().TransitionBack(); });
    home->onClick.Subscribe(*this, [this] { onHome.HasSubscribers() ? onHome.Send() : SceneManager::Open<HomeSceneArgument>(); });
    help->onClick.Subscribe(*this, [this] { onHelp.HasSubscribers() ? onHelp.Send() : OpenHelp(helpId); });
}

/// Nothing opens above a screen that is still being changed.
Task<bool> ScreenHeader::OfferNewHelp(int helpId)
{
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
    int const pages = int(Master::HelpMaster::GetByHelpId(helpId).size());
    auto const read = LocalDataModel::Get<LocalData::UserHelpData>();
    if (pages == 0 || read->GetReadInfo(helpId, pages))
        co_return false;
    read->SetReadInfo(helpId, pages);
    OpenHelp(helpId);
    co_return true;
}

void ScreenHeader::OpenHelp(int helpId)
{
    HelpSceneArgument argument;
    argument.helpId = helpId;
    SceneManager::OpenAbove(std::move(argument));
}

}
