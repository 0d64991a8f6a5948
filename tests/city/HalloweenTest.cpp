#include "app/api/ops/halloween2023/Halloween2023Api.h"
#include "app/api/ops/npc/NpcApi.h"
#include "city/store/Items.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

using Api = Halloween2023Api;

constexpr std::int32_t CleanEnergy = 7210, PumpkinCleaner = 7211, BatCleaner = 7212;

// The first evening of April, an hour after the street has opened.
class HalloweenTest : public PlayerFixture {
 protected:
  HalloweenTest() { City.Now = Evening; }

  std::string Start(Player& player) {
    const auto started = player.Ask(Api::Halloween2023GameStartPost);
    EXPECT_EQ(started.ResponseCode, Halloween2023GameStartResponseCode::SUCCESS);
    return started.GameSessionId.Str();
  }
  Halloween2023GameEndResponse End(Player& player, const std::string& game, std::int32_t points) {
    return player.Ask(Api::Halloween2023GameEndPost, {game, points});
  }
  Halloween2023GameEndResponse Play(Player& player, double seconds, std::int32_t points) {
    const std::string game = Start(player);
    City.Now = City.Now.AddSeconds(seconds);
    return End(player, game, points);
  }
  std::int32_t Count(Player& player, std::int32_t masterItemId) {
    const auto items = player.Inventory();
    return static_cast<std::int32_t>(std::ranges::count_if(
        items, [&](const ItemDetails& item) { return item.MasterItemId == masterItemId; }));
  }

  static inline const DateTime Evening{2026, 4, 1, 10, 0, 0, 0, DateTime::Kind::Utc};
};

TEST_F(HalloweenTest, TheStreetOpensEveryEvening) {
  const auto isOpenAt = [&](double hours) {
    City.Now = Evening.AddHours(hours);
    return Mio.Ask(Api::Halloween2023GameStartPost).ResponseCode ==
           Halloween2023GameStartResponseCode::SUCCESS;
  };
  // It opens at six and closes at six, as the clocks in Japan show it.
  EXPECT_FALSE(isOpenAt(-1.1));
  EXPECT_TRUE(isOpenAt(-0.9));
  EXPECT_TRUE(isOpenAt(10.9));
  EXPECT_FALSE(isOpenAt(11.1));
  EXPECT_TRUE(isOpenAt(24));
}

TEST_F(HalloweenTest, ARoundThatBeganInTimeMayEndAfterTheStreetHasClosed) {
  City.Now = Evening.AddHours(11).AddSeconds(-20);
  EXPECT_GT(Play(Mio, 60, 100).MyEventPoint, 0);
  City.Now = Evening.AddHours(11).AddSeconds(-20);
  EXPECT_EQ(Play(Mio, 3600, 100).ResponseCode, Halloween2023GameEndResponseCode::NOT_IN_EVENT_TERM);
}

TEST_F(HalloweenTest, OnlyARealRoundCountsAndOnce) {
  using enum Halloween2023GameEndResponseCode;
  const std::string left = Start(Mio), game = Start(Mio);
  City.Now = City.Now.AddSeconds(2);
  EXPECT_EQ(End(Mio, game, 50).ResponseCode, INVALID_GAME_SESSION_ID) << "nobody is that quick";
  City.Now = City.Now.AddSeconds(60);
  EXPECT_EQ(End(Mio, left, 50).ResponseCode, INVALID_GAME_SESSION_ID) << "it was left";
  EXPECT_EQ(End(Riku, game, 50).ResponseCode, INVALID_GAME_SESSION_ID) << "it is not Riku's";
  EXPECT_EQ(End(Mio, game, 50).MyEventPoint, 50);
  EXPECT_EQ(End(Mio, game, 50).ResponseCode, INVALID_GAME_SESSION_ID);
  EXPECT_EQ(Play(Mio, 60, 30).MyEventPoint, 80);
}

