#include "scenes/home/HomeWays.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "data/system/ServerClock.h"
#include "ui/page/PageWindow.h"
#include "utility/Numbers.h"

namespace ziz::HomeWays {

namespace {

/// That follows the name.
std::optional<int> NumberIn(std::vector<std::string> const& words)
{
    return words.size() > 1 ? ParseNumber<int>(words[1]) : std::nullopt;
}

void OpenLoginBonus(int id)
{
    LoginBonusSceneArgument argument;
    argument.targetId = id;
    SceneManager::OpenAbove(std::move(argument));
}

/// False if there is no such place.
bool Follow(std::vector<std::string> const& words)
{
    auto const& place = words.front();
    auto const number = NumberIn(words);
    if (place == "Gacha")
        Ways::Gacha(number.value_or(0));
    else if (place == "Shop")
        Ways::Shop(number ? ShopTabType(*number) : ShopTabType::Diamond);
    else if (place == "Vuveror" && number > 0)
        Ways::SideStory(*number);
    else if (place == "LoginBonus" && number)
        OpenLoginBonus(*number);
    else if (place == "Event" && number > 0)
        Ways::Event(*number, words.size() > 2 && words[2] == "List", WayBack::Here);
    else
        return false;
    return true;
}

bool LeadsOn(Master::HomeBannerRecord const& banner)
{
    if (!banner.IsActive(ServerClock::NetworkDate()))
        return false;
    if (banner.actionType == HomeBannerActionType::WebView)
    {
        DialogManager::Open<PageWindow>("", banner.actionParam).Forget();
        return true;
    }
    std::vector<std::string> words;
    for (auto const& piece : Split(banner.actionParam, ","))
        if (!piece.empty())
            words.emplace_back(Trim(piece));
    return banner.actionType == HomeBannerActionType::Scene && !words.empty() && Follow(words);
}

}

void FollowBanner(Master::HomeBannerRecord const& banner)
{
    if (!LeadsOn(banner))
        SoundUtility::KeepSilent();
}

}
