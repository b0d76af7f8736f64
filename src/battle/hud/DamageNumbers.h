// Numbers that rise where an enemy is hit, and over the panel of a unit that is hit or healed.
#pragma once

#include "battle/hud/HudView.h"
#include "framework/ObjectPool.h"
#include "platform/ui/Text.h"

#include <deque>

namespace ziz::Battle {

/// As their looks stand in the layout. Of hits that are added up, the latter look has its way.
enum class NumberKind { Dealt, Skill, Critical, Taken, TakenCritical, Barrier, Healed, Miss, Cut };

class DamageNumbers : public HudView
{
public:
    void PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit) override;
    void PopMiss(IDamageApplicable const& missed) override;
    void PopHeal(int value, IDamageApplicable const& healed) override;

    void Update() override;

    /// How many of those that wait show in this frame: a few, or enough of a long queue to shorten it.
    static size_t CountForFrame(size_t waiting, size_t inLastFrame);

private:
    struct Number
    {
        NumberKind kind;
        glm::vec3 place;
        int value = 0;
        Battle::Effectiveness effectiveness = Effectiveness::EQUIVALENT;
        int unit = 0;                ///< over whose panel; 0: on the field
        bool isResisted = false;
    };
    struct Shown
    {
        Number number;
        Ref<RectTransform> rect;
        glm::vec2 point;             ///< on the screen, when it popped up
        float age = 0;               ///< since its last hit
        float realAge = 0;           ///< the same in real time
        float sinceFirst = 0;
    };

    void OnUpdate() override;
    void OnShow() override;
    /// 0 for an enemy.
    int UnitNumberOf(IDamageApplicable const& fighter) const;
    void Pop(Number const& number);
    void Show(Number const& number);
    /// A hit on the same body a moment ago, or on a unit whose last number still shows.
    Shown* FindSame(Number const& number);
    /// One's own units come first: the oldest number on the field makes room for theirs.
    bool HasRoomFor(Number const& number);
    std::optional<glm::vec2> PointFor(Number const& number) const;
    /// Beside or above those that are there, or below them near the header.
    glm::vec2 FreePoint(glm::vec2 point) const;
    void Dress(Shown& shown);
    RectTransform& Take(NumberKind kind) { return pools[size_t(kind)].Get(&Object()); }
    void Move(Shown& shown) const;
    /// It rises from where it popped up.
    static glm::vec2 PlaceOf(Shown const& shown);
    void PutAway(Shown const& shown) { pools[size_t(shown.number.kind)].Release(shown.rect); }

    std::vector<Ref<SceneObject>> looks;
    std::deque<Modules::ObjectPool<RectTransform>> pools;  ///< one for each look
    std::deque<Number> queue;
    std::vector<Shown> all;
    size_t inLastFrame = 0;

    FIELDS(DamageNumbers, looks)
};

}
