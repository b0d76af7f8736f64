#include "data/tracking/AttributionManager.h"

#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EventLine.h"
#include "master/quest/QuestStage.h"

namespace ziz::Tracking {

void AttributionManager::OnCreate()
{
    isInitialized = HasKey(&KeyInfo::attributionSdkKey);
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Status))
            UserStatusUpdate();
    });
}

void AttributionManager::Track(std::string_view eventName, std::map<std::string, std::string> properties)
{
    if (isInitialized)
        Modules::EventLog::Write(EventLine{.service = "attribution", .event = std::string(eventName), .properties = std::move(properties)});
}

void AttributionManager::PurchaseFinish(std::string receipt, int yen)
{
    Track("purchase", {{"receipt", std::move(receipt)}, {"price", fmt::to_string(yen)}, {"currency", "JPY"}});
}

/// Only normal chapters count, and only their first stages.
void AttributionManager::QuestFinish(int questStageId)
{
    constexpr int normal = 1, lastChapter = 3;
    auto const& stage = Master::OrDefault(Master::QuestStageMaster::GetById(questStageId));
    int const chapter = Master::OrDefault(Master::QuestChapterMaster::GetById(stage.chapterId)).chapterNumber;
    if (stage.difficulty == normal && stage.stageNumber == 1 && chapter >= 1 && chapter <= lastChapter)
        Track(fmt::format("clear_stage_{}", chapter));
}

/// A jump over several milestones tells each of them. Whoever has just come is only remembered.
void AttributionManager::UserStatusUpdate()
{
    constexpr int milestones[] = {10, 20, 30, 40, 50, 60, 80, 100};
    auto const* runtime = RuntimeData::Instance();
    if (!runtime)
        return;
    auto const& status = runtime->userStatus;
    bool const isKnown = std::exchange(playerId, status->playerId) == status->playerId;
    int const before = std::exchange(playerLevel, status.playerLevel());
    for (int level : milestones)
        if (isKnown && before < level && playerLevel >= level)
            Track(fmt::format("player_lv{}", level));
}

}
