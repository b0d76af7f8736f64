// Fades the whole screen out and in within one scene, as stories and shows do.
#pragma once

#include "app/cover/Cover.h"
#include "utility/Singleton.h"

namespace ziz {

class FadeManager : public Extensions::Singleton<FadeManager>
{
public:
    float duration = 1.5f;

    Task<> FadeOut() { return cover->Show(duration); }
    Task<> FadeIn() { return cover->Hide(duration); }
    void SetAlpha(float alpha) { cover->SetAlpha(alpha); }

private:
    void OnCreate() override;

    Ref<Cover> cover;
};

}
