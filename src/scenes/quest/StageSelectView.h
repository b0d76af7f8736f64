#pragma once

#include "scenes/quest/QuestTips.h"
#include "scenes/quest/StageMap.h"
#include "scenes/quest/StageSheet.h"
#include "ui/CampaignStrip.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class StageSelectView : public Component
{
public:
    void Open(int chapter, Difficulty shown);
    void Enter();
    /// With its sheet.
    void OpenStage(int stageId);

private:
    void OnWake() override;
    void Show();
    void ShowTries();
    void ShowWays();
    void ShowCampaign();
    bool HasNext() const;
    void GoBack();
    Task<> Turn(int by);

    int chapterId = 0;
    Difficulty difficulty = Difficulty::Normal;
    bool isTurning = false, hasEntered = false;

    Ref<StageMap> map;
    Ref<Image> chapterNumLogo;
    Ref<SceneObject> cover;
    Ref<CampaignStrip> campaignItemList;
    Ref<Label> playableTimes;
    Ref<ScreenHeader> header;
    Ref<Text> chapterTitle;
    Ref<Toggle> normalModeButton, hardButton;
    Ref<Button> nextChapterButton, backChapterButton;
    Ref<QuestTips> questTips;
    Ref<StageSheet> sheet;

    FIELDS(StageSelectView, map, chapterNumLogo, cover, campaignItemList, playableTimes, header, chapterTitle, normalModeButton, hardButton,
           nextChapterButton, backChapterButton, questTips, sheet)
};

}
