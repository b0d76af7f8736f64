#include "scenes/friends/PlayerCell.h"

#include "data/system/ServerClock.h"

namespace ziz {

CONTENT_COMPONENT(PlayerCell)

/// "今日", "昨日", "3日前".
static std::string DaysAgo(DateTime when)
{
    auto const days = std::chrono::floor<std::chrono::days>(ServerClock::NetworkDate().Midnight() - when.Midnight()).count();
    return days <= 0 ? "今日" : days == 1 ? "昨日" : fmt::format("{}日前", days);
}

void PlayerCell::OnWake()
{
    button->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

Task<> PlayerCell::Show(OtherPlayer const& player)
{
    shown = player;
    unit->Show(*player, false);
    lastLogin->SetText(DaysAgo(player->userData->lastLoginDate.Date()));
    newMark->SetActive(player->userData->isNew && !player->IsMutual());
    lockMark->SetActive(player->userData->isLocked);
    co_return;
}

}
