/*
 * Plays the money side of the city through its API: shop, presents, login bonus, badges, a prize
 * draw, campaigns and orders of the app store. The fixture's tests prepare Mio and Riku with
 * Operator, send typed requests with Ask, and read the outcome from the shelf, the box, the
 * inventory or the balance. Send serves the cases where the HTTP status counts. Time comes from
 * City.Now, which GoTo moves. The calls of a test build on one another's state, so their order
 * matters.
 */
#include "app/api/ops/badge/BadgeApi.h"
#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/currency/CurrencyApi.h"
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/loginbonus/LoginBonusApi.h"
#include "app/api/ops/photocontest/PhotoContestCampaignApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/api/ops/shop/ShopApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "city/content/FindRow.h"
#include "city/handlers/StoreOrder.h"
#include "engine/platform/InProject.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

// The first day of the tests lies in a flower week.
const DateTime LanternWeek(2026, 4, 5, 20, 0, 0, 0, DateTime::Kind::Utc);

class EconomyTest : public PlayerFixture {
 protected:
  static List<ShopPackage> Shelf(Player& player, EnumShopTab tab) {
    return player.Ask(ShopApi::ShopGetPackagesPost, {1, tab, 0, 300}).ShopPackages;
  }
  // Returns a copy, because the shelf is often a temporary that is gone after the statement, and a
  // pointer into it would dangle.
  static std::optional<ShopPackage> Find(const List<ShopPackage>& shelf, std::int32_t id) {
    const ShopPackage* found = FindRow(
        shelf, [&](const ShopPackage& row) { return row.MasterShopPackageId == id; });
    return found ? std::optional(*found) : std::nullopt;
  }
  ShopPurchaseResponseCode Buy(Player& player, std::int32_t package, std::int32_t amount = 1) {
    return *player.Ask(ShopApi::ShopPurchasePost, {1, package, amount}).ResponseCode;
  }
  // The items that wait in the box, in the order of their arrival.
  static std::vector<std::int32_t> Box(Player& player) {
    std::vector<std::int32_t> items;
    for (const PresentBox& present : player.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents) {
      // The list comes with the newest present first, so putting each item at the front turns it
      // round.
      items.insert(items.begin(), present.AttachedItem->MasterItemId);
    }
    return items;
  }
  // Returns the answer's status.
  int Send(const std::string& path, std::string body) {
    return City.Town
        .Handle({.Method = "POST",
                 .Url = "http://city.test" + path,
                 .Headers = {{"Authorization", "Bearer " + Mio.Token},
                             {"X-Client-Version", "1.0.0"}},
                 .Body = std::move(body)})
        .Status;
  }
  // What the city answers when Mio has bought something in the app store.
  int Order(const std::string& id, const std::string& product) {
    return Send(StoreOrdersPath, ToJson(StoreOrder{id, product}));
  }
  // Both players sign in again after the clock has moved, so what follows runs on sign-ins of the
  // new time. A test that changes City.Now itself goes without this.
  void GoTo(DateTime time) {
    City.Now = time;
    Mio.SignIn("みお");
    Riku.SignIn("りく");
  }
};

using Purchase = ShopPurchaseResponseCode;

TEST(NewcomerTest, ComesHomeToSomethingAndHasThingsToWant) {
  TestCity city;
  // This city loads the content from the project's own folder, and its clock stands still at
  // TestCityTime, so the offers counted below don't depend on the day the test runs.
  City town({.Content = CityContent::Load(InProject("/city")), .PasswordRounds = 1, .Clock = [] {
               return TestCityTime;
             }});
  TestCity::Client ann(town);
  ann.SignUp("ann");
  const auto create = [&](std::vector<int> look) {
    CharacterCreateRequest request{.CharacterName = "Ann"};
    for (const int part : look) request.AvatarParts.Add({part});
    return ann.Ask(CharacterApi::CharacterCreatePost, request).ResponseCode;
  };
  // The dress is for sale, and of the two other tops one is a gift.
  EXPECT_EQ(create({1001, 3012}), CharacterCreateResponseCode::_2004);
  EXPECT_EQ(create({1001, 3109, 3101}), CharacterCreateResponseCode::_2004);
  EXPECT_EQ(create({1001, 2145, 2231, 2031, 2041, 2051, 2061, 2071, 3109, 3206, 3051, 3061, 4021}),
            CharacterCreateResponseCode::_0);
  EXPECT_EQ(ann.Ask(CurrencyApi::CurrencyGetPost).Amount, 1000);
  EXPECT_EQ(ann.Ask(PresentApi::PresentRefreshPost).PresentCount, 4);
  EXPECT_GE(ann.Ask(LoginBonusApi::LoginBonusReceivePost).LoginBonuses.size(), 2u);
  std::size_t wanted = 0;
  for (const auto tab : {EnumShopTab::AVATAR, EnumShopTab::MYROOM, EnumShopTab::SPECIAL}) {
    for (const ShopPackage& package :
         ann.Ask(ShopApi::ShopGetPackagesPost, {1, tab, 0, 300}).ShopPackages) {
      EXPECT_FALSE(package.Name.empty() || package.ResourceId.empty()) << package.MasterShopPackageId;
      // Counts what Ann can still buy: a package without a limit per user, or one whose limit
      // isn't used up.
      wanted += !package.UserLimit || package.RestUserLimit;
    }
  }
  EXPECT_GE(wanted, 60u);
}

