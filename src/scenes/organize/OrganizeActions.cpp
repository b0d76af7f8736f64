// What the buttons of the formation do.
#include "app/scene/UntilCalm.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/local/UserIngameData.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/organize/OrganizeSortie.h"
#include "scenes/organize/OrganizeView.h"
#include "scenes/organize/OrganizeWindows.h"

namespace ziz {

namespace {

/// Above the screen that the player comes back to.
Task<> OpenAgain(Modules::Scene::Argument page)
{
    co_await UntilCalm();
    SceneManager::Instance().AppendTransition(std::move(page));
}

}

Task<> OrganizeView::FillBest()
{
    if (Model().IsAway())
        co_return;
    constexpr int formedSound = 6703;
    auto const answer = co_await DialogManager::Open<OrganizeCategorySelectWindow>(preferred);
    Sound::Se(formedSound);
    if (answer.code != WindowResult::Ok)
        co_return;
    preferred = answer.data.SelectedCategory;
    Model().FillBest(preferred);
    WindowUtility::Show(Notice::AutoFormation).Forget();
}

/// In practice the borrowed unit stays.
void OrganizeView::Dissolve()
{
    if (Model().IsAway())
        return;
    bool const isTrial = Model().Trial() != nullptr;
    Model().Edit([isTrial](LocalOrgs& squad) {
        for (auto& place : squad)
            if (!isTrial || !place.isMercenary)
                place = {};
    });
    if (isTrial)
        DialogManager::Open<MomentaryMessageWindow>(std::string("<size=40>DISSOLVED</size>\n貸出ユニット以外の編成が解散されました。")).Forget();
}

Task<> OrganizeView::Decide()
{
    auto const faults = FaultsOf(Model().Units(), Model().Stage().gate);
    if (!faults.empty())
    {
        co_await DialogManager::Open<OrganizeRestrictionWindow>(faults);
        co_return;
    }
    if (std::ranges::all_of(Model().Places(), &LocalOrg::IsEmpty))
    {
        bool const isMeant = co_await Agrees("部隊が編成されていません。");
        if (!isMeant)
            co_return;
    }
    if (Model().IsEditing())
    {
        bool const isSaved = co_await Model().Save();
        if (!isSaved)
            co_return;
    }
    if (Model().Mode() != SortieMode::Simulation)
        co_return;
    Model().Choose();
    Leave();
}

/// Whoever came only to change a squad leaves with it as it was.
Task<> OrganizeView::Cancel()
{
    co_await Model().AskToRestore();
    if (!Model().IsEditing() && Model().Mode() == SortieMode::Simulation)
        Leave();
}

Task<> OrganizeView::SetOut()
{
    co_await Sortie(Model());
    bool const isGone = LocalDataModel::Get<LocalData::UserIngameData>()->IsQuestRunning();
    if (!isGone && Model().Mode() == SortieMode::Normal && !data::rt::DemandsOf(Model().Quest(), Model().StageId()))
        Leave();
}

Task<> OrganizeView::GoBack()
{
    bool const mayLeave = co_await MayLeaveSquad(Model());
    if (mayLeave)
        Leave();
}

void OrganizeView::Leave()
{
    if (opener || Model().Mode() != SortieMode::Normal)
    {
        Ways::Back(Object());
        if (auto const& trial = Model().Trial(); trial && trial->page)
            OpenAgain(trial->page).Forget();
        return;
    }
    SceneManager::Instance().ClearTransitionHistory();
    QuestTopSceneArgument argument;
    argument.firstOpenTab = Model().Quest();
    SceneManager::Open(std::move(argument));
}

}
