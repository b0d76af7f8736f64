// What a pilot can do: his level, his values with what a support adds, and his skills.
#pragma once

#include "data/runtime/Character.h"
#include "platform/ui/Button.h"
#include "scenes/unit/ValueGraph.h"

namespace ziz {

/// A pilot on his page, and who helps him; that one may be null.
struct ShownPilot
{
    std::shared_ptr<data::rt::Character> pilot, support;
    bool hasLevels = true;           ///< false for one whom only the tables know
};

/// A number with what the support adds to it, and a gauge.
class PilotValueRow : public Component
{
public:
    /// They run up from 0.
    void Show(PilotValue const& value, int added);

private:
    Tween counting, filling;
    Ref<Text> label, number, bonus;
    Ref<Image> fill;

    FIELDS(PilotValueRow, label, number, bonus, fill)
};

class PilotAbilities : public Component
{
public:
    void Show(ShownPilot const& wanted);

private:
    void OnWake() override;
    void ShowLevel();
    void ShowValues();

    static inline bool showsChart = false;  ///< on all pages, until the player wants it otherwise

    ShownPilot shown;
    Ref<SceneObject> levels;
    Ref<Text> level;
    Ref<Image> experience;
    Ref<Button> chartButton, numbersButton;
    Ref<SceneObject> chart, numbers;
    Ref<RadarArea> area;
    Ref<RowList<PilotValueRow>> values;
    Ref<RowList<SkillRow>> skills;

    FIELDS(PilotAbilities, levels, level, experience, chartButton, numbersButton, chart, numbers, area, values, skills)
};

}
