// Numbers that pop up where someone is hit or healed, one for each hit, and the word for a miss.
#pragma once

#include "battle/hud/HudView.h"
#include "framework/ObjectPool.h"
#include "platform/ui/Text.h"

#include <deque>

namespace ziz::Battle {

/// As their looks stand in the layout, where later ones lie above.
enum class NumberKind { Dealt, Skill, Critical, Taken, TakenCritical, Barrier, BarrierCritical, Healed, Cut, Miss };

class DamageNumbers : public HudView
{
public:
    void PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit) override;
    void PopMiss(IDamageApplicable const& missed) override;
    void PopHeal(int value, IDamageApplicable const& healed) override;

    void Update() override;

    /// How many of those that wait show in this frame: a few, or enough of a long queue to shorten it.
    static size_t CountForFrame(size_t waiting, size_t inLastFrame);
    /// So many are near already that nobody could read another one.
    static bool IsCrowded(std::vector<glm::vec2> const& shown, glm::vec2 point);

private:
    struct Number
    {
        NumberKind kind;
        glm::vec3 place;
        int value = 0;
        Battle::Effectiveness effectiveness = Effectiveness::EQUIVALENT;
        bool isResisted = false;
    };
    struct Shown
    {
        NumberKind kind;
        glm::vec3 place;
        Ref<RectTransform> rect;
        glm::vec2 point;             ///< on the screen, when it popped up
        float age = 0;
        float realAge = 0;           ///< the same in real time
        int shakes = 0;
    };

    void OnUpdate() override;
    void OnShow() override;
    void Pop(Number const& number);
    void Show(Number const& number);
    /// Where those are that leave it less room. Misses only count each other, and heals always show.
    std::vector<glm::vec2> RivalsOf(NumberKind kind) const;
    static void Dress(Text& text, Number const& number);
    void Shake(Shown& shown) const;
    void PutAway(Shown const& shown) { pools[size_t(shown.kind)].Release(shown.rect); }

    std::vector<Ref<SceneObject>> looks;
    std::deque<Modules::ObjectPool<RectTransform>> pools;  ///< one for each look, on a layer of its own
    std::deque<Number> queue;
    std::vector<Shown> all;
    size_t inLastFrame = 0;

    FIELDS(DamageNumbers, looks)
};

}
