#include "scenes/quest/StageMap.h"

#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"

namespace ziz {

CONTENT_COMPONENT(StageNode)
CONTENT_COMPONENT(StageMap)

namespace {

/// What the places on chapter maps count in.
constexpr glm::vec2 MapSize{2436, 1125};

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

void StageNode::Show(data::rt::QuestStage const& stage)
{
    bool const isNext = !stage.cleared();
    stageName->SetText(data::rt::StageNumber(stage.master));
    stageName->SetColor(ParseColor(isNext ? "ink" : "sand").value());
    hex->SetColor(ParseColor(isNext ? "lamp" : "plate").value());
    hex->Object().transform.localScale = glm::vec3(isNext ? 1.26f : 1);
    stars->Show(stage.evaluations());
    glow->SetActive(isNext);
    next->SetActive(isNext);
}

/// The road ends before the first stage that is closed.
void StageMap::Show(data::rt::QuestChapter const& chapter, Difficulty difficulty)
{
    auto const name = fmt::format("{}_{}", chapter.master.stageBg, chapter.chapterId());
    ExternalResources::Show(land, fmt::format("Scene/Quest/StageSelect/{}.png", name)).Forget();
    Clear(*road);
    Clear(*nodes);
    auto const map = ChapterMap::Load(ContentPath(fmt::format("quest/maps/{}.txt", name)));
    auto const stages = RuntimeData::Instance()->questMainData.getQuestStage(chapter.chapterId(), difficulty);
    for (size_t i = 0; i < std::min(stages.size(), map->stages.size()) && stages[i]->isOpen(); ++i)
        ShowStage(*stages[i], map->stages[i]);
    scroll->StopMovement();
    fitted = {};
}

void StageMap::ShowStage(data::rt::QuestStage const& stage, MapStage const& onMap)
{
    auto& shown = *Instantiate(node->Object(), nodes.Get()).Get<StageNode>();
    Put(shown.Object(), onMap.place);
    LightRoad(onMap);
    shown.Show(stage);
    shown.button->onClick.Subscribe(*this, [this, id = stage.questId()] { onChosen.Send(id); });
    focus = onMap.place.x / MapSize.x;
}

void StageMap::LightRoad(MapStage const& stage)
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

void StageMap::OnUpdate()
{
    Fit();
    TellPull();
}

/// The picture covers the view; what is too wide is scrolled, at first so that the next stage is in the middle.
void StageMap::Fit()
{
    auto const view = scroll->rect.Size();
    if (std::exchange(fitted, view) == view)
        return;
    float const zoom = std::max(view.x / MapSize.x, view.y / MapSize.y);
    land->rect.SetSize(MapSize * zoom);
    float const width = MapSize.x * zoom, hidden = width - view.x;
    scroll->SetHorizontalPosition(hidden > 0 ? std::clamp((focus * width - view.x / 2) / hidden, 0.f, 1.f) : 0);
}

/// Who drags the map to its end stops there; only the next drag leads further.
void StageMap::TellPull()
{
    constexpr float pull = 110;
    auto const view = scroll->rect.LocalRect(), shown = land->rect.RectIn(scroll->rect);
    float const left = shown.min.x - view.min.x, right = view.max.x - shown.max.x;
    bool const isDragged = scroll->IsDragging();
    if (!std::exchange(wasDragged, isDragged))
    {
        beganLeft = left > -1;
        beganRight = right > -1;
    }
    if (isDragged && beganRight && right > pull)
        onPulled.Send(1);
    else if (isDragged && beganLeft && left > pull)
        onPulled.Send(-1);
}

}
