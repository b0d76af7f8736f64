// What the player tells others about himself, and how he gets money and stamina. His status is up to date when an operation returns.
#pragma once

#include "api/AccountApi.h"
#include "api/ProfileRecords.h"
#include "api/RecordsApi.h"
#include "api/ShopRecords.h"
#include "data/runtime/ItemData.h"
#include "data/runtime/PlayerResource.h"

namespace ziz {

class ProfileApi : public virtual AccountApi, public virtual RecordsApi
{
public:
    /// The unit that others see and borrow. 0 for no support and no ZUR.
    Task<Result> UserRegisterUnit(int64_t userCharacterId, int64_t userSupportId, int64_t userZurId);

    /// IllegalTextError if the server doesn't take the text.
    Task<Result> UserRegisterName(std::string name);
    Task<Result> UserRegisterMessage(std::string message);
    Task<Result> UserRegisterUnitComment(std::string comment);

    Task<Result> UserSetPlayerStaff(data::rt::PlayerResource staff);
    Task<Result> UserSetPlayerIcon(data::rt::PlayerResource icon);
    /// A new player's first pilot, as everything that others see of him.
    Task<Result> UserSetTutorial(int characterId, int64_t userCharacterId, int64_t userZurId, int tutorialStep);
    /// Whether his clear times are ranked.
    Task<Result> UserTimeAttackFlag(bool isOn);
    Task<Result> UserTutorialUpdate(int tutorialStep);

    /// NotEnoughDia before anything is sent.
    Task<Reply<SHOP_PURCHASE_RES>> UserExchangeMoney(int diaAmount);
    /// Turns so many of some items, and dia, into stamina.
    Task<Reply<SHOP_PURCHASE_RES>> UserStaminaCharge(std::vector<std::pair<std::shared_ptr<data::rt::Item>, int>> items, int diaAmount);
    /// `moneyCollect` is what came of it.
    Task<Reply<USER_MONEY_COLLECTION_RES>> UserDepositCollect();

    /// The same on this device alone.
    Result SaveUserExchangeMoney(int diaAmount);
    Result SaveUserExchangeStamina(int diaAmount);
    Result SaveUserStaminaCharge(int diaAmount, std::vector<std::pair<std::shared_ptr<data::rt::Item>, int>> const& items);

    Task<Result> CampaignInfo(unsigned flags = Usual);

private:
    template <class Request>
    Task<Result> Update(Request request);
    template <class Request>
    Task<Result> UpdateText(Request request);
};

}
