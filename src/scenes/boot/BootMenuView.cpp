#include "scenes/boot/BootMenuView.h"

#include "app/scene/ResolutionManager.h"
#include "app/start/CacheManagement.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/local/CurrentUserData.h"
#include "data/local/DevelopData.h"
#include "data/local/UserAccountData.h"
#include "data/system/SystemModel.h"
#include "framework/LocalPushNotification.h"
#include "framework/settings/Config.h"
#include "framework/settings/ProjectSettings.h"
#include "framework/store/LocalDataModel.h"
#include "framework/store/SecurePrefs.h"
#include "platform/Frame.h"
#include "utility/Cipher.h"
#include "utility/EnginePathUtility.h"
#include "utility/Hash.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(BootMenuView)

using LocalData::CurrentUserData, LocalData::DevelopData, LocalData::UserAccountData;

static constexpr std::string_view TutorialSkipKey = "TutorialSkip", TranslatedKey = "TRANSLATED";

void BootMenuView::OnWake()
{
    version->SetText("VER. " + Version::Instance().applicationVersion);
    InitAccountDropdown();
    accountDropdown->onValueChanged.Subscribe(*this, [this](int value) { OnAccountValueChange(value); });
    selectedUserRemoveButton->OnClick(*this, &BootMenuView::OnSelectedUserRemove);
    allUserRemoveButton->OnClick(*this, &BootMenuView::OnAllUserRemove);
    notifyButton->onClick.Subscribe(*this, &OnLocalNortify);

    auto const stored = LocalDataModel::Get<DevelopData>();
    auto const allow = [this](auto...) {
        accountDropdown->SetInteractable(!customServerToggle->IsOn());
        serverCustomApi->SetInteractable(customServerToggle->IsOn());
        basicAuthName->SetInteractable(basicAuthToggle->IsOn());
        basicAuthPasswd->SetInteractable(basicAuthToggle->IsOn());
    };
    customServerToggle->onValueChanged.Subscribe(*this, allow);
    customServerToggle->SetIsOnWithoutNotify(stored->developServer != 0);
    serverCustomApi->SetTextWithoutNotify(stored->customServerApi);
    basicAuthToggle->onValueChanged.Subscribe(*this, allow);
    basicAuthToggle->SetIsOnWithoutNotify(stored->basicauth != 0);
    basicAuthName->SetTextWithoutNotify(stored->basicAuthName);
    basicAuthPasswd->SetTextWithoutNotify(stored->basicAuthPasswd);
    allow();
    apiCryptToggle->SetIsOnWithoutNotify(Config::ApiCryptContent);
    tutorialSkipToggle->SetIsOnWithoutNotify(SecurePrefs::Get(TutorialSkipKey, true));
    battleDevelopToggle->SetIsOnWithoutNotify(stored->battleDevelop != 0);
    storyDictionaryOpen->SetIsOnWithoutNotify(Config::StoryDictionaryOpen);
    storyDictionaryOpen->onValueChanged.Subscribe(*this, [](bool isOn) { Config::StoryDictionaryOpen = isOn; });
    translatedFlag->SetIsOnWithoutNotify(SecurePrefs::Get(TranslatedKey, false));
    translatedFlag->onValueChanged.Subscribe(*this, [](bool isOn) { SecurePrefs::Set(TranslatedKey, isOn); });
    cacheDeleteButton->OnClick(*this, &BootMenuView::DeleteDownloads);
    PrepareResolution();
}

void BootMenuView::PrepareResolution()
{
    auto& resolution = ResolutionManager::Instance();
    nativeDPIText->SetText(fmt::format("native: {} dpi", resolution.screenDPI));
    ActiveDPI->SetOptions({"設定に従う", "いつも粗く"});
    ActiveDPI->SetValueWithoutNotify(resolution.DPIMode);
    ActiveDPI->onValueChanged.Subscribe(*this, [&resolution](int mode) { resolution.DPIMode = mode; });
    TargetDPI->SetTextWithoutNotify(fmt::to_string(resolution.TargetDPI));
    TargetDPI->onValueChanged.Subscribe(*this, [this, &resolution](std::string const& text) {
        auto const dpi = ParseNumber<int>(text);
        if (dpi.value_or(0) <= 0)
            return;
        resolution.TargetDPI = float(*dpi);
        SetResolutionText(*dpi);
    });
    SetResolutionText(int(resolution.TargetDPI));
}

/// Before and after the world is drawn coarser.
void BootMenuView::SetResolutionText(int dpi)
{
    float const native = ResolutionManager::Instance().screenDPI;
    auto const size = GetFrame().size;
    glm::ivec2 const reduced = native > float(dpi) ? glm::vec2(size) * (float(dpi) / native) : glm::vec2(size);
    resolutionText->SetText(fmt::format("[ {}x{} → {}x{} ]", size.x, size.y, reduced.x, reduced.y));
}

