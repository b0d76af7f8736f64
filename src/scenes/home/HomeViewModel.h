#pragma once

#include "framework/scene/View.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/quest/QuestStage.h"
#include "master/shop/Gacha.h"
#include "master/text/Banner.h"

namespace ziz {

/// What runs now, and where the player goes next. Null for what there is none of.
class HomeViewModel : public Modules::View::ViewModel
{
public:
    /// The first stage of the main quest that is left to clear, or its last one.
    Master::StageRecord const* nextStage = nullptr;
    bool isNextStageCleared = false;

    std::vector<Master::HomeBannerRecord const*> banners;
    Master::GachaBannerRecord const* gacha = nullptr;
    Master::EventRecord const* event = nullptr;
    Master::BossrushRecord const* bossRush = nullptr;

    void Load(DateTime now);

private:
    void FindNextStage();
    void FindBossRush();
};

}
