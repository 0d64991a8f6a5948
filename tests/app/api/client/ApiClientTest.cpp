/*
 * Tests how a single API call fares when the server fails, refuses, answers nonsense or announces
 * something new. Most tests set the fixture's server function, send the same information list call
 * through ApiManager and check the task's status, the number of requests and the dialogs. The
 * settings, recorded dialogs and client state are shared by all calls within a test, so tests that
 * loop reset what the previous round has changed, such as the token, the requests and the
 * questions.
 */
#include "app/api/client/ApiErrorHandler.h"
#include "app/api/facade/ZorvanService.h"
#include "app/api/ops/information/InformationApi.h"
#include "app/api/ops/link/LinkApi.h"
#include "app/api/ops/user/UserApi.h"
#include "app/api/unused/ApiTimeoutSimulator.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {
namespace {

class ApiClientTest : public ClientFixture {
 protected:
  // A body needs its responseCode to be read as an answer; a bare {} cancels the call.
  static constexpr const char* Success = R"({"responseCode":"0"})";

  // Answers with the given statuses, one after another; 0 stands for no connection.
  void ServeInTurn(std::vector<int> statuses) {
    Server = [this, statuses](const HttpRequest&) {
      // The fixture records a request before it asks the server, so the size is at least 1 here.
      // With {0, 502, 200} the second request gets index min(2, 3) - 1 = 1, which is 502, and from
      // the third on the last status repeats. The list must not be empty, and Requests has to be
      // cleared before a new sequence starts.
      const int status = statuses[std::min(Requests.size(), statuses.size()) - 1];
      return status ? HttpResponse::Answer(status, status == 200 ? Success : "")
                    : HttpResponse::NoConnection("off");
    };
  }
  Task<InformationListResponse> Send(bool suppressErrors = false, CancelToken token = {}) {
    auto response = std::make_shared<InformationListResponse>();
    // Passed on by pointer, so it has to live until SendAsync is done; as a local of this
    // coroutine it does.
    const InformationListRequest request{.Limit = 1};
    co_await ApiManager::SendAsync(
        InformationApi::InformationListPost, &request, response,
        {.ClientVersion = "1.0", .SuppressErrorHandle = suppressErrors}, token);
    co_return *response;
  }
};

TEST_F(ApiClientTest, TriesThreeTimesBeforeItAsks) {
  ServeInTurn({0, 502, 200});
  EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded);
  EXPECT_EQ(Requests.size(), 3u);
  EXPECT_TRUE(Dialogs.Questions.empty());

  // ServeInTurn picks the status by the number of recorded requests, so the count must start again
  // at zero.
  Requests.clear();
  // The first three failures end the round and bring the question. After the retry comes one more
  // failure and then 200, which makes five requests and no second question.
  ServeInTurn({502, 0, 502, 0, 200});
  const Task<InformationListResponse> retried = Send();
  StepUntil([&] { return !Dialogs.Questions.empty(); });
  EXPECT_EQ(Requests.size(), 3u);
  EXPECT_EQ(Dialogs.Questions[0].OkText, "リトライ");
  EXPECT_EQ(Dialogs.Questions[0].CancelText, "タイトルへ戻る");
  Answer(true);
  EXPECT_EQ(Finish(retried), TaskStatus::Succeeded);
  EXPECT_EQ(Requests.size(), 5u);
  EXPECT_EQ(Dialogs.Questions.size(), 1u);
}

TEST_F(ApiClientTest, CallsThatFailTogetherShareOneQuestion) {
  for (const bool isRetry : {true, false}) {
    Dialogs.Questions.clear();
    ServeStatus(0);
    const Task<InformationListResponse> first = Send();
    const Task<InformationListResponse> second = Send();
    StepUntil([&] { return !Dialogs.Questions.empty(); });
    // Time for the second call to open a question of its own, which it must not do.
    Frames(3);
    EXPECT_EQ(Dialogs.Questions.size(), 1u);
    // The server is back before the answer is given, so the retry succeeds, while a refusal
    // cancels both calls even though the server would now reply.
    Serve(Success);
    Answer(isRetry);
    const TaskStatus expected = isRetry ? TaskStatus::Succeeded : TaskStatus::Canceled;
    EXPECT_EQ(Finish(first), expected);
    EXPECT_EQ(Finish(second), expected);
    EXPECT_EQ(Dialogs.Questions.size(), 1u) << "a refusal needs no further dialog";
  }
  // Only the refused round leads there, and it leaves the token alone.
  EXPECT_EQ(Dialogs.WentToTitle, 1);
  EXPECT_EQ(ApiManager::Settings().AccessToken, "token");
}

