// Keeps screens in a shape that they are made for: in narrower and wider windows, with black bars beside them.
#pragma once

#include "platform/SceneObject.h"
#include "utility/Singleton.h"

namespace ziz {

class LetterBox : public Extensions::Singleton<LetterBox>
{
public:
    /// Without it, screens fill the window.
    void Show(bool isShown);

    float statusBarHeight = 0;       ///< of a black strip along the upper edge, for what the system shows there

private:
    void OnCreate() override;

    Ref<SceneObject> bars;
};

}
