// What a player gets, buys and shares with others, on a server that plays by the game's tables.
#include "PlayFixture.h"

#include "api/StoreReceipt.h"
#include "api/SyncRecords.h"
#include "data/quest/BestSquad.h"
#include "data/quest/ExpeditionData.h"
#include "data/quest/SquadRules.h"
#include "data/runtime/MissionData.h"
#include "data/runtime/GachaData.h"
#include "data/runtime/ShopProducts.h"
#include "platform/Json.h"
#include "utility/Base64.h"

using namespace ziz;

struct TradeTest : PlayFixture
{
    static int64_t Dia() { return User().userStatus->diaPaid + User().userStatus->diaFree; }
};

TEST_F(TradeTest, PresentsComeOnceADayAndOnceEach)
{
    auto const bonus = Await(client->LoginBonus());
    ASSERT_TRUE(bonus);
    EXPECT_FALSE(bonus->loginBonusResults.empty());
    EXPECT_TRUE(Await(client->LoginBonus())->loginBonusResults.empty());
    EXPECT_FALSE(client->CanReceiveTodayLoginBonus());

    ASSERT_FALSE(User().userMailData.data.empty());
    auto const first = User().userMailData.data.front();
    auto const held = RuntimeData::Instance()->itemData.getItemNum(first->itemId);
    auto const read = Await(client->MailReadAll());
    ASSERT_TRUE(read);
    EXPECT_TRUE(std::ranges::all_of(read->readMailResult, &AddItemResult::IsReceived));
    EXPECT_GE(RuntimeData::Instance()->itemData.getItemNum(first->itemId), held + first->amount);
    EXPECT_FALSE(Await(client->MailRead({first->id}))->readMailResult.front().IsReceived());
    ASSERT_TRUE(Await(client->MailDelete()));
    EXPECT_TRUE(User().userMailData.data.empty());

    auto const missions = data::rt::MissionsOf(MissionType::Daily);
    auto const login = std::ranges::find_if(missions, &data::rt::Mission::isAchieved);
    ASSERT_NE(login, missions.end()) << "the player has logged in";
    ASSERT_TRUE(Await(client->MissionReceive(login->master.id)));
    EXPECT_FALSE(Await(client->MissionReceive(login->master.id)));

    Restart();
    EXPECT_TRUE(Await(client->LoginBonus())->loginBonusResults.empty());
    Pass(std::chrono::hours(24));
    ASSERT_TRUE(Await(client->LoginBonus(true)));
    EXPECT_TRUE(client->CanReceiveTodayLoginBonus()) << "home still presents it";
    auto const presented = Await(client->LoginBonus());
    EXPECT_FALSE(presented->loginBonusResults.empty());
    EXPECT_FALSE(presented->slotLoginBonusResults.empty());
    EXPECT_FALSE(User().userMissionData.Get(login->master.id)->isReceived) << "daily missions begin anew";
}

TEST_F(TradeTest, AnAnswerThatComesTheNextDayLeavesThatDayItsLoginBonus)
{
    TellServer("trouble=Lost&path=bonus/login&times=3");
    seen.wantsToRetry = [&] {
        Pass(std::chrono::hours(24));
        return true;
    };
    ASSERT_TRUE(Await(client->LoginBonus()));
    EXPECT_EQ(seen.reconnects, 1);
    EXPECT_TRUE(client->CanReceiveTodayLoginBonus());
}

TEST_F(TradeTest, ANewPlayerIsWelcomedForAWeek)
{
    constexpr int welcome = 3;
    std::vector<int> days;
    for (int day = 0; day < 9; ++day)
    {
        auto const bonus = Await(client->LoginBonus());
        ASSERT_TRUE(bonus);
        for (auto const& reward : bonus->loginBonusResults)
            if (reward->loginBonusId == welcome)
                days.push_back(reward->day);
        EXPECT_FALSE(bonus->slotLoginBonusResults.empty());
        Pass(std::chrono::hours(24));
    }
    EXPECT_EQ(days, (std::vector{1, 2, 3, 4, 5, 6, 7}));
}

