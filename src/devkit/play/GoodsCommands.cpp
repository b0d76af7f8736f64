// Makes players rich, and the phone's store moody.
#include "api/Api.h"
#include "api/DebugApi.h"
#include "api/PhoneStore.h"
#include "devkit/play/PlayScript.h"
#include "utility/Numbers.h"

namespace ziz::devkit {

namespace {

using Words = PlayScript::Words;

/// "RecyclePoint 5000" or, of what there are several, "Item 11 30".
Goods GoodsIn(Words const& words)
{
    bool const hasId = words.size() == 4;
    auto const kind = words.size() > 2 ? FindByName<ItemContainerType>(words[1]) : ItemContainerType::None;
    auto const amount = ParseNumber<int>(words.back());
    if (kind == ItemContainerType::None || !amount)
        throw PlayScript::Failure(fmt::format("{0} wants a kind and an amount: {0} RecyclePoint 5000, {0} Item 11 30", words[0]));
    return {kind, hasId ? ParseNumber<int>(words[2]).value_or(0) : 0, *amount};
}

void Check(Result const& result)
{
    if (!result)
        throw PlayScript::Failure("the game server doesn't give it");
}

Task<> Give(PlayScript&, Words words)
{
    DEBUG_SETUP_REQ request;
    request.goods.push_back(GoodsIn(words));
    Check(co_await Api<DebugApi>().DebugSetup(std::move(request)));
}

Task<> Present(PlayScript&, Words words)
{
    DEBUG_MAIL_SEND_REQ request;
    request.goods.push_back(GoodsIn(words));
    Check(co_await Api<DebugApi>().DebugMailSend(std::move(request)));
}

Task<> SetStore(PlayScript&, Words words)
{
    using enum PhoneStore::Behaviour;
    constexpr std::pair<std::string_view, PhoneStore::Behaviour> moods[] = {{"sells", Sells}, {"cancels", Cancels}, {"declines", Declines}, {"hangs", Hangs}, {"closed", Closed}};
    auto const mood = std::ranges::find(moods, words.back(), [](auto const& one) { return one.first; });
    if (mood == std::end(moods))
        throw PlayScript::Failure("a store sells, cancels, declines, hangs or is closed");
    PhoneStore::Instance().behaviour = mood->second;
    return {};
}

}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("give", &Give);
    PlayScript::AddCommand("present", &Present);
    PlayScript::AddCommand("store", &SetStore);
});

}
