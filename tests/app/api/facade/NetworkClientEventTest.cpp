/*
 * Checks that moderator requests report trouble as a result with Success false, not as a canceled
 * task. That covers a server error, a canceled token, a missing login and a server that never
 * answers.
 */
#include <cmath>

#include "app/api/ops/moderator/GmRecords.h"
#include "tests/app/api/facade/HoldingsFixture.h"

namespace Zorvan {
namespace {

using ModeratorRequestTest = HoldingsFixture;

TEST_F(ModeratorRequestTest, TravelsWithTheTokenAndAlwaysEndsWithAResult) {
  EXPECT_TRUE(ResultOf(Client->RegisterGmUserAsync(-3, "a&b=c #")).Success);
  EXPECT_TRUE(ResultOf(Client->RegisterGmCommandAsync("i", "t", "")).Success);
  ASSERT_EQ(Requests.size(), 2u);
  EXPECT_EQ(Requests[0].Url, "https://api/liveMeegree/gmUser?masterId=-3&user=a%26b%3Dc%20%23");
  EXPECT_EQ(Requests[1].Body, R"({"target":"t","sessionName":"","issuer":"i"})");
  EXPECT_EQ(Requests[1].Headers.Get("Authorization"), "Bearer token");

  ServeStatus(500);
  const auto command = Client->RegisterGmCommandAsync("i", "t", "s");
  EXPECT_FALSE(ResultOf(command).Success);
  EXPECT_NE(ResultOf(command).Error, "TimeOut");

  CancelSource canceled;
  canceled.Cancel();
  // A canceled token gives the same error text as a timeout, while the server error above does
  // not.
  EXPECT_EQ(ResultOf(Client->RegisterGmUserAsync(1, "u", canceled.Token())).Error, "TimeOut");

  ApiManager::SetAccessToken("");
  const std::size_t sent = Requests.size();
  EXPECT_FALSE(ResultOf(Client->RegisterGmUserAsync(1, "u")).Success);
  EXPECT_EQ(Requests.size(), sent) << "nobody is a moderator without a login";
}

TEST_F(ModeratorRequestTest, AllShareTheTimeLimitOfTheLatest) {
  // The server never answers. After 70 the first request is still pending, because the second,
  // started at 30, renewed the limit for both. At 91, which is 61 after the second began, both
  // have ended.
  AnswerDelay = INFINITY;
  const auto first = Client->RegisterGmUserAsync(1, "u");
  Step(30);
  const auto second = Client->RegisterGmUserAsync(2, "u");
  Step(40);
  EXPECT_TRUE(first.IsPending());
  Step(21);
  EXPECT_EQ(ResultOf(first).Error, "TimeOut");
  EXPECT_EQ(ResultOf(second).Error, "TimeOut");

  // A limit that ran out must not cut off the next request.
  AnswerDelay = 0;
  EXPECT_TRUE(ResultOf(Client->RegisterGmUserAsync(3, "u")).Success);
}

}  // namespace
}  // namespace Zorvan
