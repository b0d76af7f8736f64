// The shadow of somebody whom the player hasn't met yet, and where he is to be found.
#pragma once

#include "scenes/collection/WhereToGet.h"

namespace ziz {

class UnmetWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "collection/Unmet";

    void Prepare(data::rt::ItemContainer thing, std::string picture);

private:
    Ref<Image> figure;
    Ref<WhereToGet> ways;

    FIELDS(UnmetWindow, figure, ways)
};

}
