#include "battle/effects/Highlight.h"

#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

void Highlight(SceneObject* fighter, SkillHighlightType type)
{
    struct Look
    {
        Color body, edge{0};
    };
    static constexpr Look looks[] = {{Transparent}, {{1, 1, 1, 0.25f}, {0.9f, 0.8f, 0, 1}}, {{0.03f, 0.09f, 0.12f, 0.6f}}, {Transparent}};
    if (!fighter)
        return;
    for (auto* model : fighter->GetAllInChildren<ModelInstance>(true))
    {
        auto& properties = model->properties;
        properties.Clear("flash");
        properties.Clear("edge");
        if (type == SkillHighlightType::None)
            continue;
        properties.Set("flash", looks[size_t(type)].body);
        properties.Set("edge", looks[size_t(type)].edge);
    }
}

void Stain(SceneObject& fighter, int level)
{
    constexpr glm::vec3 Blood{0.2f, 0.1f, 0.24f};
    for (auto* model : fighter.GetAllInChildren<ModelInstance>(true))
        if (level == 0)
            model->properties.Clear("stains");
        else
            model->properties.Set("stains", Color(Blood, 0.24f + 0.06f * float(level)));
}

}
