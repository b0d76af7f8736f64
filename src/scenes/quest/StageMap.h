// The picture of a chapter with its stages and the road between them.
#pragma once

#include "data/quest/QuestMainData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollRect.h"
#include "ui/kit/StageStars.h"

namespace ziz {

/// A stage on the picture, and the road that leads to it.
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
    void Show(data::rt::QuestStage const& stage);

    Ref<Button> button;

private:
    Ref<SceneObject> glow, next;
    Ref<Image> hex;
    Ref<Text> stageName;
    Ref<StageStars> stars;

    FIELDS(StageNode, button, glow, next, hex, stageName, stars)
};

class StageMap : public Component
{
public:
    void Show(data::rt::QuestChapter const& chapter, Difficulty difficulty);
    /// Its picture may still be on its way.
    bool HasLand() const { return land->IsEnabled(); }

    Event<int> onChosen;  ///< the stage
    Event<int> onPulled;  ///< past the left end, -1, or the right one, 1; in each frame while it is

private:
    void OnUpdate() override;
    void ShowStage(data::rt::QuestStage const& stage, MapStage const& onMap);
    void LightRoad(MapStage const& stage);
    void Fit();
    void TellPull();

    float focus = 0;      ///< where the last stage that is open stands, from left to right
    glm::vec2 fitted{0};  ///< the size of the view for which the map is made
    bool wasDragged = false, beganLeft = false, beganRight = false;  ///< at which end the present drag has begun

    Ref<ScrollRect> scroll;
    Ref<Image> land;
    Ref<SceneObject> road, nodes, lamp;
    Ref<StageNode> node;

    FIELDS(StageMap, scroll, land, road, nodes, lamp, node)
};

}
