#include "scenes/simulation/SimulationView.h"

#include "app/motion/Motion.h"
#include "app/scene/UntilCalm.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "battle/OpenBattle.h"
#include "data/local/UserConfigData.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Clock.h"
#include "scenes/simulation/MapStories.h"
#include "ui/PlayerLevelUp.h"

namespace ziz {

CONTENT_COMPONENT(SimulationView)

using namespace Simulation;

namespace {

constexpr int Se_Open = 6706, Se_Move = 6707, Se_Heal = 6708, Se_Swap = 6709;

}

void SimulationView::Prepare(data::rt::LastStage const& running, std::shared_ptr<data::rt::SimulationMap> shown, bool isFromBattle)
{
    stage.emplace(running);
    map = std::move(shown);
    if (!map->state.suspension)
        map->firstTimeClear = stage->isCleared;
    std::optional<FoughtBattle> fought;
    auto& runtime = *RuntimeData::Instance();
    if (isFromBattle && runtime.battleResultData.enemyId != 0)
        fought = FoughtBattle{runtime.battleResultData.status == data::rt::ResultStatus::Win, runtime.battleResultData.sortieGroupId,
                              runtime.battleResultData.enemyId};
    constexpr int OneGroup = 1;
    play = std::make_unique<MapPlay>(*map, runtime.sortieData, *this, fought, stage->master.sortieGroupLimit == OneGroup);

    header->SetTitle(stage->Number() + "　" + stage->master.subtitle);
    header->SetHelpForLater(header->helpId);  // the lessons have shown it
    header->onBack.Subscribe(*this, [this] { TurnBack(false); });
    header->onHome.Subscribe(*this, [this] { TurnBack(true); });
    m_MissionInfoButton->onClick.Subscribe(*this, [this] { ShowMission().EndWith(Token()).Forget(); });
    m_AutoButton->onClick.Subscribe(*this, [this] { SetAutoPlay(true); });
    autoPlay->onStopped.Subscribe(*this, [this] { SetAutoPlay(false); });
    frame->Prepare(*stage, runtime.sortieSession.repeat, runtime.backgroundRepeatData.state);
    frame->onEventOver.Subscribe(*this, [this] { LeaveEvent().EndWith(Token()).Forget(); });
    m_EndTurn->SetInteractable(false);
    m_EndTurn->onClick.Subscribe(*this, [this] { Give({MapOrder::EndTurn}); });
    field->onTouch.Subscribe(*this, [this](int square) { Give({MapOrder::Touch, square}); });
    field->onHold.Subscribe(*this, [this](int square) {
        auto const enemy = play->EnemyOn(square);
        if (!enemy)
            Give({MapOrder::Touch, square});  // a slow finger
        else if (order)
            DialogManager::Open<EnemySquadWindow>(enemy, EnemySquadWindow::Squad()).Forget();
    });
    bool const mayOmit = TutorialManager::Instance().IsEnd();  // a newcomer is to see whom he meets
    m_SkipButton->SetIsOnWithoutNotify(mayOmit && LocalDataModel::Get<LocalData::UserConfigData>()->confirmationSkip);
    m_SkipButton->onValueChanged.Subscribe(*this, [](bool isOn) {
        auto const options = LocalDataModel::Get<LocalData::UserConfigData>();
        options->confirmationSkip = isOn;
        options->Save();
    });

    field->Show(*map, *play);
    m_ClearEvaluations->Show(std::views::iota(size_t(0), stage->stars.size()),
                             [this](MapGoal& row, size_t i) { row.Show(map->achievements[i], stage->stars[i]); });
    autoPlay->Continue();
    Refresh();
    frame->SetActive(map->state.suspension);  // a new one unfolds
    field->SetActive(map->state.suspension);
}

void SimulationView::Enter()
{
    if (course)
        PlayMusic();
    else
        course = Play().EndWith(Token());
}

void SimulationView::PlayMusic()
{
    bool const isHard = stage->master.difficulty == int(data::rt::Difficulty::Hard);
    Sound::Bgm(isHard ? Sounds::Bgm_TacticsTicket : Sounds::Bgm_TacticsStory);
}

Task<> SimulationView::Play()
{
    co_await UntilCalm();
    PlayMusic();
    if (RuntimeData::Instance()->sortieSession.repeat.Count() >= RepeatPlay::Max())
    {
        SetAutoPlay(false);
        co_await EndRepeats(RepeatStop::CountMax);
        frame->Show();
    }
    co_await Open();
    auto const end = co_await play->Run();
    if (end == MapEnd::Battle)
        co_return Battle::OpenBattle();
    co_await Free();  // the player may be about to give up
    co_await Fail(false);
}

Task<> SimulationView::Open()
{
    constexpr float calm = 0.5f;
    Sound::Se(Se_Open);
    if (map->state.suspension)
        co_return co_await Seconds(calm);
    co_await PlayStories(SimulationAdvCondition::StartBefore, 0);
    frame->SetActive(true);
    field->SetActive(true);
    Refresh();
    co_await field->Open();
    co_await PlayStories(SimulationAdvCondition::StartAfter, 0);
}

bool SimulationView::IsAutomatic() const { return AutoPlayCover::IsOn(); }

void SimulationView::SetAutoPlay(bool isOn)
{
    autoPlay->Set(isOn);
    frame->Show();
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
    m_AutoButton->Object().FindDeep("icon")->Get<Image>()->SetColor(ParseColor(IsAutomatic() ? "lamp" : "sand").value());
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
        if (standing == Standing::Middle || seconds >= 1)
            Sound::Se(Se_Move);
    }
    auto const moving = field->Move(piece, square, standing, seconds);
    co_await moving;
}

