#include "data/runtime/Reminders.h"

#include "data/local/UserConfigData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/ExpeditionData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "framework/LocalPushNotification.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Log.h"

namespace ziz {

namespace {

using Modules::LocalPushNotification::Notification;

struct Plan
{
    std::vector<Notification> reminders;
    std::string log = "通知設定";

    /// Of a kind that may come several times, the log tells which one it is.
    void Add(std::string_view what, std::string_view isOver, DateTime when, std::string_view kind = {})
    {
        if (when <= DateTime::Now())
            return;
        reminders.push_back({"Vuveror", fmt::format("「{}」{}", what, isOver), 0, when});
        log += fmt::format("\n{}：[{:%Y-%m-%d %H:%M}]", kind.empty() ? what : kind, when);
        log += kind.empty() ? "" : fmt::format(" {}", what);
    }
};

/// By the device's clock, for a time of the server's.
DateTime Here(DateTime time)
{
    return time - ServerClock::Ahead();
}

/// When what grows by one each `period` seconds has grown by so much since `start`.
DateTime After(data::user::ServerDate const& start, int64_t missing, int period)
{
    return missing > 0 ? Here(start.Date() + std::chrono::seconds(missing * period)) : DateTime();
}

}

void PlanReminders()
{
    auto const* runtime = RuntimeData::Instance();
    if (!runtime)
        return;

    Plan plan;
    auto const options = LocalDataModel::Get<LocalData::UserConfigData>();
    auto const& constants = ServerConstants::Instance();
    auto const& status = runtime->userStatus;
    if (options->notifiyExpedition)
        for (auto const& expedition : runtime->expeditionData.Expedtions)
            if (expedition->record->status == UserExpedition::Expedition)
                plan.Add(expedition->master.title, "から帰還", Here(expedition->record->completedTime.Date()), "遠征　　");
    if (options->notifiyMoneyDeposit)
        plan.Add("資金回収", "完了", After(status->moneyDepositUpdateTime, status.MoneyDepositMax() - status->moneyDeposit, constants.secondPerMoneyDeposit));
    if (options->notifiyStamina)
        plan.Add("燃料回復", "完了", After(status->staminaTime, status->staminaMax - status->stamina - status->staminaOverflow, constants.secondPerStamina));
    auto const& repeat = runtime->backgroundRepeatData;
    if (!options->unNotifiyBackgroundRepeat && repeat.state == data::rt::BackgroundRepeatState::RepeatStart)
        plan.Add("バックグラウンド周回", "完了", Here(DateTime::FromUnix(std::chrono::seconds(repeat.endTime))));
    if (Modules::LocalPushNotification::Replace(std::move(plan.reminders)))
        Log("{}", plan.log);
}

}
