/*
 * Checks who goes next when callers compete, first in the queue Turns and then in FairLock with
 * real threads. What counts is the time a caller has already had, so the tests take a turn, charge
 * seconds for it with Finish and look at whose turn follows.
 */
#include <gtest/gtest.h>

#include <thread>

#include "city/server/FairLock.h"
#include "city/server/Turns.h"

namespace Zorvan {
namespace {

class TurnsTest : public testing::Test {
 protected:
  // Who is next among those who wait; the turn takes so long.
  std::string Next(double seconds) {
    const auto next = All.Take();
    if (!next) return "nobody";
    All.Finish(*next, seconds);
    return next->Address + next->Account;
  }
  void Ask(const Caller& caller, int times = 1) {
    for (int i = 0; i < times; ++i) All.Add(caller, caller);
  }

  Turns<Caller> All;
};

TEST_F(TurnsTest, GoToWhoHasHadLeastAndNotToWhoAsksMost) {
  Ask({"greedy"}, 100);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(Next(1), "greedy");
  Ask({"modest"}, 3);
  // Greedy has had 5 seconds and modest gets no further than 0.03, so modest's three turns all
  // come first.
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Next(0.01), "modest");
  EXPECT_EQ(Next(1), "greedy");
}

TEST_F(TurnsTest, GoByAccountBehindOneAddress) {
  Ask({"home", "greedy"}, 100);
  Ask({"away"}, 100);
  for (int i = 0; i < 6; ++i) Next(1);
  Ask({"home", "modest"});
  std::vector<std::string> next{Next(1), Next(1)};
  // Of two turns each address gets one, and at home it goes to modest, who has had nothing yet.
  EXPECT_EQ(std::ranges::count(next, "homemodest"), 1);
}

TEST_F(TurnsTest, ComeToThoseWhoseNeighboursTakeNewNames) {
  Ask({"home", "honest"}, 2);
  Next(1);
  for (int i = 0; i < 1000; ++i) {
    Ask({"home", std::to_string(i)});
    if (Next(0.1) == "homehonest") return;
  }
  FAIL() << "it never came";
}

TEST_F(TurnsTest, OfAnAddressAreLimitedAtOnce) {
  All.MostOfAddress = 2;
  Ask({"a"}, 3);
  // Take without Finish leaves a turn running. Two of them fill the address, and the Finish below
  // makes room for its third.
  EXPECT_TRUE(All.Take() && All.Take());
  EXPECT_FALSE(All.Take());
  Ask({"b"});
  EXPECT_EQ(All.Take()->Address, "b");
  All.Finish({"a"}, 0);
  EXPECT_EQ(All.Take()->Address, "a");
}

TEST(FairLockTest, AShortCallWaitsForOneLongCallOnly) {
  using namespace std::chrono_literals;
  FairLock lock;
  std::atomic<int> longCalls = 0;
  std::atomic<bool> isOver = false;
  std::vector<std::jthread> crowd;
  for (int i = 0; i < 6; ++i) {
    crowd.emplace_back([&] {
      const FairLock::WorkOf work({.Address = "greedy"});
      while (!isOver) {
        const std::lock_guard held(lock);
        ++longCalls;
        std::this_thread::sleep_for(10ms);
      }
    });
  }
  while (longCalls < 3) std::this_thread::sleep_for(1ms);
  const FairLock::WorkOf work({.Address = "modest"});
  for (int i = 0; i < 5; ++i) {
    const int before = longCalls;
    const std::lock_guard held(lock);
    EXPECT_LE(longCalls - before, 1);
  }
  // Has to come before the jthreads are destroyed: they join, and the crowd loops until it sees
  // this.
  isOver = true;
}

}  // namespace
}  // namespace Zorvan
