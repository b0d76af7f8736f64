// One pilot in all pictures that screens have of him.
#pragma once

#include "data/pictures/PicturePaths.h"
#include "master/character/Character.h"
#include "ui/kit/PageTurner.h"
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
    void Show(Master::CharacterRecord const& pilot);

    Ref<RowList<PictureRow>> rows;
    Ref<Text> pilotName;
    Ref<PageTurner> arrows;

    FIELDS(PictureCheck, rows, pilotName, arrows)
};

}
