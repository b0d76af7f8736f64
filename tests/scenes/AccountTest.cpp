#include "scenes/account/AccountMessages.h"
#include "scenes/account/SignIn.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(Account, OnlyTheAwaitedAnswerOfTwitterCounts)
{
    enum Outcome { Ignored, Refused, SignedIn };
    constexpr auto page = "https://example.com/authorize?oauth_token=T";
    constexpr auto pageWithoutToken = "https://example.com/authorize";
    struct { std::string_view link, page; Outcome outcome; } const cases[] = {
        {"brivane1://twitter/link?oauth_token=T&oauth_verifier=V", page, SignedIn},
        {"brivane1://twitter/auth?oauth_verifier=V&more&x=y=z&oauth_token=T", page, SignedIn},
        {"brivane1://twitter/auth?oauth_token=other&oauth_verifier=V", page, Ignored},
        {"brivane1://twitter/auth?oauth_token=other&oauth_verifier=V", pageWithoutToken, SignedIn},
        {"brivane1://twitter/auth?oauth_token=T&oauth_token=T&oauth_verifier=V", page, Ignored},
        {"brivane1://twitter/auth?denied=T", page, Refused},
        {"brivane1://twitter/auth?oauth_token=T&oauth_verifier=V&denied=T", page, Refused},
        {"brivane1://twitter/auth?oauth_token=T&oauth_verifier=", page, Refused},
        {"brivane1://twitter/auth", page, Ignored},
        {"brivane1://twitter/auth", pageWithoutToken, Refused},
        {"brivane1://shop/auth?oauth_token=T&oauth_verifier=V", pageWithoutToken, Ignored}};

    for (auto const& [link, shown, outcome] : cases)
    {
        auto const answer = TwitterSignIn::ReadAnswer(link, shown);
        EXPECT_EQ(!answer ? Ignored : answer->oauthVerifier == "V" ? SignedIn : Refused, outcome) << link;
    }
}

TEST(Account, EveryOutcomeHasItsWords)
{
    using enum ResultCode;
    EXPECT_EQ(LinkResultWindow::TextOf(SnsKind::Twitter, Success), "Twitterアカウントとの連携に成功しました。");
    EXPECT_EQ(LinkResultWindow::TextOf(SnsKind::Twitter, Maintenance), "Twitter アカウントのログインに失敗しました。");
    EXPECT_EQ(LinkResultWindow::TextOf(SnsKind::Google, TakeoverCodeError), LinkResultWindow::TextOf(SnsKind::Google, Fatal));
    EXPECT_EQ(LoginResultWindow::TextOf(LoginResultWindow::Type::Takeover, UserRecordNotFound), "引き継ぎに失敗しました。");
    EXPECT_EQ(LoginResultWindow::TextOf(LoginResultWindow::Type::Google, UserRecordNotFound), "Googleアカウントのログインに失敗しました。");
    EXPECT_EQ(LoginResultWindow::TextOf(LoginResultWindow::Type::Takeover, TakeoverExpired),
              LoginResultWindow::TextOf(LoginResultWindow::Type::Takeover, TakeoverCodeError));
}
