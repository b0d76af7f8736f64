// What is left of a unit's barrier. It is there only as long as the barrier, and breaks with it.
#pragma once

#include "platform/content/Animator.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class BarrierGauge : public Component
{
public:
    void Set(float share);

private:
    Task<> Break();

    Ref<Image> fill;
    Ref<Animator> animator;
    float share = 0;
    bool isBroken = false;

    FIELDS(BarrierGauge, fill, animator)
};

}
