#include "battle/effects/Highlight.h"

#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

void Highlight(SceneObject* fighter, SkillHighlightType type)
{
    if (!fighter)
        return;
    for (auto* model : fighter->GetAllInChildren<ModelInstance>(true))
        switch (type)
        {
        case SkillHighlightType::None: model->properties.Clear("flash"); break;
        case SkillHighlightType::InTargetRange: model->properties.Set("flash", Color(1, 0.25f, 0.12f, 0.5f)); break;
        case SkillHighlightType::InHealRange: model->properties.Set("flash", Color(0.4f, 1, 0.6f, 0.5f)); break;
        case SkillHighlightType::OutRange: model->properties.Set("flash", Color(0.03f, 0.09f, 0.12f, 0.6f)); break;
        }
}

}
