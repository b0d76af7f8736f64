// What belongs to the program rather than to the game: addresses and versions, notices, and blobs that a device puts aside.
#include "api/AccountRecords.h"
#include "api/ProfileRecords.h"
#include "api/SyncRecords.h"
#include "master/text/Banner.h"
#include "server/Offer.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Base64.h"
#include "utility/Compression.h"

namespace server {

namespace {

AppInitResponseData StartData(Game const& game)
{
    AppInitResponseData data{.urlStore = game.url + "/store", .urlAppApi = game.url + "/api", .urlMaster = game.url + "/master",
                             .urlAsset = game.url + "/asset", .urlInformation = game.url + "/information", .urlHelp = game.url + "/help",
                             .urlStrategy = game.url + "/strategy", .urlVideoStreaming = game.url + "/video",
                             .masterHash = game.masterFiles.Version(), .assetHash = game.assetFiles.Version(), .serverConstant = game.constants,
                             .termsOfServiceVersion = game.demands.termsOfServiceVersion};
    for (auto const& file : game.masterFiles.List())
        data.masterInfo.push_back({file.fileName, file.hash, int64_t(file.size)});
    return data;
}

APP_INIT_RES Init(Game& game, APP_INIT_RQ const& request)
{
    auto data = StartData(game);
    data.needUpdateApp = game.demands.IsOutdated(request.appVersion);
    auto json = Deflate::Compress(ToJson(data));
    return {Base64::Encode(AESExtension::Encrypt(json, game.key))};
}

INFOMATION_INFO_RES Notices(Game const& game) { return game.noticeFiles.List(); }
ADVERTISE_INFO_RES Adverts(PlayerView const&) { return {OnOffer<Master::AdvertiseMaster>()}; }

constexpr int blobKinds = 8;
constexpr size_t maxBlobSize = 64 * 1024;

NO_CONTENT SaveBlob(Player& player, APP_BULK_SAVE_REQ const& request)
{
    if (request.kind < 0 || request.kind >= blobKinds || request.data.size() > maxBlobSize)
        throw Refusal(Code::Malformed, fmt::format("a kind is a number below {}, and its data has at most {} characters", blobKinds, maxBlobSize));
    player.data.blobs[request.kind] = request.data;
    return {};
}

APP_BULK_LOAD_RES LoadBlob(PlayerView const& player, APP_BULK_LOAD_REQ const& request)
{
    auto blob = player.data.blobs.find(request.kind);
    return {request.kind, blob == player.data.blobs.end() ? "" : blob->second};
}

}

Operations SystemOperations()
{
    static constexpr Operation operations[] = {
        On<Init>("app/init"),
        On<Notices>("info/info"),
        On<Adverts>("info/advertise"),
        On<SaveBlob>("app/bulk/save"),
        On<LoadBlob>("app/bulk/load"),
    };
    return operations;
}

}
