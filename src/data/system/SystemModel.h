// What the program knows of its servers and versions since it last asked. Nothing of it is stored.
#pragma once

#include "master/MasterManager.h"
#include "platform/Event.h"
#include "utility/Singleton.h"

namespace ziz {

class SystemModel : public Extensions::Singleton<SystemModel>
{
public:
    struct Urls
    {
        std::string api, asset, master, information, store, strategy, video, help;
    };

    /// Where the player is taken by force, whatever he is doing.
    enum class Destination { Title, Gacha, PilotList };

    Urls urls;
    std::string assetVersion;
    std::string masterVersion;
    std::vector<Master::MasterInfo> masterInfo;
    int termsOfServicesVersion = 0;
    bool isMasterLoaded = false;
    bool touchEffectEnable = true;
    bool isReview = false;
    bool isShopMaintenance = false;
    bool isVuverorMaintenance = false;
    bool isGachaDrawComplete = false;
    int lastestDrawnGachaId = 0;

    Event<Destination> onForceTransition;
    /// Each time but the first that the title is shown.
    Event<> onReturnToTitle;

    bool HasUrls() const { return !urls.api.empty(); }
    void SetUrls(Urls known);

    /// The base of every request: "…/v1/".
    std::string const& ApiUrl() const { return apiUrl; }
    void SetApiUrl(std::string_view url);
    std::string RefundUrl() const;

    static void ForceTransitionToTitle() { Instance().onForceTransition.Send(Destination::Title); }
    static void ForceTransitionToGacha() { Instance().onForceTransition.Send(Destination::Gacha); }
    static void ForceTransitionToPilotList() { Instance().onForceTransition.Send(Destination::PilotList); }

private:
    std::string apiUrl;
};

}
