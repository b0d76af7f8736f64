#include "scenes/expedition/ExpeditionTeam.h"

#include "api/Api.h"
#include "api/ExpeditionApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/quest/ExpeditionTeam.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/expedition/ExpeditionRewards.h"
#include "ui/FuelWindow.h"

namespace ziz {

CONTENT_COMPONENT(TeamPlace)
CONTENT_COMPONENT(TeamCondition)
CONTENT_COMPONENT(ExpeditionTeam)

void TeamPlace::Show(std::shared_ptr<data::rt::Character> const& pilot)
{
    card->SetActive(pilot != nullptr);
    empty->SetActive(!pilot);
    if (pilot)
        card->Show(*pilot);
}

void TeamCondition::Show(std::string const& text, bool isMet)
{
    title->SetText(text);
    met->SetActive(isMet);
    unmet->SetActive(!isMet);
}

void ExpeditionTeam::OnWake()
{
    for (size_t place = 0; place < places.size(); ++place)
        places[place]->button->onClick.Subscribe(*this, [this, place] { Choose(place); });
    close->onClick.Subscribe(*this, [this] { Close(); });
    listButton->onClick.Subscribe(*this, [this] { DialogManager::Open<ExpeditionRewardListWindow>(errand->master.rewardId).Forget(); });
    automatic->OnClick(*this, &ExpeditionTeam::FillByItself);
    depart->OnClick(*this, &ExpeditionTeam::Send);
}

void ExpeditionTeam::Open(Errand wanted)
{
    constexpr size_t mostRewards = 5;
    errand = std::move(wanted);
    SetActive(true);
    head->Show(*errand, mostRewards);
    ShowTeam();
}

void ExpeditionTeam::Close()
{
    SetActive(false);
    onClosed.Send();
}

TeamIds ExpeditionTeam::PlannedFor(int expeditionId) const
{
    auto const found = planned.find(expeditionId);
    return found == planned.end() ? TeamIds() : found->second;
}

std::array<std::shared_ptr<data::rt::Character>, 4> ExpeditionTeam::Team() const
{
    std::array<std::shared_ptr<data::rt::Character>, 4> team;
    std::ranges::transform(PlannedFor(errand->master.id), team.begin(), [](int64_t id) { return RuntimeData::Instance()->GetCharacter(id); });
    return team;
}

bool ExpeditionTeam::IsReady() const
{
    auto const team = Team();
    auto const canGo = [this](auto const& pilot) { return pilot && pilot->Level() >= errand->master.requireLevel; };
    return std::ranges::all_of(team, canGo) && errand->AreConditionsMet(team);
}

void ExpeditionTeam::ShowTeam()
{
    auto const team = Team();
    auto const wanted = errand->Conditions();
    caption->SetActive(!wanted.empty());
    conditions->Show(wanted, [&](TeamCondition& row, auto const* condition) { row.Show(condition->title, data::rt::IsMetByPilots(*condition, team)); });
    for (size_t place = 0; place < places.size(); ++place)
        places[place]->Show(team[place]);
    depart->SetInteractable(IsReady());
}

void ExpeditionTeam::Choose(size_t place)
{
    CharacterListSceneArgument list;
    list.fromScene = Scenes::Expedition;
    list.onLeaveToListCallback = [panel = Ref(this), place](int64_t id) {
        if (panel && id > 0)
            panel->Put(place, id);
    };
    SceneManager::OpenAbove(std::move(list));
}

void ExpeditionTeam::Put(size_t place, int64_t pilotId)
{
    bool const isLeaving = Planned()[place] == pilotId;
    TakeOut(pilotId);
    if (!isLeaving)
        Planned()[place] = pilotId;
    ShowTeam();
}

void ExpeditionTeam::TakeOut(int64_t pilotId)
{
    for (auto& [expedition, team] : planned)
        std::ranges::replace(team, pilotId, 0);
}

Task<> ExpeditionTeam::FillByItself()
{
    auto const found = data::rt::FindExpeditionTeam(*errand);
    if (found.empty())
        co_return co_await WindowUtility::Tell("条件を満たす操縦士が不足しているため\n部隊に編成することができませんでした。");
    for (size_t place = 0; place < found.size(); ++place)
    {
        TakeOut(found[place]->Id());
        Planned()[place] = found[place]->Id();
    }
    ShowTeam();
}

Task<> ExpeditionTeam::Send()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const isOut = [](auto const& one) { return one->record->status >= UserExpedition::Expedition; };
    if (std::ranges::count_if(runtime.expeditionData.Expedtions, isOut) >= runtime.userStatus->expeditionSlotMax)
    {
        co_await DialogManager::Open<MomentaryMessageWindow>("<size=40>CAUTION</size>\nこれ以上遠征に出撃できません");
        co_return;
    }
    if (int const missing = data::rt::FuelFor(errand->master) - runtime.userStatus.Stamina(); missing > 0)
    {
        co_await DialogManager::Open<FuelWindow>(missing);
        co_return;
    }
    int const id = errand->master.id;
    auto const team = PlannedFor(id);
    std::vector<int64_t> const ids(team.begin(), team.end());
    auto const sent = co_await Api<ExpeditionApi>().ExpeditionEntry(id, ids);
    if (!sent)
        co_return;
    planned.erase(id);
    Close();
}

}
