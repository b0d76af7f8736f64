#include "data/runtime/UserStatus.h"

#include "data/system/ServerConstants.h"
#include "data/user/UserData.h"
#include "master/character/Character.h"
#include "master/character/Stamina.h"
#include "utility/Sequences.h"

namespace data::rt {

namespace {

int SecondPerStamina()
{
    return ServerConstants::Instance().secondPerStamina;
}

/// What the player has chosen. If new content has taken that pilot away, another of his stands in.
PlayerResource Chosen(PlayerResourceKind kind, int masterId, int skinId)
{
    auto const exists = [](int id) { return Master::CharacterMaster::GetById(id, 1) != nullptr; };
    if (kind == PlayerResourceKind::Character && masterId != 0 && !exists(masterId))
        for (auto const& pilot : UserData::Instance()->userCharacterData.data)
            if (exists(pilot->characterId))
                return {kind, pilot->characterId, 0};
    return {kind, masterId, skinId};
}

}

void UserStatus::reload()
{
    if (auto const* userData = UserData::Instance())
        record = userData->userStatus;
}

PlayerResource UserStatus::PlayerIconResource() const
{
    return Chosen(record->playerIconKind, record->playerIconId, record->playerIconSkinId);
}

PlayerResource UserStatus::PlayerStaffResource() const
{
    return Chosen(record->playerStaffKind, record->playerStaffId, record->playerStaffSkinId);
}

Regrowth UserStatus::HeldStamina() const
{
    Regrowth const told{int64_t(record->stamina) + record->staminaOverflow, record->staminaTime.UnixTime()};
    return told.At(ServerClock::NetworkTime(), SecondPerStamina(), record->staminaMax);
}

int UserStatus::Stamina() const
{
    return int(std::min<int64_t>(HeldStamina().points, StaminaLimit));
}

int UserStatus::StaminaSpan() const
{
    if (SecondPerStamina() <= 0 || Stamina() >= record->staminaMax)
        return SecondPerStamina();
    return int(ServerClock::NetworkTime() - HeldStamina().since);
}

int64_t UserStatus::CalcStaminaChargeTotal(int charges) const
{
    int64_t total = 0;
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

void UserStatus::AddStamina(int64_t amount)
{
    auto const held = HeldStamina();
    auto const total = std::min<int64_t>(held.points + amount, StaminaLimit);
    record->stamina = int(std::min<int64_t>(total, record->staminaMax));
    record->staminaOverflow = int(total) - record->stamina;
    record->staminaTime = user::ServerDate(DateTime::FromUnix(std::chrono::seconds(held.since)));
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