Task<> SimulationView::Swap(Piece one, Piece other, float seconds)
{
    co_await Free();
    Sound::Se(Se_Swap);
    co_await field->Swap(one, other, seconds);
}

Task<> SimulationView::Fall(Piece piece) { return field->Remove(piece, IsAutomatic()); }

Task<> SimulationView::Heal(int number, int percent)
{
    constexpr float shown = 1.6f;
    Sound::Se(Se_Heal);
    squad->Heal(*play->FindSquad(number));
    field->Refresh(*play);
    field->Heal(number, shown).Forget();
    co_await ShowBand(healed, "repair", fmt::format("部隊の耐久値が{}%回復しました", percent), shown);
}

Task<> SimulationView::Pause(float seconds)
{
    co_await Seconds(seconds);
    co_await Free();
}

Task<> SimulationView::PlayStories(SimulationAdvCondition condition, int param1)
{
    isTelling = true;
    co_await PlayMapStories(Scenes::Simulation, condition, param1);
    isTelling = false;
}

Task<> SimulationView::ShowLevelUp() { return ShowPlayerLevelUp(); }

Task<> SimulationView::Free()
{
    co_await Until([this] { return windows == 0 && IsActiveAndEnabled(); });
}

Task<> SimulationView::ShowBand(Ref<SceneObject> band, std::string small, std::string large, float seconds)
{
    band->FindDeep("small")->Get<Text>()->SetText(std::move(small));
    band->FindDeep("large")->Get<Text>()->SetText(std::move(large));
    co_await Motion::ShowFor(*band, seconds);
}

void SimulationView::OnEnable() { waitingSince = GetClock().time; }

/// A map must never stop without a word.
void SimulationView::OnUpdate()
{
    constexpr double patience = 10;
    double const now = GetClock().time;
    bool const isHeld = windows > 0 || order || isTelling || DialogManager::Instance().DialogExists();
    auto const before = std::exchange(waitedFor, play->WaitsFor());
    if (before != waitedFor || isHeld || course.IsDone())
        waitingSince = now;
    else if (now - waitingSince > patience)
    {
        LogWarning("The map has waited {} s for {}.", patience, waitedFor);
        waitingSince = now;
    }
}

}
