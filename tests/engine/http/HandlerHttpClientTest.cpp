/*
 * Checks a client that gets its answers from a function instead of the network. Answers still come
 * through the job queue, so nothing arrives before the test runs it. Delays go to a timer function
 * that the test supplies, which lets it decide when time has passed. Two further tests cover
 * downloads from a local file and the checking of headers.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/http/HandlerHttpClient.h"
#include "engine/store/ReadFile.h"
#include "tests/engine/http/JobQueue.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

class HandlerHttpClientTest : public testing::Test {
 protected:
  std::shared_ptr<HttpCall> Send(HttpRequest request) {
    return Client.Send(std::move(request),
                       [this](HttpResponse response) { Responses.push_back(std::move(response)); });
  }

  JobQueue Queue;
  // Answers in the order of their delivery, which can differ from the order of sending.
  std::vector<HttpResponse> Responses;
  std::vector<std::pair<double, std::function<void()>>> Timers;
  // Echoes method and address, so a body tells which request it belongs to.
  HandlerHttpClient Client{Queue.Post(), [](const HttpRequest& request) {
                             if (request.Url == "/throws") throw std::runtime_error("broken");
                             if (request.Url == "/offline")
                               return HttpResponse::NoConnection("off");
                             return HttpResponse::Answer(request.Url == "/none" ? 404 : 200,
                                                         request.Method + request.Url);
                           }};
};

TEST_F(HandlerHttpClientTest, AnswersLaterAndInOrder) {
  for (const char* url : {"/a", "/none", "/throws", "/offline"}) {
    Send({.Method = "Post", .Url = url});
  }
  const auto cancelled = Send({.Url = "/b"});
  EXPECT_TRUE(Responses.empty());
  // The cancelled request was sent last and the queue hasn't run yet, so four of five answers
  // arrive.
  cancelled->Cancel();
  Queue.Run();

  ASSERT_EQ(Responses.size(), 4u);
  // The handler sees the method in capitals, although it was given as "Post".
  EXPECT_EQ(Responses[0].Body, "POST/a");
  EXPECT_EQ(Responses[0].Result, HttpResult::Success);
  EXPECT_EQ(Responses[1].Result, HttpResult::ProtocolError);
  // An exception in the handler becomes a status 500, as it would on a real server.
  EXPECT_EQ(Responses[2].Status, 500);
  EXPECT_EQ(Responses[3].Result, HttpResult::ConnectionError);
}

TEST_F(HandlerHttpClientTest, TakesItsTimeOnTheGivenClock) {
  // The timer function only notes delay and job, so no real time passes.
  Client.SetDelay([](const HttpRequest& request) { return request.Url == "/slow" ? 5.0 : 0.0; },
                  [this](double seconds, auto job) { Timers.emplace_back(seconds, job); });
  Send({.Url = "/slow"});
  Send({.Url = "/slow", .TimeoutSeconds = 2});
  Send({.Url = "/fast"});
  Queue.Run();
  ASSERT_EQ(Responses.size(), 1u);
  ASSERT_EQ(Timers.size(), 2u);
  EXPECT_EQ(Timers[0].first, 5);
  // The delay of 5 seconds exceeds the timeout of 2, so the timer is set for 2 and the request
  // ends as a ConnectionError.
  EXPECT_EQ(Timers[1].first, 2);

  // The jobs fire in the order they were noted, not by their delay, hence the slow success comes
  // before the timeout.
  for (const auto& timer : Timers) timer.second();
  Queue.Run();
  ASSERT_EQ(Responses.size(), 3u);
  EXPECT_EQ(Responses[1].Result, HttpResult::Success);
  EXPECT_EQ(Responses[2].Result, HttpResult::ConnectionError);
}

TEST(LocalDownloadTest, SharesTheServersFileButNeverWritesToIt) {
  const TemporaryFolder folder;
  const std::string served = folder / "served", downloaded = folder / "downloaded";
  std::ofstream(served) << "a bundle";
  JobQueue queue;
  HandlerHttpClient client(queue.Post(), [&](const HttpRequest& request) {
    HttpResponse answer = HttpResponse::Answer(200, "another");
    if (request.Url == "/file") answer.File = FileSlice::Open(served);
    return answer;
  });
  // Both downloads go to the same path, so the second finds the result of the first.
  const auto download = [&](const char* url) {
    client.Send({.Url = url, .DownloadPath = downloaded}, [](HttpResponse) {});
    queue.Run();
    return ReadFile(downloaded);
  };
  EXPECT_EQ(download("/file"), "a bundle");
  // Two names for one file: the download was linked, not copied.
  EXPECT_EQ(std::filesystem::hard_link_count(served), 2u);
  // Writing into the existing file would change the served one through the link. The client has to
  // put a new file in its place.
  EXPECT_EQ(download("/body"), "another");
  EXPECT_EQ(ReadFile(served), "a bundle");
}

TEST(HttpHeadersTest, RefusesWhatWouldBreakOutOfItsLine) {
  HttpHeaders headers;
  EXPECT_THROW(headers.Set("Authorization", "Bearer a\r\nX-Admin: 1"), std::invalid_argument);
  EXPECT_THROW(headers.Set("X-Admin: 1\r\nX", "a"), std::invalid_argument);
  // The check comes before storing, so a refused header leaves no trace.
  EXPECT_EQ(headers.size(), 0u);
}

}  // namespace
}  // namespace Zorvan
