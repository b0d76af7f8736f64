#include "scenes/quest/StageSelectView.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/sound/Sound.h"
#include "data/TimeLeft.h"
#include "data/runtime/RuntimeData.h"
#include "framework/application/BlockInput.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/content/Tween.h"

namespace ziz {

CONTENT_COMPONENT(StageSelectView)

namespace {

constexpr int Se_Map = 6701, normalHelp = 51, hardHelp = 52;

data::rt::QuestMainData const& Quests() { return RuntimeData::Instance()->questMainData; }

bool HasHard(int chapterId)
{
    auto const hard = Quests().getQuestStage(chapterId, Difficulty::Hard);
    return !hard.empty() && hard.front()->isOpen();
}

}

void StageSelectView::OnWake()
{
    header->onBack.Subscribe(*this, [this] { GoBack(); });
    hardButton->onValueChanged.Subscribe(*this, [this](bool isOn) {
        difficulty = isOn ? Difficulty::Hard : Difficulty::Normal;
        Show();
    });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Quests))
            ShowTries();
    });
    map->onChosen.Subscribe(*this, [this](int stageId) { sheet->Open(QuestType::Main, stageId); });
    map->onPulled.Subscribe(*this, [this](int by) {
        if ((by > 0 ? nextChapterButton : backChapterButton)->Object().IsActive())
            Turn(by).EndWith(Token()).Forget();
    });
    nextChapterButton->onClick.Subscribe(*this, [this] { Turn(1).EndWith(Token()).Forget(); });
    backChapterButton->onClick.Subscribe(*this, [this] { Turn(-1).EndWith(Token()).Forget(); });
}

/// After a quest there is no screen before this one.
void StageSelectView::GoBack()
{
    auto& scenes = SceneManager::Instance();
    if (sheet->IsOpen())
        sheet->Close();
    else if (scenes.GetArgumentHistory().size() > 1)
        scenes.TransitionBack();
    else
        SceneManager::Open<QuestTopSceneArgument>();
}

void StageSelectView::Open(int chapter, Difficulty shown)
{
    chapterId = chapter;
    difficulty = shown;
    Show();
}

void StageSelectView::Enter()
{
    if (!std::exchange(hasEntered, true))
        Sound::Se(Se_Map);
    header->OfferHelp();
    questTips->Open();
}

void StageSelectView::OpenStage(int stageId)
{
    auto const stage = Quests().getQuestStageById(stageId);
    if (!stage)
        return;
    chapterId = stage->master.chapterId;
    difficulty = Difficulty(stage->master.difficulty);
    Show();
    sheet->Open(QuestType::Main, stageId);
}

void StageSelectView::Show()
{
    auto const* chapter = Quests().getChapter(chapterId);
    if (!chapter)
        return;
    if (difficulty == Difficulty::Hard && !HasHard(chapterId))
        difficulty = Difficulty::Normal;
    chapterTitle->SetText(chapter->master.title);
    ExternalResources::Show(chapterNumLogo, fmt::format("Scene/Quest/Chapter/{}.png", chapter->master.chapterNumberImage)).Forget();
    map->Show(*chapter, difficulty);

    bool const isHard = difficulty == Difficulty::Hard;
    if (isHard)
        header->helpId = hardHelp;
    else
        header->SetHelpForLater(normalHelp);
    (isHard ? hardButton : normalModeButton)->SetIsOnWithoutNotify(true);
    (isHard ? normalModeButton : hardButton)->SetIsOnWithoutNotify(false);
    hardButton->SetInteractable(HasHard(chapterId));
    ShowTries();
    ShowWays();
    ShowCampaign();
}

void StageSelectView::ShowTries()
{
    playableTimes->SetText(difficulty == Difficulty::Hard ? TriesToday(Quests().challengesLeft(), ServerConstants::Instance().challengesLimit) : "");
}

bool StageSelectView::HasNext() const
{
    auto const shown = Quests().getQuestStage(chapterId, Difficulty::Normal);
    auto const next = Quests().getQuestStage(chapterId + 1, Difficulty::Normal);
    return !shown.empty() && shown.back()->cleared() && !next.empty() && next.front()->isOpen();
}

void StageSelectView::ShowWays()
{
    auto const show = [](Button& button, bool isOpen, int id) {
        auto const* chapter = Quests().getChapter(id);
        button.SetActive(isOpen && chapter);
        if (chapter)
            button.SetText(fmt::format("第{}章", chapter->master.chapterNumber));
    };
    show(*nextChapterButton, HasNext(), chapterId + 1);
    show(*backChapterButton, chapterId > 1, chapterId - 1);
}

void StageSelectView::ShowCampaign()
{
    auto const& runtime = *RuntimeData::Instance();
    campaignItemList->Show(runtime.campaignData.ForBattle(chapterId, int(difficulty), runtime.userStatus.playerLevel()).Marks());
}

Task<> StageSelectView::Turn(int by)
{
    constexpr float fade = 0.25f;
    constexpr double patience = 2;
    if (std::exchange(isTurning, true))
        co_return;
    Modules::BlockInput const block;
    sheet->Close();
    cover->SetActive(true);
    co_await FadeTo(*cover, 1, fade);
    chapterId += by;
    Show();
    Sound::Se(Se_Map);
    auto const end = GetClock().unscaledTime + patience;
    co_await Until([&] { return map->HasLand() || GetClock().unscaledTime >= end; });
    co_await FadeTo(*cover, 0, fade);
    cover->SetActive(false);
    isTurning = false;
}

}
