#include "api/ProfileApi.h"

#include "data/quest/CampaignData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/AttributionManager.h"
#include "data/tracking/EngagementManager.h"
#include "master/shop/Shop.h"

namespace ziz {

namespace {

bool HasDia(int64_t amount)
{
    return RuntimeData::Instance()->userStatus.Dia() >= amount;
}

}

template <class Request>
Task<Result> ProfileApi::Update(Request request)
{
    auto reply = co_await Send<ChangedRecords>("user/update", std::move(request), BringsChanges);
    co_return reply.result;
}

template <class Request>
Task<Result> ProfileApi::UpdateText(Request request)
{
    auto reply = co_await Send<ChangedRecords>("user/update", std::move(request), BringsChanges | TakesRefusals);
    auto& result = reply.result;
    if (result.response && (result.response->code == "E4000001" || result.response->code == "E4000002"))
        result.code = ResultCode::IllegalTextError;
    co_return result;
}

Task<Result> ProfileApi::UserRegisterUnit(int64_t userCharacterId, int64_t userSupportId, int64_t userZurId)
{
    if (userCharacterId == 0)
        co_return Result::Refused(ResultCode::Fatal, "a unit has a pilot");
    USER_UPDATE_UNIT request{userCharacterId, userSupportId, userZurId};
    co_return co_await Update(request);
}

Task<Result> ProfileApi::UserRegisterName(std::string name)
{
    auto& tutorial = TutorialManager::Instance();
    USER_UPDATE_NAME_REQ request{name, tutorial.RequestTutorialStep(TutorialStep::NameEntry)};
    auto result = co_await UpdateText(request);
    if (!result)
    {
        Log("UserRegisterName Fail\n {}", result.error);
        co_return result;
    }
    account.name = name;
    if (!tutorial.IsEnd())
        Tracking::EngagementManager::Instance().Track("[Input]player_name");
    tutorial.Update(request.tutorialStep);
    co_return result;
}

Task<Result> ProfileApi::UserRegisterMessage(std::string message) { return UpdateText(USER_UPDATE_MESSAGE_REQ{std::move(message)}); }
Task<Result> ProfileApi::UserRegisterUnitComment(std::string comment) { return UpdateText(USER_UPDATE_COMMENT_REQ{std::move(comment)}); }

Task<Result> ProfileApi::UserSetPlayerStaff(data::rt::PlayerResource staff)
{
    return Update(USER_UPDATE_PLAYERSTAFF_REQ{staff.kind, staff.masterId, staff.skinId});
}

Task<Result> ProfileApi::UserSetPlayerIcon(data::rt::PlayerResource icon)
{
    return Update(USER_UPDATE_PLAYERICON_REQ{icon.kind, icon.masterId, icon.skinId});
}

Task<Result> ProfileApi::UserSetTutorial(int characterId, int64_t userCharacterId, int64_t userZurId, int tutorialStep)
{
    constexpr auto pilot = PlayerResourceKind::Character;
    USER_UPDATE_TUTORIAL request{.playerStaffKind = pilot, .playerStaffId = characterId, .playerIconKind = pilot, .playerIconId = characterId,
                                 .unitCharacterId = userCharacterId, .unitZurId = userZurId, .tutorialStep = tutorialStep};
    auto result = co_await Update(request);
    if (result)
        TutorialManager::Instance().Update(tutorialStep);
    co_return result;
}

Task<Result> ProfileApi::UserTimeAttackFlag(bool isOn) { return Update(USER_UPDATE_TIMEATTACKFLAG{isOn}); }

Task<Result> ProfileApi::UserTutorialUpdate(int tutorialStep)
{
    USER_TUTORIAL_UPDATE_REQ request{tutorialStep};
    auto reply = co_await Post<NO_CONTENT>("user/tutorial/update", request);
    if (!reply)
        co_return reply.result;
    bool const wasOver = TutorialManager::Instance().IsEnd();
    TutorialManager::Instance().Update(tutorialStep);
    if (!wasOver && TutorialManager::Instance().IsEnd())
    {
        Tracking::AttributionManager::Instance().TutorialEnd();
        Tracking::EngagementManager::Instance().TutorialEnd();
    }
    co_return reply.result;
}

Task<Reply<SHOP_PURCHASE_RES>> ProfileApi::UserExchangeMoney(int diaAmount)
{
    if (!HasDia(diaAmount))
        co_return {Result::Refused(ResultCode::NotEnoughDia)};
    SHOP_MONEY_EXCHANGE_REQ request{diaAmount};
    co_return co_await Send<SHOP_PURCHASE_RES>("shop/money/exchange", request, BringsChanges);
}

Task<Reply<SHOP_PURCHASE_RES>> ProfileApi::UserStaminaCharge(std::vector<std::pair<std::shared_ptr<data::rt::Item>, int>> items, int diaAmount)
{
    if (!HasDia(diaAmount))
        co_return {Result::Refused(ResultCode::NotEnoughDia)};
    USER_STAMINA_REGAIN_REQ request{.diaAmount = diaAmount};
    for (auto const& [item, amount] : items)
        for (auto const& share : item->getItemArray(amount))
            request.items.push_back({share.userItemId, share.amount});
    co_return co_await Send<SHOP_PURCHASE_RES>("user/stamina/regain", std::move(request), BringsChanges);
}

Task<Reply<USER_MONEY_COLLECTION_RES>> ProfileApi::UserDepositCollect()
{
    return Send<USER_MONEY_COLLECTION_RES>("user/money/collect", BringsChanges);
}

Result ProfileApi::SaveUserExchangeMoney(int diaAmount)
{
    if (!HasDia(diaAmount))
        return Result::Refused(ResultCode::NotEnoughDia);
    auto& status = RuntimeData::Instance()->userStatus;
    status->money += int64_t(diaAmount) * Master::DiaPricingMaster::Current().moneyExchangeRate;
    status.consumeDia(diaAmount);
    return {};
}

Result ProfileApi::SaveUserExchangeStamina(int diaAmount)
{
    if (!HasDia(diaAmount))
        return Result::Refused(ResultCode::NotEnoughDia);
    auto& status = RuntimeData::Instance()->userStatus;
    status.AddStamina(int64_t(diaAmount) * status.CalcStaminaChargeRate(0));
    status.consumeDia(diaAmount);
    return {};
}

Result ProfileApi::SaveUserStaminaCharge(int diaAmount, std::vector<std::pair<std::shared_ptr<data::rt::Item>, int>> const& items)
{
    if (!HasDia(diaAmount))
        return Result::Refused(ResultCode::NotEnoughDia);
    auto& status = RuntimeData::Instance()->userStatus;
    int64_t gained = status.CalcStaminaChargeTotal(diaAmount);
    for (auto const& [item, amount] : items)
    {
        gained += int64_t(item->MasterRow().param_1) * amount;
        item->consume(amount);
    }
    status.AddStamina(gained);
    status->staminaChargeCount += diaAmount;
    status.consumeDia(diaAmount);
    return {};
}

Task<Result> ProfileApi::CampaignInfo(unsigned flags)
{
    auto reply = co_await Post<CAMPAINGN_INFO_RES>("campaign/info", flags);
    if (auto* runtime = RuntimeData::Instance(); reply && runtime)
        runtime->campaignData.SetCampaignIds(reply->campaigns);
    co_return reply.result;
}

}