TEST_F(ApiClientTest, TheQuestionGoesWhenTheServerIsBack) {
  ServeStatus(0);
  CancelSource screen;
  const Task<InformationListResponse> left = Send(false, screen.Token());
  const Task<InformationListResponse> kept = Send();
  StepUntil([&] { return !Dialogs.Questions.empty(); });
  // Whoever asked goes; the other call still wants to know.
  screen.Cancel();
  // Cancelling the first call closes its question, and the call that remains opens another, which
  // is the second entry.
  StepUntil([&] { return Dialogs.Questions.size() == 2; });
  Step(10);
  EXPECT_TRUE(kept.IsPending());
  // Nobody answers the second question. The client notices by itself that the server replies
  // again, finishes the call and closes the dialog.
  Serve(Success);
  Step(10);
  EXPECT_EQ(kept.Status(), TaskStatus::Succeeded);
  EXPECT_FALSE(Dialogs.Questions[1].Answer.GetTask().IsPending());
  EXPECT_EQ(Dialogs.WentToTitle, 0);
}

TEST_F(ApiClientTest, OtherFailuresShowOneDialogAndLeadToTheTitle) {
  for (const int status : {404, 500}) {
    ServeStatus(status);
    // Closing the dialog at the end of the previous round has emptied the token.
    ApiManager::SetAccessToken("token");
    Requests.clear();
    Dialogs.Questions.clear();
    EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
    // The second failure comes while the first dialog is still open, so it is canceled without
    // adding another.
    EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
    EXPECT_EQ(Requests.size(), 2u) << "no second attempts";
    ASSERT_EQ(Dialogs.Questions.size(), 1u);
    EXPECT_EQ(Dialogs.Questions[0].Message,
              "ネットワーク接続に失敗しました。\nタイトル画面に戻ります。\nErrorCode: " +
                  std::to_string(status));
    EXPECT_EQ(ApiManager::Settings().AccessToken, "token") << "until the user has read it";
    Answer(true);
    EXPECT_EQ(ApiManager::Settings().AccessToken, "");
  }
  EXPECT_EQ(Dialogs.WentToTitle, 2);
  EXPECT_EQ(Dialogs.ClosedAll, 2);
  // Two statuses with two calls each: an error is reported even when its dialog is not shown.
  EXPECT_EQ(State.ApiErrors.size(), 4u);
  EXPECT_EQ(State.ApiErrors[0].substr(0, 37), "InformationListPost 404 ProtocolError");
}

TEST_F(ApiClientTest, AnErrorThatIsClosedInAnyWayLeadsToTheTitle) {
  // The second argument decides whether closing the dialog leads to the title; the way it is
  // closed makes no difference.
  ApiErrorHandler::ProcessFailure(InformationListResponseCode::_1, false);
  Answer(false);
  EXPECT_EQ(Dialogs.WentToTitle, 0);
  ApiErrorHandler::ProcessFailure(InformationListResponseCode::_1, true);
  Answer(false);
  EXPECT_EQ(Dialogs.WentToTitle, 1);
  EXPECT_EQ(ApiManager::Settings().AccessToken, "");
}

TEST_F(ApiClientTest, ADialogThatFailsToOpenSilencesNoLaterError) {
  ServeStatus(500);
  Dialogs.IsBroken = true;
  EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
  // Reads the recorded failures and empties the list in one step.
  EXPECT_EQ(std::exchange(Failures, {}),
            std::vector<std::string>{"the dialog can't be loaded"});
  Dialogs.IsBroken = false;
  EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
  EXPECT_EQ(Dialogs.Questions.size(), 1u);
}

