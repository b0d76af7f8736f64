#include "app/backkey/BackKeyManager.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/ErrorDialogManager.h"
#include "data/system/SystemModel.h"
#include "GivenUp.h"

using namespace ziz;

namespace {

struct WindowTest : GameFixture
{
    WindowTest()
    {
        DialogManager::CreateInstance();
        sounds = SoundUtility::onPlaySE.Subscribe([this](SEType type) { heard.push_back(type); });
    }

    std::vector<SEType> heard;
    Subscription sounds;
};

struct Owner : Component
{
};

struct ChoiceWindow : MessageWindow
{
    void Prepare(std::vector<WindowResult> codes)
    {
        ButtonTexts texts;
        for (auto code : codes)
            texts.push_back({code, "?"});
        Fill("", "", texts);
    }
};

struct NoteWindow : GeneralWindow
{
    void Prepare(std::string text) { message->SetText(std::move(text)); }

    Ref<Text> message;
    FIELDS(NoteWindow, message)
};

struct SlowWindow : MessageWindow
{
    Task<> Prepare(bool fails)
    {
        co_await RealSeconds(0.1);
        if (fails)
            throw std::runtime_error("expected by the test");
    }
};

struct LoadingWindow : MessageWindow
{
    void Prepare(Completion<> wanted, bool* isTold) { told = wanted, hasGoneOn = isTold; }
    Task<> Load() override
    {
        co_await told;
        *hasGoneOn = true;
    }

    Completion<> told;
    bool* hasGoneOn = nullptr;
};

}

TEST_F(WindowTest, ContentFilesMayNameWhatNoCodeMakes)
{
    EXPECT_NE(FindComponentType("BackKeyButton"), nullptr);
}

TEST_F(WindowTest, TheBackKeyPressesTheButtonThatLeaves)
{
    using enum WindowResult;
    struct { std::vector<WindowResult> buttons; WindowResult answer; SEType sound; } const cases[] = {
        {{Ok, Cancel}, Cancel, SEType::Reject},
        {{Ok, Ok}, Ok, SEType::Confirm},
        {{Retry}, Retry, SEType::Touch},
        {{Ok, Retry}, Closed, SEType::Open}};     // it does nothing

    for (auto const& [buttons, answer, sound] : cases)
    {
        auto opened = DialogManager::Open<ChoiceWindow>(buttons);
        auto* window = DialogManager::Instance().GetFrontWindow();
        {
            WindowWork work(*window);
            EXPECT_FALSE(window->PushTargetButtonByBackKey());
        }
        EXPECT_EQ(window->PushTargetButtonByBackKey(), answer != Closed);
        EXPECT_EQ(heard.back(), sound);
        DialogManager::Instance().ForceCloseAllWindows();
        EXPECT_FALSE(DialogManager::Instance().DialogExists());
        Run();
        if (answer == Closed)
            EXPECT_TRUE(IsGivenUp(opened));
        else
            EXPECT_EQ(Await(opened), answer);
    }
}

TEST_F(WindowTest, AWindowWithoutALayoutHasTheUsualFrame)
{
    auto opened = DialogManager::Open<NoteWindow>("出撃中です。");
    auto& window = *DialogManager::Instance().GetFrontWindow();
    auto const* message = window.Object().Find("window/message");
    ASSERT_TRUE(message && message->Get<Text>());
    EXPECT_EQ(message->Get<Text>()->GetText(), "出撃中です。");
    window.Close();
    Run(30);
    EXPECT_TRUE(opened.IsDone()) << "it has gone with its motion";
}

TEST_F(WindowTest, AWindowIsSeenWhenItIsReadyOrAnswersCancel)
{
    auto& blocks = Modules::BlockInputManager::Instance();
    auto good = DialogManager::Open<SlowWindow>(false);
    EXPECT_TRUE(blocks.IsBlocking());
    EXPECT_FALSE(DialogManager::Instance().GetFrontWindow()->Object().IsActive());
    Run(10);
    EXPECT_FALSE(blocks.IsBlocking());
    EXPECT_TRUE(DialogManager::Instance().GetFrontWindow()->Object().IsActive());
    EXPECT_EQ(heard, std::vector{SEType::Open});
    DialogManager::Instance().ForceCloseAllWindows();

    auto bad = DialogManager::Open<SlowWindow>(true);
    Run(10);
    EXPECT_EQ(Await(bad), WindowResult::Cancel);
    EXPECT_FALSE(blocks.IsBlocking());
    EXPECT_FALSE(DialogManager::Instance().DialogExists());
}

