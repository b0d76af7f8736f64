// Numbers that pop up where someone is hit, healed or missed.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Text.h"

#include <deque>

namespace ziz::Battle {

/// As their looks stand in the layout.
enum class NumberKind { Dealt, Critical, Skill, Taken, Barrier, Healed, Miss, Cut };

class DamageNumbers : public HudView
{
public:
    void PopDamage(glm::vec3 place, DamageResult const& result, bool isTakenByUnit) override;
    void PopMiss(glm::vec3 place) override;
    void PopHeal(int value, IZURStatus const& unit) override;

    void Update() override;

    /// How many of those that wait show in this frame: a few, or enough of a long queue to shorten it.
    static size_t CountForFrame(size_t waiting, size_t inLastFrame);

private:
    struct Number
    {
        NumberKind kind;
        glm::vec3 place;
        std::string text;
        std::optional<Color> color;  ///< none: that of its look
        bool isResisted = false;
    };
    struct Shown
    {
        NumberKind kind;
        Ref<RectTransform> rect;
        glm::vec3 place;
        glm::vec2 point;             ///< on the screen, when it popped up
        float age = 0, realAge = 0;
    };

    void OnShow() override;
    void OnUpdate() override;
    void Pop(Number const& number);
    void ShowAt(glm::vec3 place, Number const& number);
    bool IsCrowded(glm::vec2 point, NumberKind kind) const;
    RectTransform& Take(NumberKind kind);
    void Move(Shown& shown) const;
    void PutAway(Shown const& shown);

    std::vector<Ref<SceneObject>> looks;
    std::map<NumberKind, std::vector<Ref<RectTransform>>> unused;
    std::deque<Number> queue;
    std::vector<Shown> all;
    size_t inLastFrame = 0;

    FIELDS(DamageNumbers, looks)
};

}
