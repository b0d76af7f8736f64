#include "scenes/simulation/SimulationView.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "battle/OpenBattle.h"
#include "data/local/UserConfigData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Clock.h"
#include "scenes/result/QuestRoutes.h"
#include "scenes/simulation/MapStories.h"
#include "ui/FollowOffer.h"
#include "ui/PlayerLevelUp.h"

namespace ziz {

CONTENT_COMPONENT(MapSwap)
CONTENT_COMPONENT(SimulationView)

using namespace Simulation;

namespace {

constexpr int Se_Defeat = 6717, Se_Open = 6706, Se_Move = 6707, Se_Heal = 6708, Se_Battle = 6709;
constexpr std::string_view RetreatQuestion = "本当に撤退しますか？\n\n<color=#ff6666>獲得したアイテムは撤退しても獲得できます</color>";

std::shared_ptr<LocalData::UserConfigData> Options() { return LocalDataModel::Get<LocalData::UserConfigData>(); }

/// Counts one that holds the map.
class Hold
{
public:
    explicit Hold(int& windows) : windows(windows) { ++windows; }
    Hold(Hold const&) = delete;
    ~Hold() { --windows; }

private:
    int& windows;
};

}

Task<SwapAnswer> MapSwap::Ask(glm::vec2 place, int other)
{
    constexpr glm::vec2 beside{430, 30}, reach{900, 200};
    panel->SetAnchoredPosition(glm::clamp(place + beside, -reach, reach));
    m_UnitSelectionButton->SetText(fmt::format("部隊{}を動かす", other));
    SoundUtility::PlaySE(SEType::Open);
    SetActive(true);

    Completion<SwapAnswer> answer;
    Subscription const outside = Object().Get<Button>()->onClick.Subscribe([answer] { answer.Set(SwapAnswer::Nothing); });
    Subscription const change = m_PositionChangeButton->onClick.Subscribe([answer] { answer.Set(SwapAnswer::Swap); });
    Subscription const choose = m_UnitSelectionButton->onClick.Subscribe([answer] { answer.Set(SwapAnswer::Choose); });
    auto const given = co_await answer;
    SetActive(false);
    co_return given;
}

void SimulationView::Prepare(data::rt::LastStage const& running, std::shared_ptr<data::rt::SimulationMap> shown, bool isFromBattle)
{
    stage.emplace(running);
    map = std::move(shown);
    if (!map->state.suspension)
    {
        map->firstTimeClear = stage->isCleared;
        if (!RuntimeData::Instance()->sortieSession.repeat.IsOn())
            autoPlay->Set(false);
    }
    std::optional<FoughtBattle> fought;
    auto const& runtime = *RuntimeData::Instance();
    if (isFromBattle && runtime.battleResultData.enemyId != 0)
        fought = FoughtBattle{runtime.battleResultData.status == data::rt::ResultStatus::Win, runtime.battleResultData.sortieGroupId,
                              runtime.battleResultData.enemyId};
    constexpr int OneGroup = 1;
    play = std::make_unique<MapPlay>(*map, runtime.sortieData, *this, fought, stage->master.sortieGroupLimit == OneGroup);

    header->SetTitle(stage->Number() + "　" + stage->master.subtitle);
    header->onBack.Subscribe(*this, [this] { AskRetreat(false).EndWith(Token()).Forget(); });
    header->onHome.Subscribe(*this, [this] { AskRetreat(true).EndWith(Token()).Forget(); });
    m_MissionInfoButton->onClick.Subscribe(*this, [this] { ShowMission().EndWith(Token()).Forget(); });
    m_AutoButton->onClick.Subscribe(*this, [this] { SetAutoPlay(true); });
    autoPlay->onStopped.Subscribe(*this, [this] { Give({MapOrder::Reconsider}); });
    frame->Prepare(*stage);
    m_EndTurn->SetInteractable(false);
    m_EndTurn->onClick.Subscribe(*this, [this] { Give({MapOrder::EndTurn}); });
    field->onTouch.Subscribe(*this, [this](int square) { Give({MapOrder::Touch, square}); });
    field->onHold.Subscribe(*this, [this](int square) {
        auto const enemy = play->EnemyOn(square);
        if (enemy && order)
            DialogManager::Open<EnemySquadWindow>(enemy, EnemySquadWindow::Squad()).Forget();
    });
    m_SkipButton->SetIsOnWithoutNotify(Options()->confirmationSkip);

    field->Show(*map, *play);
    m_ClearEvaluations->Show(std::views::iota(size_t(0), stage->stars.size()),
                             [this](MapGoal& row, size_t i) { row.Show(map->achievements[i], stage->stars[i]); });
    autoPlay->Continue();
    Refresh();
}

void SimulationView::Enter()
{
    if (!course)
        course = Play().EndWith(Token());
}

Task<> SimulationView::Play()
{
    constexpr int Hard = 2;
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
    Sound::Bgm(stage->master.difficulty == Hard && !stage->master.eventId ? Sounds::Bgm_TacticsTicket : Sounds::Bgm_TacticsStory);
    bool const isOver = co_await EndRepeatsThatMust();
    if (isOver)
        co_return co_await Fail(false);
    co_await Open();
    auto const end = co_await play->Run();
    if (end == MapEnd::Battle)
        Battle::OpenBattle();
    else
        co_await Fail(false);
}

Task<bool> SimulationView::EndRepeatsThatMust()
{
    auto const reason = map->state.suspension ? RepeatStop::None : frame->WhyNotAgain();
    if (reason == RepeatStop::None)
        co_return false;
    SetAutoPlay(false);
    co_await EndRepeats(reason);
    frame->Show();
    co_return reason == RepeatStop::WeaponOver || reason == RepeatStop::EventEnd;
}

Task<> SimulationView::Open()
{
    constexpr float calm = 0.5f;
    Sound::Se(Se_Open);
    if (map->state.suspension)
        co_return co_await Seconds(calm);
    frame->SetActive(false);
    co_await PlayStories(SimulationAdvCondition::StartBefore, 0);
    frame->SetActive(true);
    co_await field->Open();
    co_await PlayStories(SimulationAdvCondition::StartAfter, 0);
}

bool SimulationView::IsAutomatic() const { return AutoPlayCover::IsOn(); }

void SimulationView::SetAutoPlay(bool isOn)
{
    autoPlay->Set(isOn);
    if (isOn)
        m_SkipButton->SetIsOn(true);
    Give({MapOrder::Reconsider});
}

void SimulationView::Give(MapOrder given)
{
    if (order && windows == 0)
        std::exchange(order, std::nullopt)->Set(given);
}

Task<MapOrder> SimulationView::NextOrder()
{
    co_await Free();
    order.emplace();
    m_EndTurn->SetInteractable(true);
    auto const awaited = *order;
    auto const given = co_await awaited;
    m_EndTurn->SetInteractable(false);
    co_return given;
}

Task<SwapAnswer> SimulationView::AskSwap(int other)
{
    return swap->Ask(field->PlaceOf(play->FindSquad(other)->info.currentMassId), other);
}

void SimulationView::Refresh()
{
    bool const isOwnTurn = !play->IsEnemyTurn();
    turn->GetInChildren<Text>(true)->SetText(isOwnTurn ? "自軍のターン" : "敵軍のターン");
    turn->GetInChildren<Text>(true)->SetColor(ParseColor(isOwnTurn ? "ink" : "sand").value());
    turn->Get<Image>()->SetColor(ParseColor(isOwnTurn ? "lamp" : "signal").value());
    m_ElapsedTurnText->SetText(std::to_string(map->state.elapsedTurn));
    m_ElapsedTurnText->SetColor(ParseColor(play->IsLate() ? "loss" : "sand").value());
    if (auto const chosen = play->Chosen())
        squad->Show(*chosen);
    field->Refresh(*play);
}

Task<> SimulationView::Move(Piece piece, int square, Standing standing, float seconds)
{
    if (seconds > 0)
    {
        co_await Free();
        field->Refresh(*play);
        if (standing == Standing::Middle || seconds >= 1)
            Sound::Se(Se_Move);
    }
    auto const moving = field->Move(piece, square, standing, seconds);
    co_await moving;
}

Task<> SimulationView::Swap(Piece one, Piece other, float seconds)
{
    co_await Free();
    Sound::Se(Se_Battle);
    co_await field->Swap(one, other, seconds);
}

Task<> SimulationView::Fall(Piece piece) { return field->Remove(piece); }

Task<> SimulationView::Heal(int number, int percent)
{
    constexpr float shown = 1.6f;
    Sound::Se(Se_Heal);
    squad->Heal(*play->FindSquad(number));
    field->Refresh(*play);
    co_await ShowBand(healed, "回復", fmt::format("部隊の耐久値が{}%回復しました", percent), shown);
}

Task<> SimulationView::Pause(float seconds)
{
    co_await Seconds(seconds);
    co_await Free();
}

Task<> SimulationView::PlayStories(SimulationAdvCondition condition, int param1) { return PlayMapStories(Scenes::Simulation, condition, param1); }

Task<> SimulationView::ShowLevelUp()
{
    bool const wasAutomatic = IsAutomatic();
    if (HasPlayerLevelledUp() && wasAutomatic)
        SetAutoPlay(false);
    co_await ShowPlayerLevelUp();
    if (wasAutomatic && !IsAutomatic())
        SetAutoPlay(true);
}

Task<bool> SimulationView::Meet(Encounter encounter)
{
    bool mustAsk = encounter.isOld;
    for (;;)
    {
        co_await Free();
        if (mustAsk || !m_SkipButton->IsOn())
        {
            if (IsAutomatic())
                SetAutoPlay(false);
            bool const isFighting = co_await ConfirmBattle(encounter);
            if (!isFighting)
                co_return false;
        }
        mustAsk = true;
        bool const isFuelled = co_await HasFuelFor(encounter.squad);
        if (!isFuelled)
            continue;

        Sound::Se(Se_Battle);
        Options()->confirmationSkip = m_SkipButton->IsOn();
        Options()->Save();
        auto const enemy = play->FindEnemy(encounter.enemy);
        auto const begun = co_await Api<QuestApi>().BattleStart(encounter.squad, encounter.enemy, enemy->group.battleStageId);
        if (begun)
            co_return true;
    }
}

Task<bool> SimulationView::ConfirmBattle(Encounter encounter)
{
    Hold const hold(windows);
    for (;;)
    {
        auto const answer = co_await DialogManager::Open<EnemySquadWindow>(play->FindEnemy(encounter.enemy), play->FindSquad(encounter.squad));
        if (answer == EnemySquadWindow::Fight)
            co_return true;
        if (answer != EnemySquadWindow::Retreat)
            continue;
        std::string const question(play->Squads().size() == 1 ? RetreatQuestion : "本当に部隊を退却させますか？");
        auto const isSure = co_await DialogManager::Open<AttentionMessageType2Window>(question);
        if (isSure == WindowResult::Ok)
            co_return false;
    }
}

/// Who lacks fuel may borrow it.
Task<bool> SimulationView::HasFuelFor(int number)
{
    if (RuntimeData::Instance()->userStatus.Stamina() >= play->FindSquad(number)->Stamina())
        co_return true;
    if (IsAutomatic())
        SetAutoPlay(false);
    Hold const hold(windows);
    if (RuntimeData::Instance()->sortieSession.repeat.IsOn())
    {
        co_await EndRepeats(RepeatStop::StaminaEmpty);
        frame->Show();
        co_return false;
    }
    std::string const question = "燃料が足りません。\n\n燃料を前借りしますか？";
    auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(question);
    co_return answer == WindowResult::Ok;
}

Task<> SimulationView::Free()
{
    co_await Until([this] { return windows == 0 && IsActiveAndEnabled(); });
}

Task<> SimulationView::AskRetreat(bool isToHome)
{
    if (windows > 0)
        co_return;
    {
        Hold const hold(windows);
        std::string const question(RetreatQuestion);
        auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(question);
        RuntimeData::Instance()->sortieSession.repeat.Stop();
        frame->Show();
        if (answer != WindowResult::Ok)
            co_return;
    }
    course.Cancel();
    co_await Fail(isToHome);
}

Task<> SimulationView::ShowMission()
{
    if (windows > 0)
        co_return;
    std::optional<Hold> hold(windows);
    auto const answer = co_await DialogManager::Open<MissionInfoWindow>(*stage);
    hold.reset();
    if (answer == WindowResult::Ignore)
        co_await AskRetreat(false);
}

Task<> SimulationView::Fail(bool isToHome)
{
    constexpr float shown = 2;
    ++windows;  // for good
    if (IsAutomatic())
        SetAutoPlay(false);
    Sound::Se(Se_Defeat);
    co_await ShowBand(band, "作戦失敗", "作戦が失敗しました。部隊を撤退させます。", shown);
    auto const lending = LocalDataModel::Get<LocalData::UserSortieLendingData>();
    auto const lender = lending->isValid ? lending->userInfo : nullptr;
    auto const ended = co_await Api<QuestApi>().QuestEnd();
    if (ended.code == ResultCode::Abandoned)
        co_return;
    auto& background = RuntimeData::Instance()->backgroundRepeatData;
    if (background.IsBackgroundRepeat())
    {
        background.Clear();
        std::string const notice = "バトルに敗北したので\nバックグラウンド周回を終了します。";
        co_await DialogManager::Open<AttentionMessageType1Window>(notice);
    }
    co_await OfferFollow(lender);
    co_await LeaveQuest(isToHome);
}

Task<> SimulationView::ShowBand(Ref<SceneObject> band, std::string small, std::string large, float seconds)
{
    band->FindDeep("small")->Get<Text>()->SetText(std::move(small));
    band->FindDeep("large")->Get<Text>()->SetText(std::move(large));
    band->SetActive(true);
    co_await Seconds(seconds);
    band->SetActive(false);
}

/// A map must never stop without a word.
void SimulationView::OnUpdate()
{
    constexpr double patience = 10;
    double const now = GetClock().time;
    bool const isHeld = windows > 0 || order || DialogManager::Instance().DialogExists();
    if (std::exchange(waitedFor, play->WaitsFor()) != waitedFor || isHeld || course.IsDone())
        waitingSince = now;
    else if (now - waitingSince > patience)
    {
        LogWarning("The map has waited {} s for {}.", patience, waitedFor);
        waitingSince = now;
    }
}

}