TEST_F(EconomyTest, WhatCantBeUsedTwiceIsSoldOnce) {
  Operator.SetBalance(Mio, 10'000);
  EXPECT_EQ(Buy(Mio, 1), Purchase::_0);
  // The refusal costs nothing, as the balance at the end shows.
  EXPECT_EQ(Buy(Mio, 1), Purchase::_17307);
  EXPECT_EQ(Find(Shelf(Mio, EnumShopTab::AVATAR), 1)->RestUserLimit, 0);
  EXPECT_EQ(Find(Shelf(Riku, EnumShopTab::AVATAR), 1)->RestUserLimit, 1);
  // Everybody in the tests owns the scarf of this set.
  EXPECT_EQ(Buy(Mio, 3), Purchase::_0);
  const auto scarves = std::ranges::count(Mio.Inventory().Items(), 4005, &ItemDetails::MasterItemId);
  EXPECT_EQ(scarves, 1);
  // Chairs can be had by the dozen.
  EXPECT_EQ(Buy(Mio, 307, 12), Purchase::_0);
  // The hat costs 200, the set 350 and twelve chairs 100 each. That is 1750, which leaves 8250.
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyGetPost).Amount, 10'000 - 200 - 350 - 1200);
}

TEST_F(EconomyTest, ASetCostsOnlyWhatItBrings) {
  constexpr std::int32_t set = 502, wallpaper = 6204, stand = 6012;
  // Asks for the shelf anew at each call, so price and amounts follow what Mio owns at that
  // moment.
  const auto offer = [&] { return *Find(Shelf(Mio, EnumShopTab::MYROOM), set); };
  const auto amounts = [&] {
    return std::pair(offer().ShopItems[0].Amount, offer().ShopItems[1].Amount);
  };
  const auto owned = [&](std::int32_t item) {
    return std::ranges::count(Mio.Inventory().Items(), item, &ItemDetails::MasterItemId);
  };
  // Owning either part would lower the price from the start, so both are taken away before the
  // first look.
  Operator.TakeAway({wallpaper, stand});
  Operator.SetBalance(Mio, 433);
  EXPECT_EQ(offer().PriceEl, 300);
  EXPECT_EQ(amounts(), std::pair(1, 1));
  EXPECT_EQ(Buy(Mio, set), Purchase::_0);
  // Alone they cost 250 and 200.
  EXPECT_EQ(offer().PriceEl, 300 * 200 / 450);
  EXPECT_EQ(amounts(), std::pair(0, 1));
  EXPECT_EQ(Buy(Mio, set), Purchase::_0);
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyGetPost).Amount, 0);
  EXPECT_EQ(owned(wallpaper), 1);
  // The stand is sold a second time although Mio has one. Only the wallpaper drops out of the set
  // once it is owned.
  EXPECT_EQ(owned(stand), 2);
}

TEST_F(EconomyTest, EachWeekSellsSomethingElse) {
  const auto isOnSale = [&](int package) {
    return Find(Shelf(Mio, EnumShopTab::AVATAR), package).has_value();
  };
  EXPECT_TRUE(isOnSale(503) && !isOnSale(513));
  // LanternWeek is 20:00 UTC on 5 April, or 05:00 on 6 April in Japan. The closing moment already
  // belongs to the next week: at exactly that time 503 is gone and 513 is there.
  EXPECT_EQ(Find(Shelf(Mio, EnumShopTab::AVATAR), 503)->CloseDate.ToUtc(), LanternWeek);
  GoTo(LanternWeek);
  EXPECT_TRUE(!isOnSale(503) && isOnSale(513));
  Operator.SetBalance(Mio, 1000);
  // Knowing the number of a package doesn't help when its week is over, even with enough money.
  EXPECT_EQ(Buy(Mio, 503), Purchase::_17304);
  EXPECT_EQ(Buy(Mio, 513), Purchase::_0);
  // The stock is shared by all buyers, so Mio's purchase lowers what Riku sees from 30 to 29.
  EXPECT_EQ(Find(Shelf(Riku, EnumShopTab::AVATAR), 513)->RestStocks, 29);
  // Four weeks later the same package is on the shelf again.
  GoTo(LanternWeek.AddDays(28));
  EXPECT_EQ(Find(Shelf(Riku, EnumShopTab::AVATAR), 513)->RestStocks, 30) << "new stock";
}

