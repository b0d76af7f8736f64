#include "scenes/friends/MercenaryScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/Ways.h"
#include "data/runtime/RuntimeData.h"
#include "platform/content/Template.h"

namespace ziz {

CONTENT_COMPONENT(MercenaryView)

void MercenaryView::Open()
{
    energyRate->SetText(fmt::format("×{}", RuntimeData::Instance()->userStatus.FollowStaminaRate()));
    list->look.showsRate = true;
    list->look.isBarred = [](data::rt::FollowUser const& user) {
        auto* formation = SceneManager::Instance().GetViewModel<Formation>();
        return formation && formation->CheckFollowFollowerRestriction(user);
    };
    list->onTouch.Subscribe(*this, [this](OtherPlayer player, PlayerTouch part) { Touch(std::move(player), part); });
    list->onCircle.Subscribe(*this, [this] { list->look.showsFuel = true; });
    payCostDisplayButton->onClick.Subscribe(*this, [this] { list->TurnFuel(); });
    searchButton->OnClick(*list, &PlayerList::Search);
    list->Open(Scenes::FollowFollower_FollowFollowerSortie, Circle::Others);
}

void MercenaryView::Touch(OtherPlayer player, PlayerTouch part)
{
    if (part)
        onChosen.Send(std::move(player));
    else
        list->OpenPage(player, part);
}

Task<> MercenaryScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_await Api<SyncApi>().FriendInfo();
    co_await Api<SyncApi>().FriendRandom();
    auto& view = LoadTemplate<MercenaryView>("friends/Mercenaries", Object());
    view.onChosen.Subscribe(*this, [this](OtherPlayer user) { Choose(std::move(user)); });
    view.Open();
}

Task<> MercenaryScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

void MercenaryScene::Choose(OtherPlayer user)
{
    if (Argument().onChosen)
        Argument().onChosen(std::move(user));
    else if (auto* formation = SceneManager::Instance().GetViewModel<Formation>())
        formation->SetMercenaryUnit(std::move(user));
    Ways::Back(Object());
}

}
