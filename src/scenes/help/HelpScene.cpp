#include "scenes/help/HelpScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/sound/SoundUtility.h"
#include "data/local/UserHelpData.h"
#include "framework/store/LocalDataModel.h"
#include "platform/content/Template.h"

namespace ziz {

/// Below a page that stands above others is the one that was opened before it.
static Scenes ScreenBelow(SceneObject const& page)
{
    auto& scenes = SceneManager::Instance();
    auto const& pages = scenes.AppendSceneInstances();
    auto const place = std::ranges::find(pages, scenes.FindAppendSceneInstance(page), &Modules::Scene::Instance::Get);
    return place == pages.begin() || place == pages.end() ? scenes.Current()->Identifier() : (*std::prev(place))->Identifier();
}

Task<> HelpScene::Prepare(bool)
{
    Model().LoadPages(Argument().helpId);
    LocalDataModel::Get<LocalData::UserHelpData>()->SetViewed(Argument().helpId, true);
    auto& view = LoadTemplate<HelpView>("help/Help", Object());
    view.onClose.Subscribe(*this, [this] {
        SoundUtility::PlaySE(SEType::Reject);
        SceneManager::Instance().UnloadTransition(ScreenBelow(Object()), Object());
    });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::AboveWindows, [&view] {
        view.onClose.Send();
        return true;
    });
    view.Prepare();
    co_return;
}

void HelpScene::Enter(bool)
{
    SoundUtility::PlaySE(SEType::Open);
}

void HelpScene::OnDestroy()
{
    if (Argument().endCallback)
        Argument().endCallback();
}

}
