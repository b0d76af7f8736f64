#include "scenes/title/SupportPages.h"

#include "api/AccountApi.h"
#include "api/Api.h"
#include "api/LoginSequence.h"
#include "app/cover/LoadingIcon.h"
#include "app/window/WindowUtility.h"
#include "data/local/CurrentUserData.h"
#include "data/local/UserIdData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "framework/device/NativePlugin.h"
#include "framework/store/LocalDataModel.h"
#include "framework/webrequest/WebRequestFormat.h"
#include "platform/Browser.h"
#include "utility/Constants.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

namespace ziz {

using Modules::Net::EscapeData;

namespace {

/// Leads on to an address with a secret in it, which would stand on the browser's command line for everybody on this device to read.
/// The file is the player's alone, and ends with this object.
class PrivatePage
{
public:
    explicit PrivatePage(std::string_view address)
    {
        ReplaceFile(file, fmt::format(R"(<!doctype html><meta name="referrer" content="no-referrer"><meta http-equiv="refresh" content="0;url={}">)", address),
                    FileAccess::Private);
        OpenFileInBrowser(file);
    }
    PrivatePage(PrivatePage const&) = delete;
    ~PrivatePage()
    {
        std::error_code ignored;
        std::filesystem::remove(file, ignored);
    }

private:
    Path const file = EnginePathUtility::TemporaryCachePath() + "/refund.html";
};

bool CanStandInPage(std::string_view address) { return IsWebAddress(address) && address.find_first_of("\"<>& ") == address.npos; }

}

std::string StoredPlayerId()
{
    auto const uuid = LocalDataModel::Get<LocalData::CurrentUserData>()->uuid;
    if (uuid.empty())
        return {};
    LocalDataModel::SetCurrentUserAccount(uuid);
    return LocalDataModel::Get<LocalData::UserIdData>()->userId;
}

std::string SupportAddress()
{
    using namespace GameConstants;
    auto const* runtime = RuntimeData::Instance();
    auto const playerId = StoredPlayerId();
    std::pair<std::string_view, std::string> const entries[] = {
        {SupportPageNameFormUrl, runtime ? runtime->userStatus->playerName : ""},
        {SupportPageOSFormUrl, NativePlugin::GetOperatingSystem()},
        {SupportPageDeviceFormUrl, NativePlugin::GetDeviceModel()},
        {SupportPageIDFormUrl, playerId.empty() ? "---" : playerId}};
    std::string address(UrlConstants::SupportPageUrl);
    for (auto const& [name, value] : entries)
        address.append(name).append(EscapeData(value));
    return address;
}

Task<> OpenRefundPage()
{
    constexpr double untilOpen = 60;
    auto& api = Api<AccountApi>();
    if (StoredPlayerId().empty())
        co_return co_await WindowUtility::Tell("この端末には、まだプレイヤーがいません。");
    {
        LoadingIconScope loading;
        bool const isReady = SystemModel::Instance().HasUrls() || co_await LoginSequence::FeatchInitData();
        if (!isReady)
            co_return;
        api.LoadAuthInfo();
        auto const login = co_await api.UserLogin(false);
        if (!login)
            co_return;
    }
    auto const page = SystemModel::Instance().RefundUrl();
    if (!CanStandInPage(page))
        co_return LogError("\"{}\" is no address of a page", page);
    PrivatePage const shown(fmt::format("{}?token={}", page, EscapeData(api.GetSession().token)));
    co_await RealSeconds(untilOpen);
}

}