TEST_F(TradeTest, ARefusedPurchaseIsGivenUpAndItsCodeShown)
{
    auto const owned = User().userStatus->recyclePoint;
    TellServer("trouble=Refused&path=shop/point/purchase");
    EXPECT_EQ(Await(client->ShopPointPurchase(1, 1)).result.code, ResultCode::Cancel);
    EXPECT_EQ(seen.errors, std::vector<std::string>{"400-0000"});
    EXPECT_EQ(User().userStatus->recyclePoint, owned);
}

TEST_F(TradeTest, FuelComesFromTheCanistersThatThePlayerNames)
{
    constexpr int canister = 200;
    for (int day = 0; day < 2; ++day)
    {
        ASSERT_TRUE(Await(client->DebugSetup({.itemId = {canister}, .itemCount = {2}})));
        Pass(std::chrono::days(1));
    }
    auto const stacks = [] { return User().userItemExpireData.getItems(canister); };
    ASSERT_EQ(stacks().size(), 2u);
    auto const later = stacks().back()->id;
    auto const regain = [&] { return bool(Await(client->Post<ChangedRecords>("user/stamina/regain", USER_STAMINA_REGAIN_REQ{{{later, 1}}}))); };
    EXPECT_TRUE(regain());
    ASSERT_TRUE(Await(client->ItemInfo()));
    EXPECT_EQ(stacks().front()->amount, 2);
    EXPECT_EQ(stacks().back()->amount, 1);
    Pass(std::chrono::days(31));
    EXPECT_FALSE(regain()) << "they have expired";
    EXPECT_TRUE(Await(client->ItemUpdate({{.id = later}}))) << "who had them in view has done nothing wrong";
}

TEST_F(TradeTest, ADepositWaitsUntilThereIsRoomForIt)
{
    constexpr int room = 10;
    Pass(std::chrono::days(1));
    ASSERT_TRUE(Await(client->UserInfo()));
    int const deposit = Runtime().userStatus.MoneyDeposit();
    ASSERT_GT(deposit, room);
    ASSERT_TRUE(Await(client->DebugSetup({.money = 999'999'999 - room - User().userStatus->money})));
    EXPECT_EQ(Await(client->UserDepositCollect())->moneyCollect, room);
    EXPECT_GE(Runtime().userStatus.MoneyDeposit(), deposit - room);
}

TEST_F(TradeTest, DevelopersFillAnAccount)
{
    auto const money = User().userStatus->money;
    ASSERT_TRUE(Await(client->DebugSetup({.characterId = {3001}, .weaponId = {1001, 1001}, .itemId = {11, 12}, .itemCount = {40}, .money = 500})));
    EXPECT_EQ(User().userStatus->money, money + 500);
    EXPECT_TRUE(User().userCharacterData.First(&UserCharacter::characterId, 3001));
    EXPECT_GE(RuntimeData::Instance()->itemData.getItemNum(11), 40);

    ASSERT_TRUE(Await(client->DebugMailSend({.itemId = {11}, .itemCount = {7}, .deadlineDate = "2030-01-02T00:00:00+09:00"})));
    auto const& mail = *User().userMailData.data.back();
    EXPECT_EQ(mail.amount, 7);
    EXPECT_EQ(mail.deadlineDate.Date(), ServerClock::Parse("2030-01-02T00:00:00+09:00"));
}

TEST_F(TradeTest, NobodyDrawsForNothingOutsideTheTutorial)
{
    EXPECT_FALSE(Await(client->TutorialGachaDraw(TutorialManager::GetTutorialGachaId(), 10)));
}

TEST_F(TradeTest, ADayBeginsWithItsFirstLook)
{
    auto const days = User().userStatus->loginTotalDays;
    Pass(std::chrono::hours(24));
    ASSERT_TRUE(Await(client->UserInfo()));
    EXPECT_EQ(User().userStatus->loginTotalDays, days + 1);
    EXPECT_EQ(User().userStatus->followerCount, int(User().userFollowerData.followUserList.data.size()));
    EXPECT_GT(User().userStatus->characterCollectionRate, 0);
    EXPECT_LT(User().userStatus->characterCollectionRate, 100);
}

