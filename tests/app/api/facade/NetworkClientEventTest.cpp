#include "app/api/ops/moderator/GmRecords.h"
#include "tests/app/api/facade/HoldingsFixture.h"

namespace Zorvan {
namespace {

class ModeratorRequestTest : public HoldingsFixture {
 protected:
  // A server that keeps its answers back until the test has them sent.
  ModeratorRequestTest() {
    ClientHost::Current().Http =
        std::make_shared<HandlerHttpClient>([this](auto job) { Waiting.push_back(std::move(job)); },
                                            [this](const HttpRequest& request) {
                                              Requests.push_back(request);
                                              return Answer;
                                            });
  }
  void SendAnswers() {
    for (auto& job : std::exchange(Waiting, {})) job();
  }
  void Wait(int seconds) {
    _app.Time().Advance(seconds);
    _app.RunFrame();
  }

  std::vector<std::function<void()>> Waiting;
  HttpResponse Answer = HttpResponse::Answer(200);
};

TEST_F(ModeratorRequestTest, TravelsWithTheTokenAndAlwaysEndsWithAResult) {
  auto user = Client->RegisterGmUserAsync(-3, "a&b=c #");
  auto command = Client->RegisterGmCommandAsync("i", "t", "");
  SendAnswers();
  EXPECT_TRUE(ResultOf(user).Success && ResultOf(command).Success);
  ASSERT_EQ(Requests.size(), 2u);
  EXPECT_EQ(Requests[0].Url, "https://api/liveMeegree/gmUser?masterId=-3&user=a%26b%3Dc%20%23");
  EXPECT_EQ(Requests[1].Body, R"({"target":"t","sessionName":"","issuer":"i"})");
  EXPECT_EQ(Requests[1].Headers.Get("Authorization"), "Bearer token");

  Answer = HttpResponse::Answer(500);
  command = Client->RegisterGmCommandAsync("i", "t", "s");
  SendAnswers();
  EXPECT_FALSE(ResultOf(command).Success);
  EXPECT_NE(ResultOf(command).Error, "TimeOut");

  CancelSource canceled;
  canceled.Cancel();
  EXPECT_EQ(ResultOf(Client->RegisterGmUserAsync(1, "u", canceled.Token())).Error, "TimeOut");

  ApiManager::SetAccessToken("");
  const std::size_t sent = Requests.size();
  EXPECT_FALSE(ResultOf(Client->RegisterGmUserAsync(1, "u")).Success);
  SendAnswers();
  EXPECT_EQ(Requests.size(), sent) << "nobody is a moderator without a login";
}

TEST_F(ModeratorRequestTest, AllShareTheTimeLimitOfTheLatest) {
  const auto first = Client->RegisterGmUserAsync(1, "u");
  Wait(30);
  const auto second = Client->RegisterGmUserAsync(2, "u");
  Wait(40);
  EXPECT_TRUE(first.IsPending());
  Wait(30);
  EXPECT_EQ(ResultOf(first).Error, "TimeOut");
  EXPECT_EQ(ResultOf(second).Error, "TimeOut");

  const auto third = Client->RegisterGmUserAsync(3, "u");
  SendAnswers();
  EXPECT_TRUE(ResultOf(third).Success);
}

}  // namespace
}  // namespace Zorvan
