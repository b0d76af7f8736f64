// How far the player is in the tutorial. The server keeps the step.
#pragma once

#include "utility/Singleton.h"

namespace ziz {

class TutorialManager : public Extensions::Singleton<TutorialManager>
{
public:
    static constexpr int InitStep = 0;
    static constexpr int AppSetupStep = 1;
    static constexpr int OrganizeStep = 11;
    static constexpr int EndStep = 100;

    int Step() const { return step; }
    bool IsEnd() const { return step >= EndStep; }
    /// The player has made his squads.
    bool IsOrganized() const { return step > OrganizeStep; }
    void Update(int reached) { step = reached; }

    /// What a request reports that completes `completed`.
    int RequestTutorialStep(int /*completed*/) const { return EndStep; }

private:
    int step = EndStep;
};

}