TEST_F(EconomyTest, TheCitySpeaksTheAccountsLanguage) {
  // The present is made before either language is set, and its title still changes with each pass.
  // So the language is chosen when the list is read and not when the present arrives.
  Mio.Ask(LoginBonusApi::LoginBonusReceivePost);
  for (const bool isEnglish : {true, false}) {
    Mio.Ask(UserApi::UserSetLanguagePost,
            {isEnglish ? EnumSupportLanguage::en : EnumSupportLanguage::ja});
    const auto shelf = Shelf(Mio, EnumShopTab::AVATAR);
    EXPECT_EQ(Find(shelf, 1)->Name, isEnglish ? "Straw hat" : "麦わら帽子");
    EXPECT_EQ(Find(shelf, 3)->Name, isEnglish ? "Paper wings and red scarf" : "紙の羽と赤いマフラー");
    const auto presents = Mio.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents;
    EXPECT_EQ(presents[0].PresentTitle, isEnglish ? "Login bonus" : "ログインボーナス");
  }
}

TEST_F(EconomyTest, WhoHasTheDaysBonusAlreadyReadsWhatItIsInPlaceOf) {
  constexpr std::int32_t Firefly = 4009, Fragment = 7201;
  Operator.Give(Mio, Firefly);
  Mio.Ask(LoginBonusApi::LoginBonusReceivePost);
  // An UPDATE changes only rows that exist, so Mio receives one bonus before it. With the count at
  // 6 the next day's bonus is the seventh, the firefly that Mio has been given already.
  City.Town.Edit(
      [](Database& db) { db.Run("UPDATE login_bonuses SET count = 6 WHERE bonus_id = 1"); });
  GoTo(City.Now.AddDays(1));
  Mio.Ask(LoginBonusApi::LoginBonusReceivePost);
  const auto presents = Mio.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents;
  const auto* present = FindRow(presents, [](const PresentBox& each) {
    return each.PresentTitle == "「ついてくる蛍」のかわりに";
  });
  // FindRow gives null when no title matches, and the next line would follow that pointer.
  ASSERT_TRUE(present);
  EXPECT_EQ(present->AttachedItem->MasterItemId, Fragment);
}

TEST_F(EconomyTest, PresentsWaitForATime) {
  // Empties Riku's box, so that at the end it can be compared with exactly one candy.
  Riku.Ask(PresentApi::PresentReadAllPost);
  Mio.Ask(PresentApi::PresentSendPost, {Riku.Id, Operator.Give(Mio, 7004)});
  const auto mine = Mio.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents;
  ASSERT_FALSE(mine.empty());
  ASSERT_TRUE(mine[0].PeriodDate);
  // Goes to the very moment the period ends. The present is out of the box by then, and neither
  // reading it alone nor reading all brings it back.
  GoTo(mine[0].PeriodDate->ToUtc());
  EXPECT_TRUE(Box(Mio).empty());
  EXPECT_EQ(Mio.Ask(PresentApi::PresentReadPost, {mine[0].PresentId}).ResponseCode,
            PresentReadResponseCode::_7102);
  EXPECT_TRUE(Mio.Ask(PresentApi::PresentReadAllPost).ResultItems.empty());
  EXPECT_EQ(Box(Riku), std::vector<std::int32_t>{7004}) << "a friend's present waits longer";
}

