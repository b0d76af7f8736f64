#include "ui/settings/NoticeSettings.h"

#include "data/runtime/Reminders.h"
#include "ui/settings/Options.h"

namespace ziz {

CONTENT_COMPONENT(NoticeSettings)

namespace {

using Config = LocalData::UserConfigData;

struct { bool Config::*option; bool on; } const notices[] = {
    {&Config::notifiyExpedition, true},
    {&Config::notifiyStamina, true},
    {&Config::notifiyMoneyDeposit, true},
    {&Config::unNotifiyBackgroundRepeat, false}};

}

void NoticeSettings::OnWake()
{
    for (size_t i = 0; i < std::min(switches.size(), std::size(notices)); ++i)
        switches[i]->onChoose.Subscribe(*this, [notice = notices[i]](int chosen) {
            if (StoreOption(notice.option, (chosen == 0) == notice.on))
                PlanReminders();
        });
}

void NoticeSettings::OnEnable()
{
    auto const config = LocalDataModel::Get<Config>();
    for (size_t i = 0; i < std::min(switches.size(), std::size(notices)); ++i)
        switches[i]->Show((*config).*notices[i].option == notices[i].on ? 0 : 1);
}

}