TEST_F(TradeTest, DrawsCostWhatTheyShouldAndGiveWhatTheyTell)
{
    ASSERT_TRUE(Await(client->GachaInfo()));
    auto const gacha = RuntimeData::Instance()->gachaData.getGacha(1);
    ASSERT_TRUE(gacha);
    EXPECT_NEAR(gacha->GetRarityRates(Rarity::SSR), 3, 0.01);

    auto const before = Dia();
    int draws = 0;
    for (; Dia() >= 10 * gacha->master.price; ++draws)
    {
        auto const draw = Await(client->GachaDraw(1, 10));
        ASSERT_TRUE(draw);
        EXPECT_EQ(draw->gachaDrawResult.gachaResults.size(), 10u);
    }
    EXPECT_EQ(Dia(), before - draws * 10 * gacha->master.price);

    auto const pilots = User().userCharacterData.data.size();
    EXPECT_FALSE(Await(client->GachaDraw(1, 10))) << "who can't pay is refused";
    Restart();
    EXPECT_EQ(User().userCharacterData.data.size(), pilots);
    EXPECT_EQ(Dia(), before - draws * 10 * gacha->master.price);
}

TEST_F(TradeTest, ShopsKeepTheirPricesAndLimits)
{
    auto const product = data::rt::ShopProducts::ForMoney().front();
    auto const money = User().userStatus->money;
    ASSERT_TRUE(Await(client->ShopMoneyPurchase(product.master.id, 2)));
    EXPECT_EQ(User().userStatus->money, money - 2 * product.master.priceMoney);
    EXPECT_EQ(data::rt::ShopProducts::ForMoney().front().times, 2);
    EXPECT_FALSE(Await(client->ShopMoneyPurchase(product.master.id, product.master.limit))) << "the player's share is smaller";
    EXPECT_FALSE(Await(client->ShopMoneyPurchase(product.master.id, -1)));
    EXPECT_EQ(User().userStatus->money, money - 2 * product.master.priceMoney);

    auto const dia = Dia();
    ASSERT_TRUE(Await(client->ShopMoneyRefresh()));
    EXPECT_EQ(Dia(), dia - Master::ShopMoneyRefreshPriceMaster::GetPrice(1));
    EXPECT_EQ(data::rt::ShopProducts::ForMoney().front().times, 0);

    auto const pack = data::rt::ShopProducts::Packs(false).front();
    ASSERT_EQ(pack.master.billingType, BillingType::Dia);
    ASSERT_TRUE(Await(client->ShopPackPurchase(pack.master.id)));
    EXPECT_FALSE(Await(client->ShopPackPurchase(pack.master.id))) << "one a month";

    ASSERT_TRUE(Await(client->DebugSetup({.money = 999'999'999})));
    EXPECT_EQ(User().userStatus->money, 999'999'999);
    auto const left = Dia();
    EXPECT_FALSE(Await(client->UserExchangeMoney(1))) << "nobody can have more money";
    EXPECT_EQ(Dia(), left);
}

TEST_F(TradeTest, OthersFollowAndLendTheirUnits)
{
    EXPECT_FALSE(User().userFollowerData.followUserList.data.empty());
    ASSERT_FALSE(User().userFollowQuestData.followUserList.data.empty());
    auto const lender = User().userFollowQuestData.followUserList.data.front();
    EXPECT_TRUE(RuntimeData::Instance()->GetCharacter(lender->userCharacterId));
    EXPECT_TRUE(RuntimeData::Instance()->GetZur(lender->userZurId));

    ASSERT_TRUE(Await(client->Follow(lender->userId)));
    EXPECT_FALSE(Await(client->Follow(lender->userId)));
    auto const followed = User().userFollowData.followUserList.Get(lender->userId);
    ASSERT_TRUE(followed);
    auto const others = Await(client->Post<FRIEND_RANDOM_RES>("friend/random"));
    ASSERT_TRUE(others);
    EXPECT_FALSE(others->friend_.empty());
    EXPECT_EQ(std::ranges::count(others->friend_, lender->userId, &UserFollow::userId), 0) << "he needs no recommendation any more";
    ASSERT_TRUE(Await(client->FollowLock(followed, true)));
    EXPECT_FALSE(Await(client->Unfollow(followed))) << "the player has protected him";
    ASSERT_TRUE(Await(client->FollowLock(followed, false)));
    ASSERT_TRUE(Await(client->Unfollow(followed)));
    EXPECT_FALSE(User().userFollowData.followUserList.Get(lender->userId));
    EXPECT_EQ(Await(client->FindPlayer(lender->name))->friend_.front()->userId, lender->userId);

    auto const ranking = Await(client->TimeAttackRanking(501));
    ASSERT_TRUE(ranking);
    ASSERT_FALSE(ranking->rankingList.empty());
    EXPECT_LE(ranking->rankingList.front().clearTime, ranking->rankingList.back().clearTime);
}