TEST_F(EconomyTest, BadgesAreWonOnceAndWorn) {
  const int before = static_cast<int>(Box(Mio).size());
  // The seventh visit is the one that brings badge 7104, so six are written down before the bonus
  // is received.
  City.Town.Edit([&](Database& db) { db.Run("UPDATE accounts SET visits = 6"); });
  Mio.Ask(LoginBonusApi::LoginBonusReceivePost);
  std::vector<std::int32_t> box = Box(Mio);
  EXPECT_EQ(std::ranges::count(box, 7104), 1);
  // Looking into the box a second time must not award the badge again.
  EXPECT_EQ(Box(Mio), box);
  EXPECT_GT(static_cast<int>(box.size()), before);
  Mio.Ask(PresentApi::PresentReadAllPost);
  EXPECT_EQ(std::ranges::count(Box(Mio), 7104), 0);
  // Only an item in the inventory has an id to wear, so the box has to be emptied first.
  EXPECT_EQ(Mio.Ask(BadgeApi::BadgeEquipPost, {Mio.Item(7104)}).ResponseCode,
            BadgeResponseCode::SUCCESS);
  const auto seen = Riku.Ask(CharacterApi::CharacterGetProfileDetailPost, {Mio.Id});
  EXPECT_EQ(seen.CharacterPublicProfile->BadgeDetail->MasterItemId, 7104);
}

TEST_F(EconomyTest, WhoLetTheWelcomeRunOutStillGetsTheFirstBadge) {
  constexpr std::int32_t FirstStep = 7101;
  // Who has the badge, in the box or the inventory, isn't given another, so it is taken away to
  // make it due.
  Operator.TakeAway({FirstStep});
  Mio.Ask(LoginBonusApi::LoginBonusReceivePost);
  EXPECT_EQ(std::ranges::count(Box(Mio), FirstStep), 1);
  GoTo(City.Now.AddDays(31));
  // After 31 days there is exactly one, neither lost nor doubled. Once it has been taken from the
  // box it doesn't come back.
  EXPECT_EQ(std::ranges::count(Box(Mio), FirstStep), 1);
  Mio.Ask(PresentApi::PresentReadAllPost);
  EXPECT_EQ(std::ranges::count(Box(Mio), FirstStep), 0);
}

TEST_F(EconomyTest, GiftsToPerformersMakeAGiverToo) {
  constexpr std::int32_t Candy = 7004, Bouquet = 7001, GiverBadge = 7106;
  Operator.MakePerformer(Riku);
  Mio.Ask(PresentApi::PresentSendPost, {Riku.Id, Operator.Give(Mio, Candy)});
  // One candy sent as a present and one bouquet are not enough for the badge. The second bouquet
  // brings it.
  for (const int badges : {0, 1}) {
    Mio.Ask(GiftApi::GiftSendPost,
            {EnumGiftSendType::LIVER, Operator.Give(Mio, Bouquet), Riku.Id});
    EXPECT_EQ(std::ranges::count(Box(Mio), GiverBadge), badges);
  }
}

TEST_F(EconomyTest, TheDrawIsHeldOnItsDay) {
  const auto enter = [&](Player& player, const char* flag) {
    return player.Ask(SystemApi::SystemFlagSetPost, {.Flags = {{flag, "1"}}}).ResponseCode;
  };
  using Flag = SystemFlagSetResponseCode;
  // Who has the prize already leaves it to others.
  Operator.TakeAway({4001});
  Operator.Give(Riku, 4001);
  // Riku may enter but can't win, which leaves Mio as the only possible winner and makes the
  // result of the draw certain.
  EXPECT_EQ(enter(Riku, "Shop_1"), Flag::_0);
  EXPECT_EQ(enter(Mio, "Shop_1"), Flag::_0);
  // Entering twice is answered like entering once, and the count below shows that it doesn't bring
  // a second prize.
  EXPECT_EQ(enter(Mio, "Shop_1"), Flag::_0);
  EXPECT_EQ(enter(Mio, "Shop_2"), Flag::_1) << "next week's";
  EXPECT_EQ(enter(Mio, "Shop_99"), Flag::_1);
  GoTo(LanternWeek);
  // The week of the draw is over at this moment, but the prize is handed out only later, by the
  // next day.
  EXPECT_EQ(std::ranges::count(Box(Mio), 4001), 0);
  GoTo(LanternWeek.AddDays(1));
  // Whoever looks first, the winner is told.
  Riku.Ask(PresentApi::PresentRefreshPost);
  EXPECT_EQ(std::ranges::count(Box(Mio), 4001), 1);
  EXPECT_EQ(std::ranges::count(Box(Riku), 4001), 0);
  EXPECT_TRUE(Mio.Ask(SystemApi::SystemFlagGetPost, {.Flags = {"Shop_1"}}).Flags.empty())
      << "one can enter the next";
}

