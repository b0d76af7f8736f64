#include "platform/world/Stage.h"

#include "platform/content/ContentFile.h"
#include "platform/world/Collider.h"
#include "platform/world/Navigation.h"
#include "platform/world/model/Pose.h"

#include <list>

namespace platform {

static std::vector<Stage*> stages;

void Stage::OnWake()
{
    if (Object().GetInChildren<NavigationField>(true))
        return;
    auto& ground = Object().AddChild("Ground");
    ground.layer = LayerNumber("ground");
    ground.Add<NavigationField>();
    ground.Add<Collider>().region = Region::Box({4000, 2, 4000}, {0, -1, 0});
}

void Stage::OnEnable()
{
    stages.push_back(this);
}

void Stage::OnDisable()
{
    std::erase(stages, this);
}

std::shared_ptr<StageData const> Stage::Current()
{
    static auto const plain = std::make_shared<StageData const>();
    return stages.empty() || !stages.back()->stage ? plain : stages.back()->stage;
}

std::vector<Figure> const& PropsOf(std::shared_ptr<StageData const> const& stage)
{
    struct Props
    {
        std::shared_ptr<StageData const> stage;
        std::vector<Figure> figures;
        std::map<Model const*, std::vector<glm::mat4>> nodes;
    };
    // Several cameras may show a stage each.
    constexpr size_t MostStages = 3;
    static std::list<Props> known;
    if (auto const found = std::ranges::find(known, stage, &Props::stage); found != known.end())
        return found->figures;
    if (known.size() == MostStages)
        known.pop_front();

    auto& props = known.emplace_back(stage);
    for (auto const& prop : stage->props)
    {
        auto const model = Model::Load(ContentPath("world/models/" + prop.model + ".tree"));
        auto& nodes = props.nodes[model.get()];
        if (nodes.empty())
            nodes = PlaceNodes(*model, {});
        props.figures.push_back({.model = model, .place = prop.place, .nodes = &nodes, .isThing = true});
    }
    return props.figures;
}

}