TEST_F(TradeTest, ExpeditionsTakeTheirTimeAndBringTheirRewardsOnce)
{
    auto const team = [] {
        std::vector<int64_t> ids;
        for (auto const& pilot : User().userCharacterData.data | std::views::take(4))
            ids.push_back(pilot->id);
        return ids;
    };
    EXPECT_FALSE(Await(client->ExpeditionEntry(1, team()))) << "it opens with a stage";
    JoinAs("MidWay");
    auto const pilot = User().userCharacterData.data.front();
    auto const stamina = RuntimeData::Instance()->userStatus.Stamina();
    ASSERT_TRUE(Await(client->ExpeditionEntry(1, team())));
    auto const expedition = RuntimeData::Instance()->expeditionData.getExpedition(1);
    EXPECT_EQ(RuntimeData::Instance()->userStatus.Stamina(), stamina - expedition->master.stamina);
    EXPECT_FALSE(Await(client->ExpeditionFinish(expedition->record->id))) << "he is still on his way";
    auto const formed = data::rt::BestSquad({});
    EXPECT_TRUE(formed[0].character && !HasTraveller(formed)) << "who is away can't fight";

    Restart();
    Pass(std::chrono::minutes(Master::ExpeditionMaster::GetById(1)->time));
    auto const id = User().userExpeditionData.Get(1)->id;
    auto const result = Await(client->ExpeditionFinish(id));
    ASSERT_TRUE(result);
    EXPECT_FALSE(result->result.rewards.empty());
    EXPECT_GT(User().GetCharacter(pilot->id)->exp, pilot->exp);
    EXPECT_FALSE(Await(client->ExpeditionFinish(id)));
}

TEST_F(TradeTest, APurchaseIsNeverLostAndNeverGivenTwice)
{
    auto const& product = *Master::BillingItemMaster::GetById(1);
    int bought = 0;
    auto expect = [&](std::string_view when) { EXPECT_EQ(User().userStatus->diaPaid, ++bought * product.diaPaidAmount) << when; };

    using enum PhoneStore::Behaviour;
    PhoneStore::Instance().behaviour = Cancels;
    EXPECT_EQ(Await(client->ShopDiaPurchase(1)).result.code, ResultCode::Cancel);
    PhoneStore::Instance().behaviour = Declines;
    EXPECT_FALSE(Await(client->ShopDiaPurchase(1)));
    EXPECT_FALSE(Await(client->restorePurchase())) << "nothing was paid";
    PhoneStore::Instance().behaviour = Sells;
    ASSERT_TRUE(Await(client->ShopDiaPurchase(1)));
    expect("bought");

    PhoneStore::Instance().behaviour = Hangs;
    PhoneStore::Instance().patience = 0.05;
    EXPECT_FALSE(Await(client->ShopDiaPurchase(1)));
    PhoneStore::Instance().behaviour = Sells;
    EXPECT_FALSE(Await(client->ShopDiaPurchase(1))) << "the store holds one that was paid";
    EXPECT_TRUE(Await(client->restorePurchase()));
    expect("the store answered too late");

    TellServer("trouble=Lost&path=shop/billing/purchase");
    ASSERT_TRUE(Await(client->ShopDiaPurchase(1)));
    expect("the answer was lost");

    {
        auto const leaving = client->onFulfilled.Subscribe([](auto const&) { PhoneStore::Instance().behaviour = Hangs; });
        ASSERT_TRUE(Await(client->ShopDiaPurchase(1)));
    }
    expect("the store didn't confirm it");
    PhoneStore::Instance().behaviour = Sells;
    ASSERT_TRUE(Await(client->restorePurchase()));
    EXPECT_EQ(User().userStatus->diaPaid, bought * product.diaPaidAmount) << "it is only confirmed";

    TellServer("trouble=BadGateway&path=shop/billing/purchase");
    EXPECT_FALSE(Await(client->ShopDiaPurchase(1)));
    auto const receipt = PhoneStore::Instance().PendingPurchases().front().receipt;
    SHOP_BILLING_PURCHASE_REQ const request{1, receipt};
    ASSERT_TRUE(Await(client->Post<SHOP_PURCHASE_RES>("shop/billing/purchase", request)));
    Restart();
    EXPECT_TRUE(Await(client->restorePurchase()));
    expect("the program ended before it could confirm");
    EXPECT_FALSE(Await(client->restorePurchase()));

    UseDevice("other device");
    Join("Eve");
    Login();
    EXPECT_EQ(Await(client->Post<SHOP_PURCHASE_RES>("shop/billing/purchase", request))->receiptResult, SHOP_PURCHASE_RES::ReceiptRejected);
}