Task<> BootMenuView::Choose()
{
    bool isChosen = false;
    auto const pressed = startButton->onClick.Subscribe([&] { isChosen = ConnectToServer(); });
    co_await Until([&] { return isChosen; }, Token());
    SaveDevelopSettings();
    if (customServerToggle->IsOn())
        UseItsAccounts();
    Object().Destroy();
}

void BootMenuView::InitAccountDropdown()
{
    auto const current = LocalDataModel::Get<CurrentUserData>()->uuid;
    std::vector<std::string> options{"新規作成"};
    int chosen = 0;
    uuids.clear();
    for (auto const& account : LocalDataModel::Get<UserAccountData>()->accountList)
    {
        uuids.push_back(account.uuid);
        options.push_back(fmt::format("{} ({})({})", account.name, account.userId, account.uuid));
        if (account.uuid == current)
            chosen = int(uuids.size());
    }
    accountDropdown->SetOptions(std::move(options));
    accountDropdown->SetValueWithoutNotify(chosen);
}

void BootMenuView::OnAccountValueChange(int value)
{
    auto const current = LocalDataModel::Get<CurrentUserData>();
    current->uuid = value > 0 ? uuids.at(size_t(value) - 1) : ToHex(RandomBytes(16));
    current->Save();
    LocalDataModel::SetCurrentUserAccount(current->uuid);
}

Task<> BootMenuView::OnSelectedUserRemove()
{
    auto const current = LocalDataModel::Get<CurrentUserData>();
    if (current->uuid.empty())
        co_return;
    LocalDataModel::DeleteUserDirectory(current->uuid);
    auto const accounts = LocalDataModel::Get<UserAccountData>();
    accounts->Remove(current->uuid);
    accounts->Save();
    OnAccountValueChange(0);
    InitAccountDropdown();
}

Task<> BootMenuView::OnAllUserRemove()
{
    auto const answer = co_await DialogManager::Open<ConfirmWindow>("この端末のすべてのアカウントと設定を消しますか？");
    if (answer != WindowResult::Ok)
        co_return;
    LocalDataModel::DeleteAll(LoadDirectoryType::BaseDirectory);
    InitAccountDropdown();
}

Task<> BootMenuView::DeleteDownloads()
{
    CacheManagement::DeleteAll();
    co_await DialogManager::Open<ConfirmWindowOk>("ダウンロードしたデータを消しました。");
}

bool BootMenuView::ConnectToServer()
try
{
    if (!customServerToggle->IsOn())
        return true;
    SystemModel::Instance().SetApiUrl(serverCustomApi->GetText());
    ProjectSettings::SetApiEntryPoint(serverCustomApi->GetText());
    return true;
}
catch (std::invalid_argument const& error)
{
    DialogManager::Open<ConfirmWindowOk>(std::string(error.what())).Forget();
    return false;
}

/// Whoever plays on the game's own server is a stranger there, and must not be lost for it.
void BootMenuView::UseItsAccounts()
{
    EnginePathUtility::ChooseServer(serverCustomApi->GetText());
    LocalDataModel::ReleaseInstance();
    LocalDataModel::SetCurrentUserAccount(LocalDataModel::Get<CurrentUserData>()->uuid);
    SaveDevelopSettings();  // battles look for them beside the accounts
}

void BootMenuView::SaveDevelopSettings()
{
    auto const stored = LocalDataModel::Get<DevelopData>();
    stored->developServer = customServerToggle->IsOn();
    stored->customServerApi = serverCustomApi->GetText();
    stored->apiCryptContent = Config::ApiCryptContent = apiCryptToggle->IsOn();
    stored->basicauth = basicAuthToggle->IsOn();
    stored->basicAuthName = basicAuthName->GetText();
    stored->basicAuthPasswd = basicAuthPasswd->GetText();
    stored->battleDevelop = battleDevelopToggle->IsOn();
    stored->Save();
    Config::TutorialSkip = tutorialSkipToggle->IsOn();
    SecurePrefs::Set(TutorialSkipKey, Config::TutorialSkip);
    Config::ApiBasicAuth = basicAuthToggle->IsOn();
    if (!stored->basicAuthName.empty())
        Config::ApiBasicAuth_name = stored->basicAuthName;
    if (!stored->basicAuthPasswd.empty())
        Config::ApiBasicAuth_passwd = stored->basicAuthPasswd;
}

void BootMenuView::OnLocalNortify()
{
    Modules::LocalPushNotification::AllClear();
    for (int number = 1; auto title : {"プッシュ通知一つ目", "プッシュ通知二つ目", "プッシュ通知三つ目"})
    {
        int const seconds = 30 + 15 * number;
        Modules::LocalPushNotification::AddSchedule(title, fmt::format("{}秒経過", seconds), number++, seconds);
    }
}

}
