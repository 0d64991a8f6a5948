/*
 * Fills the city with what others can leave for somebody, such as presents, friend requests, gifts
 * and tokens, and checks that those who have sent or taken little still get through at the limit.
 * Where a crowd is needed, its rows are mostly written straight into the database; the request
 * under test then goes through the API, and its answer and the rows that are left show who had to
 * give way. The address in accounts ties newcomers together, and City.Now is moved by hand where a
 * limit depends on time.
 */
#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/content/ContentApi.h"
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/api/ops/loginbonus/LoginBonusApi.h"
#include "app/api/ops/npc/NpcApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/api/ops/shop/ShopApi.h"
#include "city/server/HttpServer.h"
#include "engine/graphics/Texture.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {

namespace {

// Candy, Bouquet and FlowerStand are master item ids, while WingsAndScarf is the id of a package
// in the shop.
constexpr std::int32_t Candy = 7004, Bouquet = 7003, FlowerStand = 7013, WingsAndScarf = 3;

// What others can make the city keep for somebody, and how those get through who have little.
class WhatOthersLeaveTest : public PlayerFixture {
 protected:
  // As if all of them had come from there today.
  void ComeFrom(const std::string& address, std::initializer_list<const Player*> newcomers) {
    City.Town.Edit([&](Database& db) {
      for (const Player* each : newcomers)
        db.Run("UPDATE accounts SET address = ? WHERE user_id = ?", address, each->UserId);
    });
  }
  // Somebody new, from the same address as all whom this lets in.
  static std::string MoveIn(Database& db, const std::string& id) {
    // One id serves as user, character and avatar. The character's row needs the number of this
    // account, so LastId has to be read before anything else is inserted.
    db.Run("INSERT INTO accounts (user_id, character_id, last_seen, address) VALUES (?1, ?1, 0, 'one')", id);
    db.Run(
        "INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) "
        "VALUES (?1, ?2, ?1, ?1, 0)",
        id, db.LastId());
    return id;
  }
  std::int64_t Count(std::string_view query, const std::string& of) {
    std::int64_t count = 0;
    City.Town.Edit([&](Database& db) { count = db.Number(query, of); });
    return count;
  }
  std::int64_t Owned(const Player& player) {
    return Count("SELECT count(*) FROM items WHERE master_item_id = 7004 AND character_id = ?", player.Id);
  }
  PresentSendResponseCode Send(Player& from, const Player& to) {
    // Each call gives the sender a fresh candy first, so a refused present shows as a candy still
    // owned.
    return from.Ask(PresentApi::PresentSendPost, {to.Id, Operator.Give(from, Candy)}).ResponseCode;
  }

