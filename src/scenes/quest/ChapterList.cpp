#include "scenes/quest/ChapterList.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "app/sound/Sound.h"
#include "data/quest/CampaignData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(ChapterStars)
CONTENT_COMPONENT(ChapterBanner)
CONTENT_COMPONENT(ChapterList)

namespace {

std::vector<data::rt::QuestStage const*> StagesOf(int chapterId, Difficulty difficulty)
{
    std::vector<data::rt::QuestStage const*> found;
    for (auto const& stage : RuntimeData::Instance()->questMainData.stages)
        if (stage->master.chapterId == chapterId && stage->master.difficulty == int(difficulty))
            found.push_back(stage.get());
    return found;
}

bool IsCampaignOn(int chapterId, Difficulty difficulty)
{
    auto const& runtime = *RuntimeData::Instance();
    return runtime.campaignData.ForBattle(chapterId, int(difficulty), runtime.userStatus.playerLevel()).IsAny();
}

/// A chapter follows once the one before is cleared. Null stands for the one that comes after the last.
std::vector<data::rt::QuestChapter const*> ChaptersToShow()
{
    std::vector<data::rt::QuestChapter const*> shown;
    for (auto const& chapter : RuntimeData::Instance()->questMainData.chapters)
    {
        auto const stages = StagesOf(chapter.chapterId(), Difficulty::Normal);
        if (stages.empty())
            continue;
        shown.push_back(&chapter);
        if (!stages.back()->cleared())
            return shown;
    }
    shown.push_back(nullptr);
    return shown;
}

}

void ChapterStars::Show(int chapterId, Difficulty difficulty)
{
    int won = 0, all = 0;
    for (auto const* stage : StagesOf(chapterId, difficulty))
    {
        won += int(std::ranges::count(stage->evaluations(), true));
        all += 3;
    }
    isComplete = all > 0 && won == all;
    count->SetText(fmt::format("{}/{}", won, all));
    fill->SetFillAmount(all > 0 ? float(won) / float(all) : 0);
    lit->SetActive(isComplete);
    name->SetColor(ParseColor(IsCampaignOn(chapterId, difficulty) ? "#ff8a00" : "plate").value());
}

void ChapterBanner::Show(data::rt::QuestChapter const* chapter)
{
    known->SetActive(chapter != nullptr);
    button->SetInteractable(chapter != nullptr);
    auto const picture = chapter ? chapter->master.banner : "Outgame_MainQuest_comminsoon";
    ExternalResources::Show(banner, fmt::format("Scene/Quest/Chapter/{}.png", picture)).Forget();
    if (!chapter)
        return;
    chapterId = chapter->chapterId();
    normal->Show(chapterId, Difficulty::Normal);
    hard->Show(chapterId, Difficulty::Hard);
    checkMark->SetActive(std::ranges::all_of(StagesOf(chapterId, Difficulty::Normal), [](auto const* stage) { return stage->cleared(); }));
    complete->SetActive(normal->IsComplete() && hard->IsComplete());
}

void ChapterList::Show()
{
    list->onNewRow = [this](ChapterBanner& row) {
        row.button->onClick.Subscribe(*this, [&row] {
            Sound::Press(6700);
            StageSelectSceneArgument argument;
            argument.chapterId = row.ChapterId();
            SceneManager::Open(std::move(argument), true);
        });
    };
    list->Show(ChaptersToShow());
}

}