TEST_F(ApiClientTest, AClosedPlainErrorLeavesTheWayToTheTitleAlone) {
  ApiErrorHandler::ProcessFailure(InformationListResponseCode::_1, false);
  ApiErrorHandler::ProcessFailure(InformationListResponseCode::_1, true);
  ASSERT_EQ(Dialogs.Questions.size(), 2u);
  // Closes the first question directly, since Answer would take the latest one.
  Dialogs.Questions[0].Answer.TrySetResult(true);
  ApiErrorHandler::ProcessFailure(InformationListResponseCode::_1, true);
  EXPECT_EQ(Dialogs.Questions.size(), 2u) << "the one that leads to the title is still open";
}

TEST_F(ApiClientTest, SuppressedErrorsAreSilent) {
  ServeStatus(0);
  EXPECT_EQ(Finish(Send(true)), TaskStatus::Canceled);
  // Suppressing errors only drops the question; the three attempts are still made.
  EXPECT_EQ(Requests.size(), 3u);
  ServeStatus(500);
  EXPECT_EQ(Finish(Send(true)), TaskStatus::Canceled);
  EXPECT_TRUE(Dialogs.Questions.empty());
}

TEST_F(ApiClientTest, AnAnswerThatCantBeReadCancelsTheCall) {
  // Nothing at all, something that is not JSON, and JSON without a response code. Each one cancels
  // the call and leaves one recorded failure, hence three below.
  for (const char* body : {"", "<html>", "{}"}) {
    Serve(body);
    EXPECT_EQ(Finish(Send()), TaskStatus::Canceled) << body;
  }
  EXPECT_TRUE(Dialogs.Questions.empty());
  ExpectFailures(3);
}

TEST_F(ApiClientTest, CancellingAbandonsTheExchange) {
  ServeStatus(0);
  CancelSource source;
  const Task<InformationListResponse> task = Send(false, source.Token());
  source.Cancel();
  EXPECT_EQ(task.Status(), TaskStatus::Canceled);
  // Without the cancellation the missing connection would bring further attempts; after it the
  // first request stays the only one.
  Frames(3);
  EXPECT_EQ(Requests.size(), 1u);
}

TEST_F(ApiClientTest, MaintenanceIsToldWhereTheUserIs) {
  ServeStatus(503);
  EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
  EXPECT_TRUE(Dialogs.Questions.empty()) << "the service's status has not been read yet";

  // An empty object is enough to count as a status that has been read. From then on a 503 is told
  // as maintenance.
  Serve("{}");
  EXPECT_EQ(Finish(ZorvanService::UpdateServiceStatusAsync()), TaskStatus::Succeeded);
  ServeStatus(503);
  Requests.clear();
  EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
  EXPECT_EQ(Requests.size(), 1u);
  ASSERT_EQ(Dialogs.Questions.size(), 1u);
  EXPECT_EQ(Dialogs.Questions[0].Message, "メンテナンス中です。\nタイトル画面に戻ります。");

  Dialogs.AtTitle = true;
  // The notice is fetched with GET while the calls themselves are not, so the method tells the two
  // apart.
  Server = [](const HttpRequest& request) {
    return request.Method == "GET"
               ? HttpResponse::Answer(200, R"({"text":{"ja":"点検","en":"checks"}})")
               : HttpResponse::Answer(503);
  };
  for (const bool isJapanese : {true, false}) {
    State.Japanese = isJapanese;
    EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
    StepUntil([&] { return Dialogs.Notices.size() == (isJapanese ? 1u : 2u); });
  }
  // Now the notice can't be fetched either, and after that it is fetched but can't be read. Both
  // times the user is still told, with an empty text.
  ServeStatus(503);
  EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
  StepUntil([&] { return Dialogs.Notices.size() == 3u; });
  Server = [](const HttpRequest& request) {
    return HttpResponse::Answer(request.Method == "GET" ? 200 : 503, "<html>");
  };
  EXPECT_EQ(Finish(Send()), TaskStatus::Canceled);
  StepUntil([&] { return Dialogs.Notices.size() == 4u; });
  EXPECT_EQ(Dialogs.Notices, (std::vector<std::string>{"点検", "checks", "", ""}));
}

