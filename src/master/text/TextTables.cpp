#include "master/Tables.h"
#include "master/text/Banner.h"
#include "master/text/Campaign.h"
#include "master/text/Help.h"
#include "master/text/KeyedText.h"
#include "master/text/LoginBonus.h"
#include "master/text/Mission.h"
#include "master/text/SlotLoginBonus.h"

namespace ziz::Master {

Tables NewTextTables()
{
    return NewTables<AdvertiseMaster, CampaignMaster, HelpListMaster, HelpMaster, HomeBannerMaster, LoginBonusMaster,
                     LoginBonusRewardMaster, MissionMaster, MissionRewardMaster, SlotLoginBonusMaster,
                     SlotLoginBonusResultMaster, SlotReelMaster, TextMaster, TipsMaster>();
}

}
