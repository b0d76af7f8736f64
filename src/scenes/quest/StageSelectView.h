#pragma once

#include "data/quest/QuestMainData.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/quest/StageSheet.h"
#include "ui/CampaignStrip.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// A stage on the picture of its chapter, and the road that leads to it.
struct MapStage
{
    glm::vec2 place{0};
    std::vector<glm::vec2> road;

    FIELDS(MapStage, place, road)
};

struct ChapterMap : ContentRecord<ChapterMap>
{
    std::vector<MapStage> stages;

    FIELDS(ChapterMap, stages)
};

/// The next one to play is lit.
class StageNode : public Component
{
public:
    void Show(data::rt::QuestStage const& stage, std::string const& number, bool isNext);
    void ShowClosed(std::string const& number);

    Ref<Button> button;

private:
    Ref<SceneObject> glow, next, label;
    Ref<Image> hex;
    Ref<Text> stageName;
    Ref<Stars> stars;

    FIELDS(StageNode, button, glow, next, label, hex, stageName, stars)
};

/// A word of advice that goes by itself.
class QuestTips : public Component
{
public:
    void Open();

private:
    Ref<Text> text;

    FIELDS(QuestTips, text)
};

class StageSelectView : public Component
{
public:
    /// 0: the chapter with the next stage.
    void Open(int wanted, Difficulty shown);
    void Enter();
    /// With its sheet.
    void OpenStage(int stageId);

private:
    void OnWake() override;
    void OnUpdate() override;
    void Show();
    void ShowTries();
    void ShowWays();
    void ShowStages();
    void ShowCampaign();
    void LightRoad(MapStage const& stage);
    bool HasNext() const;
    void FitMap();
    void TurnByDrag();
    Task<> Turn(int by);

    int chapterId = 0;
    Difficulty difficulty = Difficulty::Normal;
    bool isTurning = false;
    float focus = 0;  ///< where the last stage that is open stands, from left to right
    glm::vec2 fitted{0};  ///< the size of the view for which the map is made

    Ref<ScrollRect> scroll;
    Ref<Image> land, chapterNumLogo;
    Ref<SceneObject> road, nodes, lamp, cover;
    Ref<CampaignStrip> campaignItemList;
    Ref<Label> playableTimes;
    Ref<StageNode> node;
    Ref<ScreenHeader> header;
    Ref<Text> chapterTitle;
    Ref<Toggle> normalModeButton, hardButton;
    Ref<Button> nextChapterButton, backChapterButton;
    Ref<QuestTips> questTips;
    Ref<StageSheet> sheet;

    FIELDS(StageSelectView, scroll, land, chapterNumLogo, road, nodes, lamp, cover, campaignItemList, playableTimes, node, header, chapterTitle,
           normalModeButton, hardButton, nextChapterButton, backChapterButton, questTips, sheet)
};

}
