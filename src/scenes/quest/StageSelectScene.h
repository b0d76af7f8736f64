#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "data/quest/QuestMainData.h"
#include "platform/ui/Image.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// A stage on its chapter's map. The next one to play is lit.
class StageNode : public Component
{
public:
    void Show(data::rt::QuestStage const& stage);
    int StageId() const { return stageId; }

    Ref<Button> button;

private:
    int stageId = 0;
    Ref<SceneObject> glow, next;
    Ref<Text> number, subtitle;
    Ref<Stars> stars;

    FIELDS(StageNode, button, glow, next, number, subtitle, stars)
};

class StageSelectView : public Component
{
public:
    /// 0: the chapter with the next stage.
    void Prepare(int chapterId);

private:
    void Show(data::rt::Difficulty shown);

    int chapterId = 0;
    data::rt::Difficulty difficulty = data::rt::Difficulty::Normal;
    Ref<Image> map;
    Ref<ScreenHeader> header;
    Ref<RowList<StageNode>> stages;
    Ref<Button> modeButton;

    FIELDS(StageSelectView, map, header, stages, modeButton)
};

/// The stages of a chapter.
class StageSelectScene : public SceneBase<StageSelectSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
