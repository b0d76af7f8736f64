// Screens and requests that tell by themselves what the player does.
#include "data/tracking/EngagementManager.h"
#include "utility/Scenes.h"
#include "utility/Sequences.h"

namespace ziz::Tracking {

namespace {

struct Moment
{
    std::string_view path;    ///< of the request that the server has fulfilled
    std::string_view event;
    std::string_view action;  ///< that the player has done at least once now
};

constexpr Moment moments[] = {
    {"character/exceedLimit", "[Push]character_exceed_limit", "is_character_exceed_limit"},
    {"character/exp/charge", "", "is_character_exp_charge"},
    {"character/skillUp", "[Push]character_skill_up", "is_character_skill_up"},
    {"expedition/entry", "[Push]expedition_entry", ""},
    {"expedition/finish", "[Push]expedition_finish", "is_expedition"},
    {"expedition/finishAll", "[Push]expedition_finish", "is_expedition_all"},
    {"friend/follow", "[Push]follow_request", ""},
    {"item/characterLimitBreak/exchange", "[Push]exchange_character_complete", ""},
    {"shop/dia/present/receive", "[Push]dia_present_received", ""},
    {"shop/point/purchase", "[Push]exchange_complete", ""},
    {"user/money/collect", "", "is_money_collect"},
    {"user/stamina/regain", "", "is_stamina_regain"},
    {"vuveror/chapter/open", "[Push]quest_vuveror_open", ""},
    {"zur/assemble", "[Push]create_zur_complete", ""},
    {"zur/disassemble", "[Push]zur_disassembly", ""},
    {"zur/exceedLimit", "[Push]zur_exceed_limit", "is_zur_exceed_limit"},
    {"zur/skillUp", "[Push]zur_skill_up", "is_zur_skill_up"},
};

constexpr std::pair<Scenes, std::string_view> screens[] = {
    {Scenes::CharacterDetail, "character_details"},
    {Scenes::Dictionary_DictionaryTop, "dictionary"},
    {Scenes::Event_Event, "event"},
    {Scenes::ExchangeShop_ExchangeShop, "exchange_shop"},
    {Scenes::Expedition, "expedition"},
    {Scenes::Gacha_Gacha, "gacha"},
    {Scenes::Home, "home"},
    {Scenes::Hunger_CharacterLimitBreak, "character_exceed_limit"},
    {Scenes::Hunger_CharacterList, "character_list"},
    {Scenes::Hunger_CharacterParameter, "character_parameter"},
    {Scenes::Hunger_HungerTop, "hangar"},
    {Scenes::Hunger_SupportCharacterParameter, "character_parameter"},
    {Scenes::Hunger_WeaponList, "weapon_list"},
    {Scenes::Hunger_ZurLimitBreak, "zur_exceed_limit"},
    {Scenes::Hunger_ZurList, "zur_list"},
    {Scenes::Hunger_ZurParameter, "zur_parameter"},
    {Scenes::Mission, "mission"},
    {Scenes::Organize, "organize"},
    {Scenes::Shop, "shop"},
    {Scenes::Warehouse, "warehouse"},
    {Scenes::ZurDetail, "zur_details"},
};

}

void EngagementManager::Shown(Scenes scene)
{
    for (auto const& [each, name] : screens)
        if (each == scene)
            Track(fmt::format("[Display]{}", name));
}

void EngagementManager::ShownQuests(QuestType type, std::string_view page)
{
    constexpr std::pair<QuestType, std::string_view> names[] = {
        {QuestType::Main, "main"}, {QuestType::Ticket, "ticket"}, {QuestType::Material, "daily"}, {QuestType::RavozudUelected, "vuveror"}};
    for (auto const& [each, name] : names)
        if (each == type)
            Track(fmt::format("[Display]quest_{}{}", name, page));
}

void EngagementManager::Fulfilled(std::string_view path)
{
    auto const* moment = FirstWith(moments, path, &Moment::path);
    if (!moment)
        return;
    if (path == "expedition/finishAll")
        SetUserProfile("is_expedition", true);
    if (!moment->action.empty())
        SetUserProfile(std::string(moment->action), true);
    if (!moment->event.empty())
        Track(std::string(moment->event));
}

}
