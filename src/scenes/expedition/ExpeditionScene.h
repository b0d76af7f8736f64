// The expeditions on which pilots can be sent.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/expedition/ExpeditionRow.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class ExpeditionView : public Component
{
public:
    void Open();

private:
    using Expedition = std::shared_ptr<data::rt::Expedition>;

    void OnUpdate() override;
    void Listen(ExpeditionRow& row);
    void Refresh();
    void OpenTeam(int expeditionId);
    void BringIntoView(ExpeditionRow const& row);

    void Choose(int expeditionId, size_t place);
    /// Who stands in another place, here or elsewhere, moves; who is chosen for his own place leaves it.
    void Put(int expeditionId, size_t place, int64_t pilotId);
    void TakeOut(int64_t pilotId);
    Task<> FillByItself(Expedition expedition);
    Task<> Send(Expedition expedition);
    Task<> ReceiveAll();

    std::map<int, TeamIds> planned;  ///< whom the player has placed and not yet sent, by expedition
    int openId = 0;                  ///< the expedition whose team is shown; 0 if none
    Ref<ScrollRect> scroll;
    Ref<RowList<ExpeditionRow>> expeditions;
    Ref<Button> receiveAll;

    FIELDS(ExpeditionView, scroll, expeditions, receiveAll)
};

class ExpeditionScene : public SceneBase<ExpeditionSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;
};

}
