// The hangar under its lamps. Three cranes carry ZURs along a rail; the middle one shows the player what it holds.
#pragma once

#include "data/runtime/Zur.h"
#include "platform/content/Tween.h"
#include "platform/world/WorldImage.h"

namespace ziz {

/// One crane, and what hangs on it.
struct ZURHangar
{
    Ref<SceneObject> carriage, load;

    /// Replaces what hung there.
    void Hang(Master::ZurRecord const& zur, Master::WeaponRecord const& weapon);
};

/// On a widget, which becomes the window into the hangar.
class HangerSlideControl : public Component
{
public:
    static constexpr int CraneCount = 3;

    /// The ZUR at the left comes to the middle, or the one at the right. Not before the cranes have come to rest.
    void OnLeftArrow() { Slide(1); }
    void OnRightArrow() { Slide(-1); }
    bool IsSliding() const { return sliding.IsRunning(); }

    /// Hangs a ZUR with its weapon on the crane in the middle.
    void SetupZurForCurrentCrane(data::rt::ZUR const& zur) { SetupZur(currentCrane, zur); }
    /// The same for any crane.
    void SetupZur(int crane, data::rt::ZUR const& zur);
    /// The crane in the middle lets its ZUR down from the roof, where it hangs before.
    void StartCraneAnimation();
    void RaiseCrane() { Lower(0); }
    /// Ends what still moves.
    void CorrectCranePosition();

    /// So many places to the left of the one in the middle, around the rail.
    int craneIdx(int offset) const { return ((currentCrane + offset) % CraneCount + CraneCount) % CraneCount; }

    glm::vec3 eye{18, 13, -54};            ///< from where the player looks
    glm::vec3 lookAt{18, 10, 0};

private:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;

    void Build();
    void Slide(int way);
    void Place(float share);
    void Lower(float share);
    void ShadeOthers();

    Ref<SceneObject> hall;
    std::array<ZURHangar, CraneCount> m_ZURHangars;
    int currentCrane = 0;
    int cameFrom = 0;                      ///< 1: the cranes moved to the right
    Tween sliding, lifting;

    FIELDS(HangerSlideControl, eye, lookAt)
};

}
