#include "scenes/quest/StageSelectView.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/sound/Sound.h"
#include "data/quest/SortieSession.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"
#include "framework/application/BlockInput.h"
#include "framework/assets/ExternalResources.h"
#include "master/text/Banner.h"
#include "platform/content/Template.h"
#include "platform/content/Tween.h"
#include "ui/kit/Locked.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(StageNode)
CONTENT_COMPONENT(QuestTips)
CONTENT_COMPONENT(StageSelectView)

namespace {

constexpr int Se_Map = 6701, normalHelp = 51, hardHelp = 52;
/// What the places on chapter maps count in.
constexpr glm::vec2 MapSize{2436, 1125};

data::rt::QuestMainData const& Quests() { return RuntimeData::Instance()->questMainData; }

int ChapterToPlay()
{
    int chapterId = 1;
    for (auto const& stage : Quests().stages)
        if (stage->master.difficulty == int(Difficulty::Normal) && stage->isOpen())
        {
            chapterId = stage->master.chapterId;
            if (!stage->cleared())
                break;
        }
    return chapterId;
}

/// As the player reads it on the map.
std::string NumberOf(Master::QuestStageMaster::Record const& stage)
{
    return data::rt::StageNumber(stage) + (stage.difficulty == int(Difficulty::Hard) ? " ハード" : "");
}

/// What is still to be done before a stage opens. Empty once it is open.
std::string WhyClosed(Master::QuestStageMaster::Record const& stage)
{
    std::pair<QuestStageCondition, int> const conditions[] = {
        {stage.conditionType1, stage.conditionParam1}, {stage.conditionType2, stage.conditionParam2}, {stage.conditionType3, stage.conditionParam3}};
    for (auto const& [condition, param] : conditions)
    {
        if (data::rt::IsOpenedBy(condition, param))
            continue;
        if (condition == QuestStageCondition::Chapter)
            return fmt::format("第{}章をクリアすると開きます。", param);
        auto const number = NumberOf(Master::OrDefault(Master::QuestStageMaster::GetById(param)));
        return number + (condition == QuestStageCondition::Evaluation3 ? "で星を3つ集めると開きます。" : "をクリアすると開きます。");
    }
    return {};
}

std::string WhyNotHard(int chapterId)
{
    auto const hard = Quests().getQuestStage(chapterId, Difficulty::Hard);
    return hard.empty() ? "この章にはハードがありません。" : WhyClosed(hard.front()->master);
}

void Put(SceneObject& thing, glm::vec2 place)
{
    auto& rect = *thing.transform.rect;
    rect.SetAnchors({place.x / MapSize.x, 1 - place.y / MapSize.y});
    rect.SetAnchoredPosition({0, 0});
    thing.SetActive(true);
}

void Clear(SceneObject& layer)
{
    for (auto const& child : std::vector(layer.GetChildren().begin(), layer.GetChildren().end()))
        child->Destroy();
}

}

void StageNode::Show(data::rt::QuestStage const& stage, std::string const& number, bool isNext)
{
    stageName->SetText(number);
    stageName->SetColor(ParseColor(isNext ? "ink" : "sand").value());
    hex->SetColor(ParseColor(isNext ? "lamp" : "plate").value());
    hex->Object().transform.localScale = glm::vec3(isNext ? 1.26f : 1);
    stars->Show(int(std::ranges::count(stage.evaluations(), true)));
    glow->SetActive(isNext);
    next->SetActive(isNext);
}

void StageNode::ShowClosed(std::string const& number)
{
    stageName->SetText(number);
    stageName->SetColor(ParseColor("mist").value());
    for (auto const& part : {label, glow, next})
        part->SetActive(false);
}

void QuestTips::Open()
{
    auto const tips = Master::TipsMaster::Where([](auto const& tip) { return tip.enable && tip.type == TipsType::StageSelectOnly; });
    auto const* drawn = WeightSample(tips, &Master::TipsRecord::weight);
    if (!drawn)
        return SetActive(false);
    text->SetText(drawn->text);
    SetActive(true);
    StartRoutine([](QuestTips& tip) -> Task<> {
        constexpr float shown = 4, fade = 0.3f;
        FadeTo(tip.Object(), 1, fade);
        co_await Seconds(shown);
        co_await FadeTo(tip.Object(), 0, fade);
        tip.SetActive(false);
    }(*this)).Forget();
}

void StageSelectView::OnWake()
{
    header->onBack.Subscribe(*this, [this] { sheet->IsOpen() ? sheet->Close() : SceneManager::Open<QuestTopSceneArgument>(); });
    hardButton->onValueChanged.Subscribe(*this, [this](bool isOn) {
        difficulty = isOn ? Difficulty::Hard : Difficulty::Normal;
        Show();
    });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Quests))
            ShowTries();
    });
    nextChapterButton->onClick.Subscribe(*this, [this] { Turn(1).EndWith(Token()).Forget(); });
    backChapterButton->onClick.Subscribe(*this, [this] { Turn(-1).EndWith(Token()).Forget(); });
}

void StageSelectView::Open(int wanted, Difficulty shown)
{
    chapterId = wanted > 0 ? wanted : ChapterToPlay();
    difficulty = shown;
    Show();
}

