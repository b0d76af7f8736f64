// What the player has now. Stamina and the money deposit grow with the server's clock between its answers.
#pragma once

#include "data/runtime/PlayerResource.h"
#include "data/runtime/Regrowth.h"
#include "master/character/Experience.h"

namespace data::rt {

/// `status->money` is the record's own member, however much it is.
class UserStatus
{
public:
    static constexpr int StaminaLimit = 9999;
    /// He may have more money and ingots, but is shown no more and can't spend more at once.
    static constexpr int64_t MostShown = 999'999;

    explicit UserStatus(std::shared_ptr<user::UserStatus> record = std::make_shared<user::UserStatus>()) : record(std::move(record)) {}

    user::UserStatus* operator->() const { return record.get(); }

    /// Shows the record that the last answer brought.
    void reload();

    Master::PlayerExpRecord const& expData() const { return OrDefault(Master::PlayerExpMaster::GetLevelData(record->playerExp)); }
    int playerLevel() const { return expData().level; }
    int playerExpLevel() const { return record->playerExp - expData().totalExp; }
    int playerExpNextLevel() const { return expData().exp; }

    PlayerResource PlayerIconResource() const;
    PlayerResource PlayerStaffResource() const;

    int Stamina() const;
    /// Seconds since the last point came. A whole period once there is nothing to wait for.
    int StaminaSpan() const;
    /// What so many charges give, bought one after the other.
    int64_t CalcStaminaChargeTotal(int charges) const;
    int CalcStaminaChargeRate(int charges) const;
    /// The factor on what a sortie with a friend's unit costs today.
    float FollowStaminaRate() const;

    int64_t Dia() const { return std::min(record->diaPaid + record->diaFree, MostShown); }
    int64_t Money() const { return std::min(record->money, MostShown); }
    int MoneyDeposit() const;
    int MoneyDepositMax() const { return expData().moneyCollectMax; }
    int64_t GetEventPoint(int eventPointId) const;
    int loginTotalDays() const { return record->loginTotalDays + (record->todayCount == 0); }

    /// These keep the screens right from a successful request to the next status of the server. Free dia go first.
    void consumeStamina(int amount) { AddStamina(-int64_t(amount)); }
    void AddStamina(int64_t amount);
    void consumeDia(int64_t amount);
    void consumeDiaPaid(int64_t amount) { record->diaPaid -= amount; }
    /// Of money or points: `consume(&user::UserStatus::recyclePoint, 30)`. Never below 0.
    int64_t consume(int64_t user::UserStatus::*currency, int64_t amount);

private:
    Regrowth HeldStamina() const;

    std::shared_ptr<user::UserStatus> record;
};

}
