// One pilot in all pictures that screens have of him.
#pragma once

#include "data/pictures/PicturePaths.h"
#include "platform/ui/Button.h"
#include "ui/kit/RowList.h"

namespace ziz::devkit {

class PictureRow : public Component
{
public:
    void Show(int pilotId, PilotPicture picture);

private:
    Ref<Image> picture;
    Ref<Text> label;

    FIELDS(PictureRow, picture, label)
};

class PictureCheck : public Component
{
public:
    void Open();

private:
    void Step(int by);

    int index = 0;
    Ref<RowList<PictureRow>> rows;
    Ref<Text> pilotName;
    Ref<Button> backButton, forwardButton;

    FIELDS(PictureCheck, rows, pilotName, backButton, forwardButton)
};

}
