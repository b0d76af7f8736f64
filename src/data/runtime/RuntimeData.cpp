#include "data/runtime/RuntimeData.h"

#include "data/quest/BattleData.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/CampaignData.h"
#include "data/quest/EventData.h"
#include "data/quest/ExpeditionData.h"
#include "data/quest/HiveData.h"
#include "data/quest/NextSortie.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
#include "data/quest/SortieSession.h"
#include "data/quest/StoryData.h"
#include "data/quest/VuverorData.h"
#include "data/runtime/GachaData.h"
#include "data/runtime/StandardWeapon.h"
#include "data/user/UserData.h"

namespace ziz {

struct RuntimeData::QuestViews
{
    data::rt::BackgroundRepeatData backgroundRepeatData;
    data::rt::BattleData battleData;
    data::rt::BattleResultData battleResultData;
    data::rt::BossRushGroupData bossRushGroupData;
    data::rt::CampaignData campaignData;
    data::rt::EventGroupData eventGroupData;
    data::rt::ExpeditionData expeditionData;
    data::rt::GachaData gachaData;
    data::rt::HiveData hiveData;
    data::rt::MaterialQuestData materialQuestData;
    data::rt::QuestMainData questMainData;
    data::rt::SimulationData simulationData;
    data::rt::SortieData sortieData;
    data::rt::StoryData storyData;
    data::rt::TicketQuestData ticketQuestData;
    data::rt::VuverorData vuverorData;
    SortieSession sortieSession;
};

namespace {

/// Null for what new content has taken out of the game: the player still has its record, but nobody could show or use it.
template <class View, class Record>
std::shared_ptr<View> NewView(std::shared_ptr<Record> const& record)
{
    auto view = std::make_shared<View>();
    view->Init(record);
    return view->isValid() ? view : nullptr;
}

template <class View, class Record>
void BuildViews(RuntimeData::Views<View>& views, Records<Record> const& records)
{
    views.clear();
    for (auto const& record : records)
        if (auto view = NewView<View>(record))
            views.push_back(std::move(view));
}

/// The player's own, or a view of what someone lends him: the unit of the running sortie, or one on offer.
template <class View, class Record>
std::shared_ptr<View> Find(RuntimeData::Views<View> const& own, int64_t id, std::initializer_list<std::shared_ptr<Record>> sortie,
                           std::shared_ptr<Record> (UserData::*findRecord)(int64_t) const)
{
    if (id == 0)
        return nullptr;
    auto found = std::ranges::find(own, id, [](auto const& view) { return view->Id(); });
    if (found != own.end())
        return *found;
    for (auto const& record : sortie)
        if (record && record->id == id)
            return NewView<View>(record);
    auto lent = (UserData::Instance()->*findRecord)(id);
    return lent ? NewView<View>(lent) : nullptr;
}

}

RuntimeData::RuntimeData()
    : quests(std::make_unique<QuestViews>()),
      backgroundRepeatData(quests->backgroundRepeatData),
      battleData(quests->battleData),
      battleResultData(quests->battleResultData),
      bossRushGroupData(quests->bossRushGroupData),
      campaignData(quests->campaignData),
      eventGroupData(quests->eventGroupData),
      expeditionData(quests->expeditionData),
      gachaData(quests->gachaData),
      hiveData(quests->hiveData),
      materialQuestData(quests->materialQuestData),
      questMainData(quests->questMainData),
      simulationData(quests->simulationData),
      sortieData(quests->sortieData),
      storyData(quests->storyData),
      ticketQuestData(quests->ticketQuestData),
      vuverorData(quests->vuverorData),
      sortieSession(quests->sortieSession)
{
    for (int number = 0; auto& set : organizeSets)
        set.groupNumber = ++number;
    for (int number = 0; auto& group : groups)
        group.groupNumber = ++number;
}

RuntimeData::~RuntimeData() = default;

Task<> RuntimeData::UpdateUserData()
{
    Rebuild(PlayerParts::All());
    storyData.reload();
    bossRushGroupData.Reload();
    co_return;
}

void RuntimeData::Rebuild(PlayerParts parts)
{
    using enum PlayerPart;
    static constexpr std::pair<PlayerPart, void (RuntimeData::*)()> steps[] = {
        {Status, &RuntimeData::UserStatusInitialize},
        {Items, &RuntimeData::ItemInitialize},
        {Characters, &RuntimeData::CharacterInitialize},
        {Zurs, &RuntimeData::ZURInitialize},
        {Weapons, &RuntimeData::WeaponInitialize},
        {Quests, &RuntimeData::QuestInitialize},
        {Events, &RuntimeData::EventInitialize},
        {Expeditions, &RuntimeData::ExpeditionInitialize},
    };
    for (auto const& [part, build] : steps)
        if (parts.Has(part))
            (this->*build)();
    if (parts.Has(Squads) || parts.Has(Characters) || parts.Has(Zurs))
        GroupInitialize();
}

void RuntimeData::UserStatusInitialize()
{
    userStatus.reload();
}

void RuntimeData::CharacterInitialize()
{
    BuildViews(characters, UserData::Instance()->userCharacterData.data);
}

void RuntimeData::ZURInitialize()
{
    BuildViews(zurs, UserData::Instance()->userZurData.data);
}

void RuntimeData::WeaponInitialize()
{
    BuildViews(weapons, UserData::Instance()->userWeaponData.data);
}

void RuntimeData::GroupInitialize()
{
    for (auto& group : groups)
        group.Init(UserData::Instance()->userOrganizeData.data);
}

void RuntimeData::QuestInitialize()
{
    questMainData.Reload();
    ticketQuestData.Reload();
    materialQuestData.Reload();
}

void RuntimeData::EventInitialize()
{
    eventGroupData.Reload();
}

void RuntimeData::ExpeditionInitialize()
{
    expeditionData.reload();
}

std::shared_ptr<data::rt::Character> RuntimeData::GetCharacter(int64_t userCharacterId) const
{
    return Find(characters, userCharacterId, {NextSortie::Lent().userCharacter, NextSortie::Lent().userSupport}, &UserData::GetCharacter);
}

std::shared_ptr<data::rt::ZUR> RuntimeData::GetZur(int64_t userZurId) const
{
    return Find(zurs, userZurId, {NextSortie::Lent().userZur}, &UserData::GetZur);
}

std::shared_ptr<data::rt::Weapon> RuntimeData::GetWeapon(int64_t userWeaponId) const
{
    return Find(weapons, userWeaponId, {NextSortie::Lent().userWeapon}, &UserData::GetWeapon);
}

std::shared_ptr<data::rt::Weapon> RuntimeData::getDefaultWeapon(int weaponId) const
{
    auto const record = data::rt::StandardWeapon(weaponId);
    record->userId = userStatus->id;
    auto weapon = std::make_shared<data::rt::Weapon>();
    weapon->Init(record);
    return weapon;
}

void RuntimeData::ZURRemove(std::span<int64_t const> userZurIds)
{
    UserData::Instance()->userZurData.remove(userZurIds);
    Rebuild({PlayerPart::Zurs});
    PlayerChanges::Instance().onChanged.Send({PlayerPart::Zurs});
}

void RuntimeData::WeaponRemove(std::span<int64_t const> userWeaponIds)
{
    UserData::Instance()->userWeaponData.remove(userWeaponIds);
    UserData::Instance()->userZurData.removeWeapons(userWeaponIds);
    Rebuild({PlayerPart::Weapons, PlayerPart::Zurs});
    PlayerChanges::Instance().onChanged.Send({PlayerPart::Weapons, PlayerPart::Zurs});
}

std::vector<data::rt::PlayerResource> RuntimeData::PlayerResourceList() const
{
    std::vector<data::rt::PlayerResource> pictures;
    for (auto const& character : characters)
        pictures.emplace_back(PlayerResourceKind::Character, character->CharacterId(), character->UserData()->skinId);
    return pictures;
}

}
