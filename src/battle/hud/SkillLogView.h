// The button 記録 and what it opens: which skills began, worked and ended, the latest last.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/list/RecyclingList.h"

namespace ziz::Battle {

struct SkillLogRow
{
    PlayerUnit const* unit;
    LogSkillType type;
    LogSkillStatus status;
    bool isLatest = true, isNew = false;
};

class SkillLogCell : public ListCell<SkillLogRow>
{
public:
    Task<> Show(SkillLogRow const& row) override;

private:
    Ref<SceneObject> portrait, latest;
    Ref<Image> skillIcon;
    Ref<Text> skillType, skillStatus;

    FIELDS(SkillLogCell, portrait, latest, skillIcon, skillType, skillStatus)
};

class SkillLogView : public HudView
{
private:
    void OnShow() override;
    void OnUpdate() override;
    void Toggle();
    void Open(bool isOpen);
    /// So many of all that were told. The last one enters in this time.
    void ShowLines(size_t count, float seconds);

    Ref<Button> logButton;
    Ref<SceneObject> area;
    Ref<RecyclingList> lines;
    size_t shown = 0;                ///< how many lines the list has
    Tween entering;

    FIELDS(SkillLogView, logButton, area, lines)
};

}
