#pragma once

#include "scenes/expedition/ExpeditionHead.h"
#include "scenes/expedition/ExpeditionTeam.h"
#include "ui/CampaignStrip.h"

namespace ziz {

/// An expedition: it waits for a team, is under way, or is back. One that waits opens, and shows its team.
class ExpeditionRow : public Component
{
public:
    void Show(std::shared_ptr<data::rt::Expedition> wanted, TeamIds const& planned);
    /// Only one row is open at a time. Wherever the others are touched, it is closed.
    void SetOpen(int openId);

    int Id() const { return shown->master.id; }
    std::shared_ptr<data::rt::Expedition> const& Shown() const { return shown; }

    Ref<Button> front, closer, callBack, receive;
    Ref<ExpeditionTeam> team;

private:
    void OnUpdate() override;

    std::shared_ptr<data::rt::Expedition> shown;
    Ref<ExpeditionHead> head;
    Ref<SceneObject> opens, back;
    Ref<CampaignStrip> campaignItemList;

    FIELDS(ExpeditionRow, front, closer, callBack, receive, team, head, opens, back, campaignItemList)
};

}
