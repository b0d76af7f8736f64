#pragma once

#include "data/quest/ExpeditionData.h"
#include "platform/ui/Button.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

using Errand = std::shared_ptr<data::rt::Expedition>;

/// What an expedition is, asks and brings.
class ExpeditionHead : public Component
{
public:
    void Show(data::rt::Expedition const& expedition, size_t mostRewards);

private:
    Ref<Image> kind;
    Ref<Text> title, stage, level, fuel, duration, experience;
    Ref<RowList<ItemIcon>> rewards;

    FIELDS(ExpeditionHead, kind, title, stage, level, fuel, duration, experience, rewards)
};

}