TEST_F(TradeTest, PacksAndPassesThatBrokeOffComeLater)
{
    auto& store = PhoneStore::Instance();
    auto const* pack = Master::ShopPackProductMaster::First(&Master::ShopPackProductRecord::billingType, BillingType::Store);
    ASSERT_TRUE(pack);
    store.behaviour = PhoneStore::Behaviour::Hangs;
    store.patience = 0.05;
    EXPECT_FALSE(Await(client->ShopPackPurchase(pack->id)));
    EXPECT_FALSE(Await(client->ShopSubscriptionPurchase(Master::ShopSubscriptionProductMaster::GetAllRecords().front()->id)));
    store.behaviour = PhoneStore::Behaviour::Sells;
    EXPECT_TRUE(Await(client->restorePurchase()));
    EXPECT_TRUE(store.PendingPurchases().empty());
    EXPECT_EQ(User().userShopPackData.Get(pack->id)->times, 1);
    EXPECT_TRUE(data::rt::ShopProducts::Subscriptions().front().underContract);
}

TEST_F(TradeTest, APassThatIsPaidForAgainWhileItRunsLastsThirtyDaysLonger)
{
    using std::chrono::days;
    auto const isRunning = [&] {
        EXPECT_TRUE(Await(client->ShopSubscriptionInfo()));
        return data::rt::ShopProducts::Subscriptions().front().underContract;
    };
    int const pass = Master::ShopSubscriptionProductMaster::GetAllRecords().front()->id;
    ASSERT_TRUE(Await(client->ShopSubscriptionPurchase(pass)));
    Pass(days(10));
    ASSERT_TRUE(Await(client->ShopSubscriptionPurchase(pass)));
    Pass(days(49));
    EXPECT_TRUE(isRunning()) << "on its 60th day";
    Pass(days(1));
    EXPECT_FALSE(isRunning());
}

TEST_F(TradeTest, AForgedReceiptBringsNothingAndBlocksNothing)
{
    auto& store = PhoneStore::Instance();
    store.behaviour = PhoneStore::Behaviour::Hangs;
    store.patience = 0.05;
    EXPECT_FALSE(Await(client->ShopDiaPurchase(1)));
    store.behaviour = PhoneStore::Behaviour::Sells;

    auto const dia = Dia();
    auto forged = FromJson<AndroidReceipt>(AsText(Base64::Decode(store.PendingPurchases().front().receipt)));
    forged.purchase.orderId += "1";
    SHOP_BILLING_PURCHASE_REQ const request{1, Base64::Encode(ToJson(forged))};
    EXPECT_EQ(Await(client->Post<SHOP_PURCHASE_RES>("shop/billing/purchase", request))->receiptResult, SHOP_PURCHASE_RES::ReceiptRejected);
    EXPECT_EQ(Dia(), dia);

    server->Stop();
    ReplaceFile(folder / "server/store.key", "rubbish");  // the store doesn't know its own purchases any more
    server->Start();
    EXPECT_FALSE(Await(client->restorePurchase()));
    ASSERT_TRUE(Await(client->ShopDiaPurchase(1))) << "the rejected one stands in nobody's way";
    EXPECT_GT(Dia(), dia);
}

