#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "data/quest/QuestMainData.h"
#include "platform/ui/Image.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// A chapter of the main quest, and how many of its stars are won.
class ChapterBanner : public Component
{
public:
    void Show(data::rt::QuestChapter const& chapter, data::rt::StageList<data::rt::QuestStage> const& stages);
    int ChapterId() const { return chapterId; }

    Ref<Button> button;

private:
    int chapterId = 0;
    Ref<Image> banner;
    Ref<SceneObject> complete, closed;
    Ref<Text> title, normalText, hardText;

    FIELDS(ChapterBanner, button, banner, complete, closed, title, normalText, hardText)
};

class QuestTopView : public Component
{
public:
    void Show();

private:
    Ref<ScreenHeader> header;
    Ref<RowList<ChapterBanner>> chapters;
    Ref<Button> nextButton;

    FIELDS(QuestTopView, header, chapters, nextButton)
};

/// Where the player chooses what to play.
class QuestTopScene : public SceneBase<QuestTopSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
