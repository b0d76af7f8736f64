#include "scenes/quest/QuestTopScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

CONTENT_COMPONENT(ChapterBanner)

using data::rt::Difficulty;

namespace {

void OpenChapter(int chapterId)
{
    StageSelectSceneArgument argument;
    argument.chapterId = chapterId;
    SceneManager::Open(std::move(argument));
}

}

void ChapterBanner::Show(data::rt::QuestChapter const& chapter, data::rt::StageList<data::rt::QuestStage> const& stages)
{
    chapterId = chapter.chapterId();
    auto const stars = [&](Difficulty difficulty) {
        int won = 0, all = 0;
        for (auto const& stage : stages)
            if (stage->master.chapterId == chapterId && stage->master.difficulty == int(difficulty))
            {
                won += int(std::ranges::count(stage->evaluations(), true));
                all += 3;
            }
        return fmt::format("{}/{}", won, all);
    };
    bool const isOpen = std::ranges::any_of(stages, [&](auto const& stage) { return stage->master.chapterId == chapterId && stage->isOpen(); });

    title->SetText(fmt::format("第{}章　{}", chapter.master.chapterNumber, chapter.master.title));
    normalText->SetText(stars(Difficulty::Normal));
    hardText->SetText(stars(Difficulty::Hard));
    complete->SetActive(chapter.cleared());
    closed->SetActive(!isOpen);
    button->SetInteractable(isOpen);
    ExternalResources::Show(banner, fmt::format("Scene/Quest/Chapter/{}.png", chapter.master.banner)).Forget();
}

void QuestTopView::Show()
{
    header->onBack.Subscribe(*this, [] {
        SceneManager::Instance().ClearTransitionHistory();
        SceneManager::Open<HomeSceneArgument>();
    });
    nextButton->onClick.Subscribe(*this, [] { OpenChapter(0); });
    chapters->onNewRow = [this](ChapterBanner& row) {
        row.button->onClick.Subscribe(*this, [&row] { OpenChapter(row.ChapterId()); });
    };
    auto const& quests = RuntimeData::Instance()->questMainData;
    chapters->Show(quests.chapters, [&](ChapterBanner& row, auto const& chapter) { row.Show(chapter, quests.stages); });
}

Task<> QuestTopScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    LoadTemplate<QuestTopView>("quest/Top", Object()).Show();
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_return;
}

}