TEST_F(TradeTest, WeaponsKeepTheirLevelAndTraitsInTheMail)
{
    auto const& status = *User().userStatus;
    auto const room = size_t(status.inventoryWeaponMax) - User().userWeaponData.data.size();
    ASSERT_TRUE(Await(client->DebugSetup({.weaponId = std::vector<int>(room, 1001)})));
    for (int draw = 0; draw < 8; ++draw)
        ASSERT_TRUE(Await(client->DebugSetup({.weaponId = {1001}})));
    auto const mails = User().userMailData.Where(&UserMail::itemType, ItemContainerType::Weapon);
    EXPECT_FALSE(Await(client->MailRead({mails.front()->id}))->readMailResult.front().IsReceived()) << "there is no room yet";

    std::vector<int64_t> recycled;
    for (auto const& weapon : User().userWeaponData.data)
        if (!User().userZurData.First(&UserZur::userWeaponId, weapon->id) && recycled.size() < mails.size())
            recycled.push_back(weapon->id);
    ASSERT_TRUE(Await(client->RecycleWeapon(recycled)));
    auto const before = User().userWeaponData.data.size();
    for (auto const& mail : mails)
        ASSERT_TRUE(Await(client->MailRead({mail->id}))->readMailResult.front().IsReceived());
    auto const arrived = User().userWeaponData.data | std::views::drop(before);
    EXPECT_EQ(size_t(std::ranges::distance(arrived)), mails.size());
    EXPECT_TRUE(std::ranges::any_of(arrived, [](auto const& weapon) { return weapon->level > 1; }));
    EXPECT_TRUE(std::ranges::any_of(arrived, [](auto const& weapon) { return weapon->randomPropertyId_1 != 0; }));
}

TEST_F(TradeTest, AnAccountComesBackWithItsSignIn)
{
    auto const signIn = [&](std::string const& service, Reply<SNS_LINK_RES> const& question) {
        auto const page = fmt::format("/signin/{}?nonce={}&user=aki@example.com", service, question->nonce);
        auto const reply = httplib::Client(server->Url()).Get(page);
        httplib::Params answer;
        httplib::detail::parse_query_text(reply->get_header_value("Location").substr(std::string_view("brivane1://signin?").size()), answer);
        return SNS_SIGN_IN{.code = answer.find("code")->second, .idToken = answer.find("id_token")->second};
    };

    auto const id = PlayerId();
    auto question = Await(client->SnsLink(SnsKind::Apple));
    EXPECT_FALSE(Await(client->SnsLinkBack(SnsKind::Apple, signIn("Google", question)))) << "that is another service";
    ASSERT_TRUE(Await(client->SnsLinkBack(SnsKind::Apple, signIn("Apple", question))));
    EXPECT_TRUE(User().userStatus->linkedApple);
    EXPECT_FALSE(Await(client->SnsLinkBack(SnsKind::Apple, signIn("Apple", question)))) << "each question is answered once";

    UseDevice("other device");
    Join("Eve");
    question = Await(client->SnsLink(SnsKind::Apple));
    EXPECT_EQ(Await(client->SnsLinkBack(SnsKind::Apple, signIn("Apple", question))).code, ResultCode::SnsAlreadylinked);
    auto const answer = signIn("Apple", Await(client->SnsAuth(SnsKind::Apple)));
    ASSERT_TRUE(Await(client->SnsTransferPreview(SnsKind::Apple, answer)));
    EXPECT_EQ(client->account.transferred.playerName, "Aki");
    ASSERT_TRUE(Await(client->SnsTransfer(SnsKind::Apple, answer)));
    EXPECT_EQ(PlayerId(), id);
    EXPECT_FALSE(Await(client->SnsTransfer(SnsKind::Apple, answer))) << "a sign-in counts once";

    UseDevice("third device");
    Join("Ben");
    auto const ben = PlayerId();
    ASSERT_TRUE(Await(client->SnsTransferWithLink(SnsKind::Apple, signIn("Apple", Await(client->SnsLink(SnsKind::Apple))))));
    EXPECT_EQ(PlayerId(), id) << "that account had its player already";
    ASSERT_TRUE(client->RestoreGuestAccount());
    EXPECT_EQ(PlayerId(), ben) << "nobody has asked him whether he may go";
}
