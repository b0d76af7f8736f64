#include "scenes/quest/StageSelectScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/quest/Sortie.h"

namespace ziz {

CONTENT_COMPONENT(StageNode)

using data::rt::Difficulty;

namespace {

int ChapterToPlay()
{
    int chapterId = 1;
    for (auto const& stage : RuntimeData::Instance()->questMainData.stages)
        if (stage->master.difficulty == int(Difficulty::Normal) && stage->isOpen())
        {
            chapterId = stage->master.chapterId;
            if (!stage->cleared())
                break;
        }
    return chapterId;
}

}

void StageNode::Show(data::rt::QuestStage const& stage)
{
    bool const isNext = stage.isOpen() && !stage.cleared();
    auto const* chapter = RuntimeData::Instance()->questMainData.getChapter(stage.master.chapterId);
    stageId = stage.questId();
    number->SetText(fmt::format("{}-{}", chapter ? chapter->master.chapterNumber : 0, stage.master.stageNumber));
    subtitle->SetText(stage.subtitle());
    stars->Show(int(std::ranges::count(stage.evaluations(), true)));
    glow->SetActive(isNext);
    next->SetActive(isNext);
    button->SetInteractable(stage.isOpen());
}

void StageSelectView::Prepare(int wanted)
{
    chapterId = wanted > 0 ? wanted : ChapterToPlay();
    if (auto const* chapter = RuntimeData::Instance()->questMainData.getChapter(chapterId))
    {
        header->SetTitle(fmt::format("第{}章　{}", chapter->master.chapterNumber, chapter->master.title));
        ExternalResources::Show(map, fmt::format("Scene/Quest/StageSelect/{}_{}.png", chapter->master.stageBg, chapterId)).Forget();
    }
    header->onBack.Subscribe(*this, [] { SceneManager::Open<QuestTopSceneArgument>(); });
    modeButton->onClick.Subscribe(*this, [this] { Show(difficulty == Difficulty::Normal ? Difficulty::Hard : Difficulty::Normal); });
    stages->onNewRow = [this](StageNode& row) {
        row.button->onClick.Subscribe(*this, [&row] { PlayStage(row.StageId()).Forget(); });
    };
    Show(Difficulty::Normal);
}

void StageSelectView::Show(Difficulty shown)
{
    auto const& quests = RuntimeData::Instance()->questMainData;
    auto const hard = quests.getQuestStage(chapterId, Difficulty::Hard);
    difficulty = shown;
    modeButton->Object().GetInChildren<Text>(true)->SetText(shown == Difficulty::Normal ? "ハードへ" : "ノーマルへ");
    modeButton->SetInteractable(shown == Difficulty::Hard || (!hard.empty() && hard.front()->isOpen()));
    stages->Show(quests.getQuestStage(chapterId, shown), [](StageNode& row, auto const& stage) { row.Show(*stage); });
}

Task<> StageSelectScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    LoadTemplate<StageSelectView>("quest/Stages", Object()).Prepare(Argument().chapterId);
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_return;
}

}
