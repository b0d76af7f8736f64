#include "master/MasterDefinition.h"

namespace ziz::Master {

namespace {

/// The order in which tables are loaded and reported.
constexpr std::string_view Order[] = {
    "AbnormalConditionData", "AdvertiseData", "AttributeData", "BaseSkillData", "BattleAdvData", "BattleDropData",
    "BattleEnemyData", "BattleObjectiveData", "BattleSpawnerData", "BattleStageData", "BillingItemList",
    "BossrushData", "BossrushQuestData", "BossrushEnemyScoreData", "BossrushScoreRewardData",
    "BossrushStageEnemyData", "BossrushStageOrganizeConditionData", "CampaignData", "CharacterData",
    "CharacterExceedLimitMaterialData", "CharacterExpTable", "CharacterIllustSetData", "CharacterNameData",
    "CharacterPromotionParamData", "CharacterSettings", "CharacterSkillData", "CharacterSkillDescriptionData",
    "CharacterSkillNameData", "CharacterSkillStrengthenData", "CharacterSpeechData", "CharacterStaminaData",
    "DefenseBattleData", "DiaPricing", "VuverorChapterData", "VuverorTitleData", "RavozudUupportData",
    "EnemyActionSetData", "EnemyData", "EnemyDescriptionData", "EnemyIllustSetData", "EnemyModelData",
    "EnemyNameData", "EnemySkillRelationData", "EventData", "EventCharactersData", "EventIllustSetData",
    "EventQuestStageData", "EventQuestStageRewardData", "EventShopData", "EventShopItemData", "EventStageEnemyData",
    "EventStageOrganizeConditionData", "ExchangeShopBannerData", "ExpeditionConditionData", "ExpeditionData",
    "ExpeditionRewardData", "ExtendedWeaponData", "ExtendedWeaponDescriptionData", "ExtendedWeaponIllustSetData",
    "ExtendedWeaponMajorKindData", "ExtendedWeaponMinorKindData", "ExtendedWeaponNameData", "GachaBannerData",
    "GachaData", "GachaLineupData", "GachaProbabilityData", "GachaExchangeItemsData", "HelpData", "HelpListData",
    "HiveData", "HiveScheduleData", "HiveStageDropData", "HiveStageEnemyData", "HiveStageData",
    "HiveStageOrganizeConditionData", "HiveStageRewardData", "HomeBannerData", "ItemData", "ItemDescriptionData",
    "ItemIllustSetData", "ItemNameData", "ItemRandomPresentBoxData", "LoginBonusData", "LoginBonusRewardData",
    "MaterialQuestData", "MaterialQuestScheduleData", "MaterialQuestStageData", "MaterialQuestStageDropData",
    "MaterialQuestStageEnemyData", "MaterialQuestStageOrganizeConditionData", "MaterialQuestStageRewardData",
    "MissionData", "MissionRewardData", "NationalityData", "Obtain", "PassiveSkillData",
    "PassiveSkillDescriptionData", "PassiveSkillNameData", "PassiveSkillStrengthenData", "PlayerExpTable",
    "QuestAchivementData", "QuestChapterData", "QuestLoseConditionData", "QuestStageData", "QuestStageDropData",
    "QuestStageEnemyData", "QuestStageOrganizeConditionData", "QuestStageRewardData", "QuestVictoryConditionData",
    "RandomPropertyData", "RandomPropertyDescriptionData", "RandomPropertyDictData", "RandomPropertyFilterData",
    "RandomPropertykindData", "RecyclePointData", "SevenContinentData", "ShopDiaPresentData", "ShopMessageData",
    "ShopMoneyProductData", "ShopMoneyRefreshPriceData", "ShopPackProductData", "ShopPackProductItemData",
    "ShopPackSpecialTabData", "ShopPointProductData", "ShopRecommendProductData", "ShopSubscriptionProductData",
    "ShopSubscriptionRewardData", "ShopSubscriptionTextData", "ShopUtilityProductData", "SimulationAdvData",
    "SimulationEnemyGroupData", "SimulationEnemyGroupInfoData", "SimulationItemIllustSetData", "SimulationMapData",
    "SimulationMassData", "SkillAttackBulletData", "SkillAttackMeleeData", "SkillAttackMoveData",
    "SkillAttackRangeData", "SkillAttackSeData", "SkillAttackSetData", "SkillMajorKindData", "SkillMinorKindData",
    "SkillProgramData", "SkillRegionData", "SkillWeaponData", "SlotLoginBonusData", "SlotLoginBonusResultData",
    "SlotReelData", "SoundData", "SoundVoiceData", "StaminaChargeRateData", "StaminaConsumptionRateData", "StoryData",
    "StoryDescriptionData", "StoryEventData", "TextData", "TicketQuestData", "TicketQuestStageData",
    "TicketQuestStageDropData", "TicketQuestStageEnemyData", "TicketQuestStageOrganizeConditionData",
    "TicketQuestStageRewardData", "TipsData", "ZurCategoryData", "ZurData", "ZurExceedLimitData",
    "ZurExceedLimitMaterialData", "ZurIllustSetData", "ZurModelData", "ZurNameData", "ZurRandomPropertyTable",
    "ZurSkillData", "ZurSkillDescriptionData", "ZurSkillNameData", "ZurSkillStrengthenData", "ZurStaminaData",
    "ZurWeaponSettingData", "WeaponAttackTableData", "WeaponData", "WeaponExtendedWeaponTable", "WeaponIllustSetData",
    "WeaponKindData", "WeaponModelData", "WeaponNameData", "WeaponRandomPropertyTable", "WeaponSkinSetData"};

ptrdiff_t PlaceOf(std::unique_ptr<TableBase> const& table)
{
    return std::ranges::find(Order, table->GetFileName()) - std::begin(Order);
}

}

Tables NewMasters()
{
    Tables all;
    for (auto newFamily : {&NewSkillTables, &NewBattleTables, &NewMapTables, &NewQuestTables, &NewCharacterTables, &NewMechaTables,
                           &NewTextTables, &NewEventTables, &NewShopTables})
        std::ranges::move(newFamily(), std::back_inserter(all));
    std::ranges::stable_sort(all, {}, PlaceOf);
    return all;
}

Tables const& MasterDefinition::GetAllMasters()
{
    auto& manager = MasterManager::Instance();
    if (manager.GetTables().empty())
        manager.Register(NewMasters());
    return manager.GetTables();
}

}
