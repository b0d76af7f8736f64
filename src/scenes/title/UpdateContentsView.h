// Asks the player before a large download, and shows how far it is.
#pragma once

#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

class UpdateContentsView : public Component
{
public:
    /// Brings tables and content up to date. False if the player stays on the title; he has been told why, or chose so.
    static Task<bool> UpdateContents();

    /// Larger downloads fill the screen with a show.
    static inline int64_t mostWithoutShow = 50 * 1024 * 1024;

private:
    static Task<bool> Download();
    void OnWake() override;
    void ShowProgress(float share);

    Ref<Image> fill;
    Ref<Text> percent;

    FIELDS(UpdateContentsView, fill, percent)
};

}