TEST_F(HalloweenTest, PointsAreNoMoreThanTheTimeAllows) {
  EXPECT_EQ(Play(Mio, 60, -5).MyEventPoint, 0);
  const std::int32_t most = Play(Mio, 60, INT32_MAX).MyEventPoint;
  EXPECT_GT(most, 500);
  EXPECT_LT(most, 10'000);
  EXPECT_LT(Play(Riku, 10, INT32_MAX).MyEventPoint, most / 4);
  // Waiting doesn't help, a better cleaner does.
  EXPECT_EQ(Play(Mio, 3600, INT32_MAX).MyEventPoint, most * 2);
  Operator.Give(Mio, BatCleaner);
  EXPECT_GT(Play(Mio, 60, INT32_MAX).MyEventPoint, most * 3);
}

TEST_F(HalloweenTest, BetterRoundsEarnMoreUpToTheEveningsLimit) {
  EXPECT_TRUE(Play(Mio, 60, 0).Items.empty());
  const auto small = Play(Mio, 60, 10), large = Play(Mio, 60, 300);
  EXPECT_GT(small.Items.size(), 0u);
  EXPECT_GT(large.Items.size(), small.Items.size());
  EXPECT_EQ(large.TotalRewardCount, Count(Mio, CleanEnergy));
  std::int32_t total = 0;
  for (int i = 0; i < 12; ++i) total = Play(Mio, 60, 1000).TotalRewardCount;
  EXPECT_EQ(total, 30);
  EXPECT_EQ(Count(Mio, CleanEnergy), 30);
  EXPECT_TRUE(Play(Mio, 60, 1000).Items.empty());
  City.Now = Evening.AddDays(1);
  EXPECT_FALSE(Play(Mio, 60, 1000).Items.empty());
}

TEST_F(HalloweenTest, RoundsWithoutEndFillNothingUp) {
  for (int i = 0; i < 5; ++i) Play(Mio, 10, 10);
  const auto last = Play(Mio, 10, 10);
  EXPECT_EQ(last.MyEventPoint, 60);
  EXPECT_EQ(last.TotalRewardCount, Count(Mio, CleanEnergy));
  City.Town.Edit([](Database& db) {
    EXPECT_EQ(db.Number("SELECT count(*) FROM halloween_games"), 2);
  });
}

TEST_F(HalloweenTest, SharingIsRewardedOnceForEachRound) {
  using enum Halloween2023GameNotifySnsSharedResponseCode;
  const auto share = [&](Player& player, const std::string& game) {
    return player.Ask(Api::Halloween2023GameNotifySnsSharedPost, {game});
  };
  const std::string game = Start(Mio);
  EXPECT_EQ(share(Mio, "none").ResponseCode, NOT_EXIST_GAME_SESSION_ID);
  EXPECT_EQ(share(Mio, game).ResponseCode, NOT_ENDED_GAME_SESSION_ID);
  City.Now = City.Now.AddSeconds(60);
  End(Mio, game, 10);
  EXPECT_EQ(share(Riku, game).ResponseCode, NOT_EXIST_GAME_SESSION_ID);
  EXPECT_FALSE(share(Mio, game).Items.empty());
  EXPECT_EQ(share(Mio, game).ResponseCode, HAS_SHARED_GAME_SESSION_ID);

  const std::string empty = Start(Mio), kept = Start(Riku);
  City.Now = City.Now.AddSeconds(60);
  End(Mio, empty, 0);
  End(Riku, kept, 10);
  EXPECT_TRUE(share(Mio, empty).Items.empty());
  City.Now = Evening.AddDays(1);
  EXPECT_EQ(share(Riku, kept).ResponseCode, NOT_EXIST_GAME_SESSION_ID) << "it was yesterday's";
}

TEST_F(HalloweenTest, OneUsesOnlyACleanerOfOnesOwnAndInARound) {
  using enum Halloween2023GameUseItemResponseCode;
  const std::string cleaner = Operator.Give(Mio, PumpkinCleaner), energy = Operator.Give(Mio, CleanEnergy);
  const auto use = [&](Player& player, const std::string& item) {
    return player.Ask(Api::Halloween2023GameUseItemPost, {item}).ResponseCode;
  };
  EXPECT_EQ(use(Mio, cleaner), NOT_IN_GAME);
  Start(Mio);
  Start(Riku);
  EXPECT_EQ(use(Mio, energy), NOT_EVENT_ITEM);
  EXPECT_EQ(use(Riku, cleaner), NOT_EXIST_ITEM);
  EXPECT_EQ(use(Mio, cleaner), SUCCESS);
  EXPECT_EQ(Count(Mio, PumpkinCleaner), 1) << "a cleaner is used again and again";
}

TEST_F(HalloweenTest, TheRecyclingMachineTakesCleanEnergyForCleaners) {
  constexpr std::int32_t Machine = 2, Pumpkin = 21;
  List<String> energy;
  for (int i = 0; i < 8; ++i) energy.Add(Operator.Give(Mio, CleanEnergy));
  const auto traded = Mio.Ask(NpcApi::NpcExchangeTradePost, {Machine, Pumpkin, energy});
  EXPECT_EQ(traded.ResponseCode, NpcExchangeTradeResponseCode::SUCCESS);
  EXPECT_EQ(Count(Mio, PumpkinCleaner), 1);
  EXPECT_EQ(Count(Mio, CleanEnergy), 0);
}

TEST_F(HalloweenTest, PeopleSeeWhatOthersHaveEarned) {
  Play(Riku, 60, 120);
  const auto info =
      Mio.Ask(Api::Halloween2023GetUserInfoPost, {List<String>{Riku.UserId, Mio.UserId}});
  ASSERT_EQ(info.Users.size(), 2u);
  EXPECT_EQ(info.Users[0].EventPoint, 120);
  EXPECT_EQ(info.Users[1].EventPoint, 0);
  EXPECT_EQ(Mio.Ask(Api::Halloween2023GetUserInfoPost, {List<String>{"nobody"}}).ResponseCode,
            Halloween2023GetUserInfoResponseCode::NOT_EXIST_USER);
}

}  // namespace
}  // namespace Zorvan
