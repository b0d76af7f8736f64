// Plays a stage of the main quest to its end, as one who leaves squad, map and battles to the game.
#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/SceneManager.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"
#include "devkit/play/BetterWeapons.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/Sight.h"
#include "master/item/Item.h"
#include "scenes/BeginQuest.h"
#include "utility/Scenes.h"

#include <iostream>

namespace ziz::devkit {

namespace {

data::rt::Squad FirstSquad() { return RuntimeData::Instance()->groups.front().units; }

std::vector<std::shared_ptr<data::rt::Character>> Pilots()
{
    std::vector<std::shared_ptr<data::rt::Character>> pilots;
    for (auto const& unit : FirstSquad())
        if (unit.character)
            pilots.push_back(unit.character);
    return pilots;
}

int LowestLevel()
{
    auto const pilots = Pilots();
    return pilots.empty() ? 0 : std::ranges::min(pilots, {}, &data::rt::Character::Level)->Level();
}

/// Each record goes to who needs it most; machines take what weapons there are.
Task<> Grow()
{
    auto& api = Api<UnitApi>();
    for (auto const* item : Master::ItemMaster::Where(&Master::ItemRecord::itemKind, ItemKind::ExpAdd))
        while (RuntimeData::Instance()->itemData.getItemNum(item->id) > 0)
        {
            auto const weakest = std::ranges::min(Pilots(), {}, &data::rt::Character::Exp);
            std::vector<ChargeExpItemRequest> const one{{item->id, 1}};
            auto const grown = co_await api.CharacterExpCharge(weakest->Id(), one);
            if (!grown)
                break;
        }
    for (auto const& [zur, weapon] : BetterWeapons(FirstSquad()))
        co_await api.ZurSetWeapon(zur, weapon);
}

bool IsOver()
{
    auto const& scenes = SceneManager::Instance();
    return !scenes.IsTransition() && scenes.Current()->Identifier() == Scenes::Quest_StageSelect;
}

/// Touches whatever keeps the way, until the quest is over. Tells how many turns it took on the map.
Task<int> PassThrough(PlayScript& script, int simulationId)
{
    int turns = 0;
    static std::string const answers[] = {"とばして先へ", "buttonSkip", "OK", "閉じる", "次へ", "m_AutoButton"};
    while (!IsOver())
    {
        if (auto const answer = std::ranges::find_if(answers, CanBeTouched); answer != std::end(answers))
            co_await TouchNow(script, FindPlace(*answer, 1, true)->Center());
        if (auto const& map = RuntimeData::Instance()->simulationData.map; map && map->master.id == simulationId)
            turns = std::max(turns, map->state.elapsedTurn + 1);
        co_await Seconds(0.5f);
    }
    co_return turns;
}

/// campaign STAGE
Task<> PlayStage(PlayScript& script, PlayScript::Words words)
{
    int const stageId = NumberAt(words, 1, 1);
    constexpr int mostTries = 5;
    PlayScript::Words const fuel{"give", "Stamina", "300"};
    co_await Grow();
    auto const& stage = Master::OrDefault(Master::QuestStageMaster::GetById(stageId));
    int const level = LowestLevel();
    int tries = 0, turns = 0;
    bool isWon = false;
    for (; tries < mostTries && !isWon; ++tries)
    {
        co_await RunPlayCommand(script, fuel);
        data::rt::OrganizeInfo::SetSortie(1, 0);
        auto const begun = co_await BeginQuest(QuestType::Main, stageId);
        if (!begun)
            throw PlayScript::Failure(fmt::format("stage {} did not begin", stageId));
        turns = co_await PassThrough(script, stage.simulationId);
        isWon = RuntimeData::Instance()->battleResultData.status == data::rt::ResultStatus::Win;
    }
    std::cout << fmt::format("{} {}{}: level {}, {} in {}, {} turns", data::rt::StageNumber(stage), stage.subtitle,
                             stage.difficulty == int(Difficulty::Hard) ? ", hard" : "", level, isWon ? "won" : "not won", tries, turns) << std::endl;
    if (!isWon)
        throw PlayScript::Failure(fmt::format("stage {} is too hard", stageId));
}

}

static PlayScript::Family const family([] { PlayScript::AddCommand("campaign", PlayStage); });

}