TEST_F(ApiClientTest, NewerMasterDataLeadsToTheTitle) {
  struct Case {
    const char* Header;
    std::optional<int> Held;
    bool IsOutdated;
  };
  // Only a readable number above the held one counts: 8 against 7 does, while an equal version,
  // the unreadable x8 and a client that holds no version do not.
  for (const Case& test : {Case{"7", 7, false}, Case{"8", 7, true}, Case{"x8", 7, false},
                           Case{"8", std::nullopt, false}}) {
    // Whoever has read that the data is old signs in anew.
    ApiManager::SetAccessToken("token");
    Dialogs.Questions.clear();
    State.MasterVersion = test.Held;
    Server = [&](const HttpRequest&) {
      return HttpResponse::Answer(200, Success, {{"x-masterdata-version", test.Header}});
    };
    // A suppressed call stays silent even for outdated data, and leaves it to the next ordinary
    // call to tell the user.
    EXPECT_EQ(Finish(Send(true)), TaskStatus::Succeeded);
    EXPECT_TRUE(Dialogs.Questions.empty());
    EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded) << "the server has done what was asked";
    ASSERT_EQ(Dialogs.Questions.size(), test.IsOutdated ? 1u : 0u);
    if (test.IsOutdated) Answer(true);
  }
  EXPECT_EQ(Dialogs.WentToTitle, 1);
}

TEST_F(ApiClientTest, AssetsAreCheckedOnceAMinute) {
  Serve(Success);
  // The first call checks. At 30 and at exactly 60 seconds the minute is not yet over, so the
  // count stays at 1.
  for (const int seconds : {0, 30, 60}) {
    State.Time = DateTime(2026, 4, 1).AddSeconds(seconds);
    EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded);
  }
  EXPECT_EQ(State.AssetChecks, 1);
  // It follows the device's clock until the server tells its time, and that one may be ahead.
  State.Time = DateTime(2025, 4, 1);
  EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded);
  EXPECT_EQ(State.AssetChecks, 2);
  State.Time = DateTime(2025, 4, 1).AddSeconds(61);
  State.NewAssets = true;
  // At 61 seconds a check is due, but a suppressed call neither makes it nor uses it up, so the
  // next ordinary call does.
  EXPECT_EQ(Finish(Send(true)), TaskStatus::Succeeded);
  EXPECT_EQ(State.AssetChecks, 2) << "nobody would be told";
  EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded);
  EXPECT_EQ(State.AssetChecks, 3);
  EXPECT_EQ(Dialogs.Questions.at(0).Message,
            "新しいデータがあります。\nタイトル画面に戻ります。");
}

TEST_F(ApiClientTest, CrashReportsNameTheCall) {
  Serve(Success);
  EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded);
  ServeStatus(500);
  EXPECT_EQ(Finish(Client->RequestHeartBeat()), TaskStatus::Canceled);
  // The request key names the heartbeat, the last call sent, while the response key still names
  // the earlier reply, because the failed heartbeat brought none.
  EXPECT_EQ(Phone.CrashReports->Keys["api_request"], "UserHeartbeatRequest");
  EXPECT_EQ(Phone.CrashReports->Keys["api_response"], "InformationListResponse");
}

TEST_F(ApiClientTest, TheSimulatorSendsRequestsWhereNobodyAnswers) {
  Serve(Success);
  ApiTimeoutSimulator simulator;
  simulator.SetEnable(true);
  EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded);
  // While the simulator is on, the base address gains port 81 and the timeout drops to one second;
  // switching it off brings back 60.
  EXPECT_EQ(Requests.back().Url, "https://api:81/information/list");
  EXPECT_EQ(Requests.back().TimeoutSeconds, 1);
  simulator.SetEnable(false);
  EXPECT_EQ(Finish(Send()), TaskStatus::Succeeded);
  EXPECT_EQ(Requests.back().TimeoutSeconds, 60);
}

}  // namespace
}  // namespace Zorvan
