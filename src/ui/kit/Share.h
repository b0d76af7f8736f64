// How much the player has of what is needed: "14/20".
#pragma once

#include "data/runtime/ItemContainer.h"
#include "platform/ui/Text.h"

namespace ziz {

/// On `kit/Share`. What is short is red.
class Share : public Component
{
public:
    void Show(int64_t have, int64_t want);
    void Show(data::rt::ItemContainer const& price);

private:
    void Show(int64_t have, int64_t want, bool hasSpaces);

    bool isWide = false;         ///< "14 / 20"; money stays as it is
    Ref<Text> owned, needed;

    FIELDS(Share, isWide, owned, needed)
};

}
