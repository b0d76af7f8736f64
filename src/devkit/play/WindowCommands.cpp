#include "devkit/play/WindowCommands.h"

#include "app/window/ApiDialogs.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/ErrorDialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/RuntimeData.h"
#include "devkit/play/PlayScript.h"
#include "devkit/play/WidgetsWindow.h"
#include "platform/Clock.h"
#include "scenes/account/AccountDeleteWindow.h"
#include "scenes/account/TransferWindows.h"
#include "scenes/organize/OrganizeWindows.h"
#include "ui/FuelWindow.h"
#include "ui/details/EnemyWindows.h"
#include "ui/details/EventPointsWindow.h"
#include "ui/details/SkillWindow.h"
#include "ui/details/ThingWindow.h"
#include "ui/details/WeaponWindow.h"
#include "ui/page/PageWindow.h"
#include "ui/shop/MoneyWindow.h"
#include "ui/shop/Shortage.h"

namespace ziz::devkit {

namespace {

std::vector<Task<std::string>> opened;

/// Of what a window tells of, if a developer has chosen it.
int chosenNumber = 0;

int ChosenOr(int usual) { return chosenNumber > 0 ? chosenNumber : usual; }

template <class W, class... Input>
Task<std::string> Answer(Input... input)
{
    auto answer = co_await DialogManager::Open<W>(std::move(input)...);
    if constexpr (requires { answer.data; })
        co_return std::string(ToString(answer.code));
    else
        co_return std::string(ToString(answer));
}

Task<std::string> TypedText()
{
    auto answer = co_await DialogManager::Open<PlayerInputWindow>(
        "隊長の名前を入力してください。", 10, "ケイ", "10文字以内で入力してください。");
    co_return fmt::format("{}: {}{}", ToString(answer.code), answer.data.inputText, answer.data.canUse ? "" : " is too long");
}

Task<std::string> Error(ErrorDialogType type)
{
    co_return std::string(ToString(co_await ErrorDialogManager::Open(type)));
}

Task<std::string> Reconnect()
{
    static ApiDialogs dialogs;
    co_return co_await dialogs.AskReconnect() ? "again" : "given up";
}

Task<std::string> Download(int64_t size)
{
    co_return co_await WindowUtility::ConfirmDownload("ストーリーの再生に必要なデータを\nダウンロードします。よろしいですか？", size) ? "agreed" : "refused";
}

/// As if four kinds of enemy and one that nobody has met were in one stage.
Task<std::string> Enemies()
{
    std::vector<data::rt::StageEnemy> enemies;
    for (int level = 5; auto const* enemy : Master::EnemyMaster::GetAllRecords() | std::views::take(5))
    {
        enemies.push_back({.enemy = enemy, .lowestLevel = level, .highestLevel = level + (enemy->id % 2) * 7, .isUnknown = enemies.size() == 4});
        level += 5;
    }
    return Answer<EnemiesWindow>(enemies);
}

/// The one with most to tell comes first.
Task<std::string> OwnWeapons()
{
    auto const& weapons = RuntimeData::Instance()->weapons;
    auto const extras = [](auto const& weapon) { return weapon->RandomProperties().size() + (weapon->ExtendedWeapon_1() != nullptr); };
    return Answer<WeaponWindow>(weapons, weapons.empty() ? 0 : (*std::ranges::max_element(weapons, {}, extras))->Id());
}

std::string const longText =
    "選択した機体には、レアリティの高い兵装が装備されています。分解すると、機体と兵装は元に戻せません。"
    "「お気に入り」に登録した機体は、一覧から外すまで分解できません。";

std::map<std::string, Task<std::string> (*)(), std::less<>> const windows{
    {"notice", [] { return Answer<AttentionMessageType1Window>("燃料が上限を超えるため、使用できません。"); }},
    {"long", [] { return Answer<AttentionMessageType1Window>(longText + longText + longText + longText); }},
    {"warning", [] { return Answer<AttentionMessageType2Window>("変更を破棄して移動しますか?"); }},
    {"choice", [] { return Answer<AttentionMessageType3Window>("中断中のクエストがあります。\n再開しなかった場合、中断中のクエストは\n破棄され、再開できなくなります。\n中断中のクエストを再開しますか？"); }},
    {"confirm", [] { return Answer<ConfirmWindow>(longText); }},
    {"confirm-ok", [] { return Answer<ConfirmWindowOk>("送信を完了しました。\nご協力ありがとうございます。"); }},
    {"question", [] { return Answer<GeneralPurposeWindow>("この機体を貸出ユニットに登録しますか？", std::vector<std::string>{"はい", "いいえ"}); }},
    {"toast", [] { return Answer<MomentaryMessageWindow>(); }},
    {"input", &TypedText},
    {"item", [] { return Answer<ThingWindow>(data::rt::ItemContainer(ItemContainerType::Item, ChosenOr(11), 1)); }},
    {"weapon", [] { return Answer<ThingWindow>(data::rt::ItemContainer(ItemContainerType::Weapon, ChosenOr(1001), 1, 1, 5)); }},
    {"machine", [] { return Answer<ThingWindow>(data::rt::ItemContainer(ItemContainerType::Zur, ChosenOr(1000), 1)); }},
    {"pilot", [] { return Answer<ThingWindow>(data::rt::ItemContainer(ItemContainerType::Character, ChosenOr(3001), 1)); }},
    {"fragment", [] { return Answer<ThingWindow>(data::rt::ItemContainer(ItemContainerType::Item, ChosenOr(23000), 1)); }},
    {"pilot-without-ways", [] { return Answer<ThingWindow>(data::rt::ItemContainer(ItemContainerType::Character, ChosenOr(3001), 1), ThingWindow::Offer::Nothing); }},
    {"fill-up", [] { return Answer<FuelWindow>(10); }},
    {"money", [] { return Answer<MoneyWindow>(); }},
    {"ingots", [] { return Answer<IngotsShortWindow>(data::rt::ItemContainer(ItemContainerType::Dia, 0, 500)); }},
    {"exchange", [] { return Answer<ThingWindow>(data::rt::ItemContainer(ItemContainerType::Item, 11, 1), ThingWindow::Offer::RoutesAndExchange); }},
    {"event-points", [] { return Answer<EventPointsWindow>(data::rt::ItemContainer(ItemContainerType::EventPoint, 1, 50)); }},
    {"enemies", &Enemies},
    {"enemy", [] { return Answer<EnemyWindow>(ChosenOr(1)); }},
    {"skill", [] { return Answer<SkillWindow>(data::rt::PageOf(data::rt::SkillSlot::PilotSkill, ChosenOr(101), 3, 5), 2); }},
    {"weapon-of-nobody", [] { return Answer<WeaponWindow>(ChosenOr(2003)); }},
    {"own-weapons", &OwnWeapons},
    {"shared-members", [] { return Answer<SharedMembersWindow>(data::rt::SharedMembers(SavedSquad(1), data::rt::Group::Count)); }},
    {"widgets", [] { return Answer<WidgetsWindow>(); }},
    {"transfer-notes", [] { return Answer<TransferNotesWindow>(); }},
    {"terms", [] { return Answer<PageWindow>("利用規約", "terms.html"); }},
    {"account-delete", [] { return Answer<AccountDeleteWindow>(); }},
    {"maintenance", [] { return Answer<MaintenanceWindow>("12月23日 3:00まで\nメンテナンス中です。"); }},
    {"download", [] { return Download(1'610'612'736); }},
    {"download-too-much", [] { return Download(int64_t(1) << 60); }},
    {"error", [] { return Error(ErrorDialogType::UpdateContents); }},
    {"other-error", [] { return Error(ErrorDialogType::MasterError); }},
    {"reconnect", &Reconnect}};

Task<> Open(PlayScript&, PlayScript::Words words)
{
    auto window = words.size() > 1 ? windows.find(words[1]) : windows.end();
    if (window == windows.end())
        throw PlayScript::Failure("there is no such window");
    opened.push_back(window->second());
    co_return;
}

Task<> Answered(PlayScript&, PlayScript::Words words)
{
    constexpr double patience = 5;
    auto const end = GetClock().unscaledTime + patience;
    for (auto const& window : std::exchange(opened, {}))
    {
        co_await Until([&] { return window.IsDone() || GetClock().unscaledTime >= end; });
        if (!window.IsDone())
            throw PlayScript::Failure("a window was not answered");
        auto answer = co_await window;
        if (words.size() < 2 || answer != words[1])
            throw PlayScript::Failure(fmt::format("the answer was \"{}\"", answer));
    }
}

}

std::vector<std::string> SampleWindows()
{
    auto const names = windows | std::views::keys;
    return {names.begin(), names.end()};
}

Task<std::string> OpenSample(std::string const& window, int number)
{
    chosenNumber = number;
    auto answer = windows.at(window)();
    chosenNumber = 0;
    return answer;
}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("open", &Open);
    PlayScript::AddCommand("answered", &Answered);
});

}
