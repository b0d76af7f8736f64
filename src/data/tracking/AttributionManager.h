// Tells the service that knows where players come from what they reach.
#pragma once

#include "utility/Singleton.h"

namespace ziz::Tracking {

class AttributionManager : public Extensions::Singleton<AttributionManager>
{
public:
    void Track(std::string_view eventName, std::map<std::string, std::string> properties = {});

    void TutorialEnd() { Track("tutorial_complete"); }
    /// Before the server hears of it.
    void QuestFinish(int questStageId);
    /// For real money. The service looks at the store's receipt itself.
    void PurchaseFinish(std::string receipt, int yen);

private:
    /// Without a key of the service nothing is told.
    void OnCreate() override;
    void UserStatusUpdate();

    bool isInitialized = false;
    std::string playerId;  ///< whose level is known
    int playerLevel = 0;
};

}
