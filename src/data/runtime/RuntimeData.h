// The model that screens and battles work with, built from the player's records and the master tables.
#pragma once

#include "data/runtime/Character.h"
#include "data/runtime/ItemData.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/TargetItem.h"
#include "data/runtime/Unit.h"
#include "data/runtime/UserStatus.h"
#include "framework/GameSingleton.h"
#include "platform/Task.h"

// Each has a header in data/quest/, GachaData in data/runtime/.
namespace data::rt {

class BackgroundRepeatData;
class BattleData;
struct BattleResultData;
class BossRushGroupData;
class CampaignData;
class EventGroupData;
class ExpeditionData;
class GachaData;
class HiveData;
class MaterialQuestData;
class QuestMainData;
class SimulationData;
class SortieData;
class StoryData;
class TicketQuestData;
class VuverorData;

}

namespace ziz {

struct SortieSession;

/// Made anew at each login: never keep it over a wait. A rebuild makes new pilots, ZURs and weapons; who holds old ones reads on.
class RuntimeData : public Singleton<RuntimeData>
{
    struct QuestViews;
    std::unique_ptr<QuestViews> const quests;

public:
    RuntimeData();
    ~RuntimeData() override;

    template <class View>
    using Views = std::vector<std::shared_ptr<View>>;

    data::rt::UserStatus userStatus;
    data::rt::ItemData itemData;
    Views<data::rt::Character> characters;
    Views<data::rt::ZUR> zurs;
    Views<data::rt::Weapon> weapons;
    std::array<data::rt::Group, data::rt::Group::Count> groups;  ///< the squads, from number 1
    std::array<data::rt::Group, data::rt::Group::Count> organizeSets;  ///< as many more, which go by names of their own: `SetName`
    data::rt::TargetItem targetItem;

    data::rt::BackgroundRepeatData& backgroundRepeatData;
    data::rt::BattleData& battleData;
    data::rt::BattleResultData& battleResultData;
    data::rt::BossRushGroupData& bossRushGroupData;
    data::rt::CampaignData& campaignData;
    data::rt::EventGroupData& eventGroupData;
    data::rt::ExpeditionData& expeditionData;
    data::rt::GachaData& gachaData;
    data::rt::HiveData& hiveData;
    data::rt::MaterialQuestData& materialQuestData;
    data::rt::QuestMainData& questMainData;
    data::rt::SimulationData& simulationData;
    data::rt::SortieData& sortieData;
    data::rt::StoryData& storyData;
    data::rt::TicketQuestData& ticketQuestData;
    data::rt::VuverorData& vuverorData;
    SortieSession& sortieSession;

    /// What screens hand on to the next one.
    int openDetailStageId = 0;
    int candidateEventId = 0;
    int candidateEventStageId = 0;
    int lastEventStageId = 0;
    int candidateBossRushId = 0;
    int candidateBossRushQuestId = 0;

    /// The full build, after a login.
    Task<> UpdateUserData();
    /// What is built from these records.
    void Rebuild(PlayerParts parts);
    void UserStatusInitialize();
    void ItemInitialize() { itemData.Init(); }
    void CharacterInitialize();
    void ZURInitialize();
    void WeaponInitialize();
    void GroupInitialize();
    void QuestInitialize();
    void EventInitialize();
    void ExpeditionInitialize();

    /// Of the player, or of who lends him a unit. Null if there is none.
    std::shared_ptr<data::rt::Character> GetCharacter(int64_t userCharacterId) const;
    std::shared_ptr<data::rt::ZUR> GetZur(int64_t userZurId) const;
    std::shared_ptr<data::rt::Weapon> GetWeapon(int64_t userWeaponId) const;
    /// The weapon that a ZUR is built with. It has no id.
    std::shared_ptr<data::rt::Weapon> getDefaultWeapon(int weaponId) const;

    /// The player no longer has them.
    void ZURRemove(std::span<int64_t const> userZurIds);
    void WeaponRemove(std::span<int64_t const> userWeaponIds);

    /// The pictures that the player can choose for himself.
    std::vector<data::rt::PlayerResource> PlayerResourceList() const;
};

}