void StageSelectView::Enter()
{
    Sound::Se(Se_Map);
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
    if (difficulty == Difficulty::Hard && !WhyNotHard(chapterId).empty())
        difficulty = Difficulty::Normal;
    chapterTitle->SetText(chapter->master.title);
    ExternalResources::Show(chapterNumLogo, fmt::format("Scene/Quest/Chapter/{}.png", chapter->master.chapterNumberImage)).Forget();
    ExternalResources::Show(land, fmt::format("Scene/Quest/StageSelect/{}_{}.png", chapter->master.stageBg, chapterId)).Forget();

    bool const isHard = difficulty == Difficulty::Hard;
    header->helpId = isHard ? hardHelp : normalHelp;
    (isHard ? hardButton : normalModeButton)->SetIsOnWithoutNotify(true);
    (isHard ? normalModeButton : hardButton)->SetIsOnWithoutNotify(false);
    Locked::Set(*hardButton, WhyNotHard(chapterId));
    ShowTries();
    ShowWays();
    ShowStages();
    ShowCampaign();
}

void StageSelectView::ShowTries()
{
    playableTimes->SetText(difficulty == Difficulty::Hard ? fmt::format("今日 あと{}回", Quests().challengesLeft()) : "");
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

/// The lit road ends at the first one that is closed.
void StageSelectView::ShowStages()
{
    Clear(*road);
    Clear(*nodes);
    auto const& chapter = *Quests().getChapter(chapterId);
    auto const map = ChapterMap::Load(ContentPath(fmt::format("quest/maps/{}_{}.txt", chapter.master.stageBg, chapterId)));
    auto const stages = Quests().getQuestStage(chapterId, difficulty);
    for (size_t i = 0; i < std::min(stages.size(), map->stages.size()); ++i)
    {
        auto& shown = *Instantiate(node->Object(), nodes.Get()).Get<StageNode>();
        Put(shown.Object(), map->stages[i].place);
        auto const number = data::rt::StageNumber(stages[i]->master);
        auto why = WhyClosed(stages[i]->master);
        if (!why.empty())
        {
            shown.ShowClosed(number);
            Locked::Set(*shown.button, std::move(why));
            continue;
        }
        LightRoad(map->stages[i]);
        shown.Show(*stages[i], number, !stages[i]->cleared());
        shown.button->onClick.Subscribe(*this, [this, id = stages[i]->questId()] { sheet->Open(QuestType::Main, id); });
        focus = map->stages[i].place.x / MapSize.x;
    }
}

void StageSelectView::LightRoad(MapStage const& stage)
{
    constexpr float step = 44;
    float rest = 0;
    for (size_t i = 1; i < stage.road.size(); ++i)
    {
        auto const from = stage.road[i - 1], way = stage.road[i] - from;
        float const length = glm::length(way);
        for (; rest < length; rest += step)
            Put(Instantiate(*lamp, road.Get()), from + way * (rest / length));
        rest -= length;
    }
}

void StageSelectView::ShowCampaign()
{
    auto const& runtime = *RuntimeData::Instance();
    campaignItemList->Show(runtime.campaignData.ForBattle(chapterId, int(difficulty), runtime.userStatus.playerLevel()).Marks());
}

void StageSelectView::OnUpdate()
{
    FitMap();
    if (scroll->IsDragging())
        TurnByDrag();
}

/// The picture covers the view; what is too wide is scrolled, at first so that the next stage is in the middle.
void StageSelectView::FitMap()
{
    auto const view = scroll->rect.Size();
    if (std::exchange(fitted, view) == view)
        return;
    float const zoom = std::max(view.x / MapSize.x, view.y / MapSize.y);
    land->rect.SetSize(MapSize * zoom);
    float const width = MapSize.x * zoom, hidden = width - view.x;
    scroll->SetHorizontalPosition(hidden > 0 ? std::clamp((focus * width - view.x / 2) / hidden, 0.f, 1.f) : 0);
}

/// Who pulls the map past its end comes to the next chapter.
void StageSelectView::TurnByDrag()
{
    constexpr float pull = 110;
    auto const view = scroll->rect.LocalRect(), shown = land->rect.RectIn(scroll->rect);
    if (view.max.x - shown.max.x > pull && nextChapterButton->Object().IsActive())
        Turn(1).EndWith(Token()).Forget();
    else if (shown.min.x - view.min.x > pull && backChapterButton->Object().IsActive())
        Turn(-1).EndWith(Token()).Forget();
}

Task<> StageSelectView::Turn(int by)
{
    constexpr float fade = 0.25f;
    if (std::exchange(isTurning, true))
        co_return;
    Modules::BlockInput const block;
    sheet->Close();
    cover->SetActive(true);
    co_await FadeTo(*cover, 1, fade);
    chapterId += by;
    Show();
    scroll->StopMovement();
    scroll->SetHorizontalPosition(by > 0 ? 0 : 1);
    Sound::Se(Se_Map);
    co_await FadeTo(*cover, 0, fade);
    cover->SetActive(false);
    isTurning = false;
}

}
