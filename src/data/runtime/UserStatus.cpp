#include "data/runtime/UserStatus.h"

#include "data/system/ServerConstants.h"
#include "data/user/UserData.h"
#include "master/character/Stamina.h"
#include "utility/Sequences.h"

namespace data::rt {

namespace {

int SecondPerStamina()
{
    return ServerConstants::Instance().secondPerStamina;
}

}

void UserStatus::reload()
{
    if (auto const* userData = UserData::Instance())
        record = userData->userStatus;
}

PlayerResource UserStatus::PlayerIconResource() const
{
    return {record->playerIconKind, record->playerIconId, record->playerIconSkinId};
}

PlayerResource UserStatus::PlayerStaffResource() const
{
    return {record->playerStaffKind, record->playerStaffId, record->playerStaffSkinId};
}

int64_t UserStatus::SecondsSinceStaminaTime() const
{
    return ServerClock::NetworkTime() - record->staminaTime.UnixTime();
}

int UserStatus::Stamina() const
{
    if (StaminaHeld() >= record->staminaMax)
        return std::min(StaminaHeld(), StaminaLimit);

    auto const gained = SecondPerStamina() > 0 ? SecondsSinceStaminaTime() / SecondPerStamina() : 0;
    return int(std::min<int64_t>(StaminaHeld() + gained, record->staminaMax));
}

int UserStatus::StaminaSpan() const
{
    if (SecondPerStamina() <= 0 || Stamina() >= record->staminaMax)
        return SecondPerStamina();
    return int(SecondsSinceStaminaTime() % SecondPerStamina());
}

int UserStatus::CalcStaminaChargeTotal(int charges) const
{
    int total = 0;
    for (int charge = 0; charge < charges; ++charge)
        total += CalcStaminaChargeRate(charge);
    return total;
}

int UserStatus::CalcStaminaChargeRate(int charges) const
{
    return Master::StaminaChargeRateMaster::GetRate(record->staminaChargeCount + charges + 1);
}

float UserStatus::FollowStaminaRate() const
{
    return Master::StaminaConsumptionRateMaster::GetRate(record->followUseCount);
}

void UserStatus::consumeStamina(int amount)
{
    auto const fromOverflow = std::min(record->staminaOverflow, amount);
    if (record->staminaOverflow > 0)
        record->stamina = record->staminaMax;
    record->staminaOverflow -= fromOverflow;
    if (record->staminaOverflow == 0)
        record->stamina = Stamina() - (amount - fromOverflow);
    record->staminaTime = user::ServerDate(ServerClock::NetworkDate());
}

void UserStatus::consumeDia(int64_t amount)
{
    auto const free = std::clamp<int64_t>(record->diaFree, 0, amount);
    record->diaFree -= free;
    record->diaPaid -= amount - free;
}

int64_t UserStatus::consume(int64_t user::UserStatus::*currency, int64_t amount)
{
    auto& held = record.get()->*currency;
    held = std::max<int64_t>(held - amount, 0);
    return held;
}

int UserStatus::MoneyDeposit() const
{
    auto const cap = MoneyDepositMax();
    if (record->moneyDeposit >= cap)
        return record->moneyDeposit;

    auto const period = ServerConstants::Instance().secondPerMoneyDeposit;
    auto const seconds = std::max<int64_t>(ServerClock::NetworkTime() - record->moneyDepositUpdateTime.UnixTime(), 0);
    return period > 0 ? int(std::min<int64_t>(record->moneyDeposit + seconds / period, cap)) : cap;
}

int64_t UserStatus::GetEventPoint(int eventPointId) const
{
    auto const* points = FirstWith(record->eventPoint, eventPointId, &user::UserEventPoint::eventPointId);
    return points ? points->point : 0;
}

}
