#pragma once

#include "data/quest/CampaignData.h"
#include "data/quest/ExpeditionData.h"
#include "platform/ui/Button.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// The four places of a team, by id; 0 where nobody goes.
using TeamIds = std::array<int64_t, 4>;

/// An expedition, with who is to go on it next.
struct Errand
{
    std::shared_ptr<data::rt::Expedition> expedition;
    TeamIds planned{};

    data::rt::Expedition const* operator->() const { return expedition.get(); }
    data::rt::Expedition const& operator*() const { return *expedition; }
};

data::rt::Campaigns CampaignsOn(int expeditionId);
std::string IconOf(ExpeditionKind kind);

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
