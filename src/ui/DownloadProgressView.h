#pragma once

#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

/// How far a download is: a bar and its percentage.
class DownloadProgressView : public Component
{
public:
    /// From 0 to 1.
    void UpdateProgress(float share);

private:
    void OnWake() override { UpdateProgress(0); }

    Ref<Image> fill;
    Ref<Text> progress;

    FIELDS(DownloadProgressView, fill, progress)
};

}