TEST_F(WindowTest, WhatAWindowStillLoadsEndsWithIt)
{
    Completion<> told;
    bool hasGoneOn = false;
    auto const opened = DialogManager::Open<LoadingWindow>(told, &hasGoneOn);
    Run(10);
    DialogManager::Instance().ForceCloseAllWindows();
    Run(30);
    told.Set();
    Run();
    EXPECT_FALSE(hasGoneOn);
}

TEST_F(WindowTest, ErrorsAtOnceShareAWindowThatStaysInFront)
{
    int returns = 0;
    auto subscription = SystemModel::Instance().onForceTransition.Subscribe([&](auto) { ++returns; });
    auto first = ErrorDialogManager::Open(ErrorDialogType::AssetError);
    auto second = ErrorDialogManager::Open(ErrorDialogType::MasterError);
    auto ordinary = DialogManager::Open<ConfirmWindow>("?");
    Run();
    DialogManager::Instance().ForceCloseAllWindows();
    Run();
    EXPECT_TRUE(IsGivenUp(ordinary));

    ASSERT_TRUE(DialogManager::Instance().GetFrontWindow());
    DialogManager::Instance().GetFrontWindow()->Press(WindowResult::ReturnTitle);
    Run();
    EXPECT_EQ(returns, 1);
    EXPECT_EQ(Await(first), WindowResult::ReturnTitle);
    EXPECT_EQ(Await(second), WindowResult::ReturnTitle);
    EXPECT_FALSE(DialogManager::Instance().DialogExists());
}

TEST_F(WindowTest, TheBackKeyGoesToTheFirstThatWantsIt)
{
    auto& keys = BackKeyManager::Instance();
    auto& root = SceneTree::Persistent().Add("screen");
    std::string story;
    auto add = [&](char name, BackKeyOrder order, bool accepts) -> Component& {
        auto& owner = root.AddChild(std::string(1, name)).Add<Owner>();
        keys.SetHandler(owner, order, [&story, name, accepts] { return story += name, accepts; });
        return owner;
    };
    add('a', BackKeyOrder::LastResort, true);
    add('b', BackKeyOrder::BackButton, true);
    auto& shown = add('c', BackKeyOrder::BackButton, true);
    add('d', BackKeyOrder::Screen, false);

    keys.Press();
    EXPECT_EQ(std::exchange(story, ""), "dc");
    shown.SetActive(false);
    keys.Press();
    EXPECT_EQ(std::exchange(story, ""), "db");
    {
        BackKeyBlock block;
        keys.Press();
    }
    auto question = DialogManager::Open<ConfirmWindow>("?");
    keys.Press();
    Run();
    EXPECT_EQ(Await(question), WindowResult::Cancel);
    EXPECT_EQ(story, "");

    root.DestroyNow();
    GetClock().timeScale = 2;
    keys.Press();
    EXPECT_EQ(GetClock().timeScale, 0);
    for (int i = 0; i < 3; ++i)
        keys.Press();  // as who can't make up his mind
    Run();
    EXPECT_EQ(std::exchange(GetClock().timeScale, 1), 2);
}

TEST_F(WindowTest, ADownloadTellsItsSize)
{
    struct { int64_t size; std::string_view text; } const cases[] = {
        {1023, "1023B"}, {1536, "1KB"}, {5'242'880, "5MB"}, {1'073'741'824, "1.0GB"}, {1'610'612'736, "1.5GB"}};
    for (auto const& [size, text] : cases)
        EXPECT_EQ(DataUpdateMsgWindow::CalcSize(size), text);
}
