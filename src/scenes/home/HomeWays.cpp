#include "scenes/home/HomeWays.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/system/ServerClock.h"
#include "ui/page/PageWindow.h"
#include "utility/Numbers.h"

namespace ziz::HomeWays {

namespace {

using Words = std::vector<std::string>;

std::optional<int> Number(Words const& words)
{
    return words.size() > 1 ? ParseNumber<int>(words[1]) : std::nullopt;
}

template <class TArgument>
bool Open(TArgument argument)
{
    SceneManager::Open(std::move(argument), true);
    return true;
}

bool OpenGacha(Words const& words)
{
    GachaSceneArgument argument;
    argument.gachaId = Number(words).value_or(argument.gachaId);
    return Open(std::move(argument));
}

bool OpenSideStory(Words const& words)
{
    QuestTopSceneArgument argument;
    argument.vuverorTitleID = Number(words).value_or(0);
    argument.firstOpenTab = QuestType::RavozudUelected;
    return argument.vuverorTitleID >= 1 && Open(std::move(argument));
}

bool OpenShop(Words const& words)
{
    ShopSceneArgument argument;
    argument.tabType = ShopTabType(Number(words).value_or(int(argument.tabType)));
    return Open(std::move(argument));
}

bool OpenLoginBonus(Words const& words)
{
    auto id = Number(words);
    if (!id)
        return false;
    LoginBonusSceneArgument argument;
    argument.targetId = *id;
    SceneManager::OpenAbove(std::move(argument));
    return true;
}

bool OpenEvent(Words const& words)
{
    EventSceneArgument argument;
    argument.fromScene = Scenes::Home;
    argument.eventId = Number(words).value_or(0);
    argument.showListPage = words.size() > 2 && words[2] == "List";
    return argument.eventId >= 1 && Open(std::move(argument));
}

std::map<std::string_view, bool (*)(Words const&)> const ways{
    {"Gacha", &OpenGacha},
    {"Vuveror", &OpenSideStory},
    {"Shop", &OpenShop},
    {"LoginBonus", &OpenLoginBonus},
    {"Event", &OpenEvent}};

}

void FollowBanner(Master::HomeBannerRecord const& banner)
{
    if (!banner.IsActive(ServerClock::NetworkDate()))
        return;
    if (banner.actionType == HomeBannerActionType::WebView)
        DialogManager::Open<PageWindow>("", banner.actionParam).Forget();
    if (banner.actionType != HomeBannerActionType::Scene)
        return;
    Words words;
    for (auto const& piece : Split(banner.actionParam, ","))
        if (!piece.empty())
            words.emplace_back(Trim(piece));
    auto way = words.empty() ? ways.end() : ways.find(words[0]);
    if (way != ways.end())
        way->second(words);
}

}