  Player Sora{City, "そら"};
};

using Present = PresentSendResponseCode;

TEST_F(WhatOthersLeaveTest, AFullBoxTakesAFriendsPresentAndGivesOneBackToWhoSentMost) {
  const auto fill = [&](const Player& from, int count) {
    City.Town.Edit([&](Database& db) {
      for (int i = 0; i < count; ++i) {
        db.Run(
            "INSERT INTO presents (character_id, from_id, item_id, master_item_id, title, text, "
            "created_at, expires_at) VALUES (?, ?, ?, ?, '', '', 0, ?)",
            Mio.Id, from.Id, from.Id + std::to_string(i), 6000 + i, City.Now.AddDays(1));
      }
    });
  };
  // 500 presents fill the box. Riku has 400 of them and is refused; Sora has 100 and gets in, for
  // which one of Riku's goes back: 399 and 101 are 500 again. The kinds are numbered 6000 + i, so
  // item 6000 in Riku's hands is the first of hers.
  fill(Riku, 400);
  fill(Sora, 100);
  EXPECT_EQ(Send(Riku, Mio), Present::_7403);
  EXPECT_EQ(Owned(Riku), 1) << "whoever is refused keeps theirs";
  EXPECT_EQ(Send(Sora, Mio), Present::_0);
  const auto waiting = [&](const Player& from) {
    return Count("SELECT count(*) FROM presents WHERE from_id = ?", from.Id);
  };
  EXPECT_EQ(waiting(Riku), 399);
  EXPECT_EQ(waiting(Sora), 101);
  EXPECT_FALSE(Riku.Item(6000).empty()) << "the oldest came back";

  // Who have come together count together, unless it is about one of them.
  ComeFrom("10.0.0.1", {&Riku, &Sora});
  Player friendOfMio(City, "はな");
  // Riku and Sora now count as one sender with 399 + 101 presents, and the one that gives way is
  // Riku's, who has more of them. When Sora sends, she is measured against Riku by herself, 101 to
  // 398, and gets in too.
  EXPECT_EQ(Send(friendOfMio, Mio), Present::_0);
  EXPECT_EQ(waiting(Riku), 398);
  EXPECT_EQ(Send(Sora, Mio), Present::_0);
  EXPECT_EQ(waiting(Riku), 397);
}

TEST_F(WhatOthersLeaveTest, NobodyGetsMoreOfAKindThanTheyCanUse) {
  City.Town.Edit([&](Database& db) {
    for (int i = 0; i < 999; ++i) {
      db.Run("INSERT INTO items (item_id, character_id, master_item_id, created_at) VALUES (?, ?, ?, 0)",
             std::to_string(i), Mio.Id, Candy);
    }
  });
  // 999 candies in hand and this present make 1000, though Mio has not taken it out of the box;
  // the next would be one too many. Her balance below is ample, so the candy package is not
  // refused for want of money.
  EXPECT_EQ(Send(Riku, Mio), Present::_0);
  EXPECT_EQ(Send(Riku, Mio), Present::_7403);
  Operator.SetBalance(Mio, 10'000);
  const auto buy = [&](std::int32_t package) {
    return Mio.Ask(ShopApi::ShopPurchasePost, {1, package, 1}).ResponseCode;
  };
  EXPECT_EQ(buy(411), ShopPurchaseResponseCode::_17307) << "candies";
  EXPECT_EQ(buy(1), ShopPurchaseResponseCode::_0) << "anything else";
}

TEST_F(WhatOthersLeaveTest, LimitedGoodsAreLeftToOthersAndComeBackWithTheirBuyer) {
  const auto buy = [&](Player& player) {
    Operator.SetBalance(player, 1000);
    return player.Ask(ShopApi::ShopPurchasePost, {1, WingsAndScarf, 1}).ResponseCode;
  };
  const auto rest = [&](Player& player) {
    return player.Ask(ShopApi::ShopGetPackagesByIdsPost, {{WingsAndScarf}}).ShopPackages[0].RestStocks;
  };
  ComeFrom("10.0.0.1", {&Riku, &Sora});
  City.Town.Edit([&](Database& db) {
    db.Run(
        "INSERT INTO purchases (account_id, package_id, amount, bought_at) "
        "SELECT id, ?, 25, ? FROM accounts WHERE user_id = ?",
        WingsAndScarf, City.Now, Riku.UserId);
  });
  // The stock is 50. Riku's 25 leave 25, which Mio sees, while Sora from Riku's address sees none.
  // When Riku deletes her account her purchases return and just Mio's one is missing, so 49 are
  // left.
  EXPECT_EQ(rest(Sora), 0);
  EXPECT_EQ(buy(Sora), ShopPurchaseResponseCode::_17306);
  EXPECT_EQ(rest(Mio), 25);
  EXPECT_EQ(buy(Mio), ShopPurchaseResponseCode::_0);
  Riku.Ask(UserApi::UserDeletePost);
  EXPECT_EQ(rest(Sora), 49);
  EXPECT_EQ(buy(Sora), ShopPurchaseResponseCode::_0);
}

TEST_F(WhatOthersLeaveTest, NewcomersOfOneAddressHaveOneLotInADraw) {
  constexpr std::int32_t Lottery = 1, Prize = 4001;
  Operator.TakeAway({Prize});
  const auto enter = [&](Database& db, const std::string& who) {
    db.Run(
        "INSERT INTO lottery_entries (account_id, lottery_id, drawn_at) "
        "SELECT id, ?, ? FROM accounts WHERE user_id = ?",
        Lottery, City.Now, who);
  };
  City.Town.Edit([&](Database& db) {
    // MoveIn gives them all the same address, so these 200 entries share one lot beside those of
    // Mio and Riku. No request asks for the draw itself; it has taken place after the heartbeat of
    // Sora, who has not entered.
    for (int i = 0; i < 200; ++i) enter(db, MoveIn(db, "crowd" + std::to_string(i)));
    for (const Player* each : {&Mio, &Riku}) enter(db, each->UserId);
  });
  Sora.Ask(UserApi::UserHeartbeatPost);
  const auto won = [&](const char* who) {
    return Count("SELECT count(*) FROM presents WHERE master_item_id = 4001 AND character_id LIKE ?", who);
  };
  EXPECT_EQ(won(Mio.Id.c_str()), 1);
  EXPECT_EQ(won(Riku.Id.c_str()), 1);
  EXPECT_EQ(won("crowd%"), 1);
}

TEST_F(WhatOthersLeaveTest, WhoseNeighboursHaveDrawnASlipLetsOthersGoFirst) {
  const auto mayDraw = [](Player& player) {
    return player.Ask(NpcApi::NpcOmikujiLottery, {1}).ResponseCode == NpcOmikujiLotteryResponseCode::SUCCESS;
  };
  ComeFrom("10.0.0.1", {&Riku, &Sora});
  EXPECT_TRUE(mayDraw(Riku));
  // Both are refused and both wait from now on. Three seconds later Sora asks first, but Mio goes,
  // whose address has drawn nothing yet. After three more Riku asks first, and it is Sora's turn,
  // who is still waiting.
  EXPECT_FALSE(mayDraw(Mio) || mayDraw(Sora));
  City.Now = City.Now.AddSeconds(3);
  EXPECT_FALSE(mayDraw(Sora));
  EXPECT_TRUE(mayDraw(Mio));
  City.Now = City.Now.AddSeconds(3);
  EXPECT_FALSE(mayDraw(Riku)) << "she is the next of them";
  EXPECT_TRUE(mayDraw(Sora));
}

TEST_F(WhatOthersLeaveTest, AFullDiskTakesNothingThatIsUploaded) {
  const ExpectedLog log("The disk is nearly full");
  Operator.MakePerformer(Mio);
  City.FreeDisk = 1'000'000'000;
  EXPECT_EQ(Mio.Ask(ContentApi::ContentUploadPost, {.Data = {"a picture"}}).ResponseCode,
            ContentUploadResponseCode::_14103);
  // A code keeps the performer where they are, and an HTTP status would not.
  EXPECT_EQ(static_cast<int>(Mio.Ask(LiverApi::LiverPosterSetPost, {{"a picture"}}).ResponseCode), 507);
  EXPECT_EQ(
      City.Town.Handle({.Method = "POST", .Url = "http://city.test/avatar-service/storage/any"}).Status,
      507);
}

TEST_F(WhatOthersLeaveTest, TheHostReadsOnceThatTheDiskIsNearlyFullUntilThereWasRoom) {
  testing::internal::CaptureStderr();
  {
    TestCity city;
    // Five of the eight readings find no room, but they form two spells with room between them, so
    // two warnings are due. The second follows too soon and is held back until the city ends,
    // which is why the inner block closes before the output is read.
    for (const std::uintmax_t gigabytes : {2, 0, 0, 0, 2, 2, 0, 0}) {
      city.FreeDisk = gigabytes << 30;
      EXPECT_EQ(city.Town.IsDiskNearlyFull(), gigabytes == 0);
    }
  }
  // What comes again so soon is told later, or at the end.
  const std::string line = "....-..-.. ..:..:.. The disk is nearly full\\.[^\n]*";
  EXPECT_THAT(testing::internal::GetCapturedStderr(),
              testing::MatchesRegex(line + "\n" + line + " \\(2 times\\)\n"));
}

TEST_F(WhatOthersLeaveTest, OneAddressSendsPicturesOnlySoFast) {
  const std::string picture = Texture(2, 2).EncodePng();
  const auto send = [&](Player& player) {
    return player.Ask(ContentApi::ContentUploadPost, {.Data = {picture}}).ResponseCode;
  };
  // Uses up the allowance for pictures. The loop ends because City.Now stands still and nothing is
  // refilled meanwhile; a minute later there is enough for a picture again.
  while (City.Town.Deposits().Take("picture ", City.Now)) {
  }
  EXPECT_EQ(send(Mio), ContentUploadResponseCode::_14104);
  City.Now = City.Now.AddMinutes(1);
  EXPECT_EQ(send(Mio), ContentUploadResponseCode::_0);
}

TEST_F(WhatOthersLeaveTest, WhoComesOnThreeDaysIsNoNewcomer) {
  const auto newcomers = [&] { return Count("SELECT count(*) FROM accounts WHERE address = ?", "10.0.0.1"); };
  ComeFrom("10.0.0.1", {&Mio, &Riku});
  // Mio comes on three days and Riku on none of them. On the third Mio's account no longer carries
  // the address, and Riku's is the one left.
  for (const int left : {2, 2, 1}) {
    Mio.SignIn("みお");
    Mio.Ask(LoginBonusApi::LoginBonusReceivePost);
    EXPECT_EQ(newcomers(), left);
    City.Now = City.Now.AddDays(1);
  }
}

TEST_F(WhatOthersLeaveTest, AFullListOfFriendRequestsHasRoomForOneMore) {
  City.Town.Edit([&](Database& db) {
    for (int i = 0; i < 1000; ++i) {
      // created_at is i, so crowd0 has the oldest request. The list is full at 1000, and Riku's
      // request takes the place of that one.
      db.Run("INSERT INTO friend_requests (from_id, to_id, created_at) VALUES (?, ?, ?)",
             MoveIn(db, "crowd" + std::to_string(i)), Mio.Id, i);
    }
  });
  EXPECT_EQ(Riku.Ask(ContactApi::ContactRequestPost, {Mio.Id}).ResponseCode,
            ContactRequestResponseCode::SUCCESS);
  EXPECT_EQ(Count("SELECT count(*) FROM friend_requests WHERE to_id = ?", Mio.Id), 1000);
  EXPECT_EQ(Count("SELECT count(*) FROM friend_requests WHERE from_id = ?", "crowd0"), 0);
}

TEST_F(WhatOthersLeaveTest, AMessageStillArrivesWhereThereAreTooMany) {
  Operator.MakePerformer(Mio);
  City.Town.Edit([&](Database& db) {
    for (int i = 0; i < 1000; ++i) {
      db.Run(
          "INSERT INTO items (item_id, character_id, master_item_id, created_at, from_id) "
          "VALUES (?, ?, ?, ?, ?)",
          std::to_string(i), Mio.Id, FlowerStand, i, Riku.Id);
    }
  });
  const GiftMessageInfo message{.Text = "おめでとう"};
  const auto give = [&](Player& from) {
    return from
        .Ask(GiftApi::GiftSendPost,
             {EnumGiftSendType::LIVER, Operator.Give(from, Bouquet), Mio.Id, message})
        .ResponseCode;
  };
  const auto stands = [&](const Player& from) {
    return Count("SELECT count(*) FROM items WHERE master_item_id = 7013 AND from_id = ?", from.Id);
  };
  // A bouquet with a message leaves a flower stand. Mio has 1000 from Riku, so Sora's replaces one
  // of those; Riku's next replaces another of her own, and Sora's stays. Both gifts are in Mio's
  // list all the same.
  EXPECT_EQ(give(Sora), GiftSendResponseCode::SUCCESS);
  EXPECT_EQ(std::pair(stands(Riku), stands(Sora)), std::pair(999l, 1l));
  EXPECT_EQ(give(Riku), GiftSendResponseCode::SUCCESS);
  EXPECT_EQ(std::pair(stands(Riku), stands(Sora)), std::pair(999l, 1l));
  EXPECT_EQ(Mio.Ask(GiftApi::GiftReceivedListPost, {0, 10}).Gifts.size(), 2u);
}

TEST_F(WhatOthersLeaveTest, WhoFetchesTokensWithoutEndKeepsNobodyFromExporting) {
  const auto fetch = [&](const char* address) {
    return City.Town
        .Handle({.Url = "http://city.test/avatar-service/token",
                 .Headers = {{HttpServer::CallerHeader, address}}})
        .Body;
  };
  const std::string token = fetch("10.0.0.1");
  // 1101 tokens are fetched and 1000 kept. The first one still works although it is the oldest, so
  // those that go are taken from the address that fetched so many.
  for (int i = 0; i < 1100; ++i) fetch("10.0.0.2");
  EXPECT_EQ(City.Town
                .Handle({.Method = "POST",
                         .Url = "http://city.test/avatar-service/v1/upload/kelmor_avatar/policies",
                         .Headers = {{"X-Cluster-Access-Token", token}},
                         .Body = R"({"fileSize":1000})"})
                .Status,
            200);
  EXPECT_EQ(Count("SELECT count(*) FROM avatar_service_tokens WHERE address <> ?", ""), 1000);
}

}  // namespace

}  // namespace Zorvan