TEST_F(EconomyTest, ACampaignRewardsTheFirstApplication) {
  using Code = PhotoContestCampaignResponseCode;
  const auto apply = [&](int campaign, std::vector<String> inputs) {
    return Mio.Ask(PhotoContestCampaignApi::PhotoContestCampaignApplyPost, {campaign, inputs})
        .ResponseCode;
  };
  EXPECT_EQ(apply(9, {}), Code::CAMPAIGN_NOT_FOUND);
  // One answer is missing here, and on the next line one isn't accepted. Neither attempt uses up
  // the application, for a full one succeeds afterwards.
  EXPECT_EQ(apply(1, {"丘"}), Code::INVALID_INPUT);
  EXPECT_EQ(apply(1, {"丘", "nincompoop"}), Code::INVALID_INPUT);
  const std::size_t before = Box(Mio).size();
  EXPECT_EQ(apply(1, {"丘", "星が見える"}), Code::SUCCESS);
  EXPECT_EQ(Box(Mio).size(), before + 3);
  EXPECT_EQ(apply(1, {"丘", "星が見える"}), Code::ALREADY_APPLIED);
  EXPECT_EQ(apply(2, {"ありがとう"}), Code::SUCCESS);
  // Campaign 1 takes a single application, while campaign 2 takes more but rewards only the first.
  // The second one still counts, hence the 2 in the list below.
  EXPECT_EQ(apply(2, {"またね"}), Code::REWARD_ALREADY_RECEIVED);
  const auto applied =
      Mio.Ask(PhotoContestCampaignApi::PhotoContestCampaignGetAppliedPost, {10, 0}).Campaigns;
  ASSERT_EQ(applied.size(), 2u);
  EXPECT_EQ(applied[1].Count, 2);

  const std::string again = ToJson(PhotoContestCampaignApplyPostRequest{2, {"またね"}});
  int status = 200;
  // Stops at the first answer that isn't 200. Within 60 repetitions the city has to reply 429, too
  // many requests, and Send is used because that is a status and not a response code.
  for (int i = 0; i < 60 && status == 200; ++i) status = Send("/photoContestCampaign/apply", again);
  EXPECT_EQ(status, 429);
}

TEST_F(EconomyTest, AnOrderOfTheAppStoreCountsOnce) {
  using Code = CurrencyBeginPurchaseResponseCode;
  Operator.SetBalance(Mio, 0);
  // Without a birth date no purchase can begin. The one set next makes Mio 14, with a limit of
  // 5000.
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyBeginPurchasePost, {1}).ResponseCode, Code::_15402);
  Mio.Ask(UserApi::UserSetBirthDatePost, {20120101});
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyBeginPurchasePost, {3}).BeforeRestLimit, 5000);
  EXPECT_EQ(Order("0", "unknown"), 404);
  // Order 1 comes twice and is accepted twice but credited once, so three orders of 1300 make
  // 3900.
  for (const char* id : {"1", "1", "2", "3"}) EXPECT_EQ(Order(id, "city.el.1200"), 204);
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyGetPost).Amount, 3900);
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyBeginPurchasePost, {3}).ResponseCode, Code::_15403);
  EXPECT_EQ(Order("4", "city.el.1200"), 403) << "by somebody who doesn't ask first";
  // An order that is already booked is confirmed even when the limit is spent, and the balance
  // doesn't move. Refusing it would tell the store that a paid order had failed.
  EXPECT_EQ(Order("3", "city.el.1200"), 204);
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyGetPost).Amount, 3900);
  Mio.Token = "nobody's";
  EXPECT_EQ(Order("4", "city.el.1200"), 401);
}

TEST_F(EconomyTest, WhoHasNotToldTheirAgeSpendsLikeAChildEachMonthOfJapan) {
  // Midnight of 1 May in Japan, which is nine hours ahead of UTC. One minute earlier it is still
  // April there.
  const DateTime may(2026, 4, 30, 15, 0, 0, 0, DateTime::Kind::Utc);
  GoTo(may.AddMinutes(-1));
  Operator.SetBalance(Mio, 0);
  for (const char* id : {"1", "2", "3"}) EXPECT_EQ(Order(id, "city.el.1200"), 204);
  EXPECT_EQ(Order("4", "city.el.1200"), 403);
  GoTo(may);
  // Order 4 was refused in April and passes under the same id in May, so a refusal isn't kept as a
  // booked order. Four orders of 1300 make 5200.
  EXPECT_EQ(Order("4", "city.el.1200"), 204);
  EXPECT_EQ(Mio.Ask(CurrencyApi::CurrencyGetPost).Amount, 4 * 1300);
}

}  // namespace

}  // namespace Zorvan
