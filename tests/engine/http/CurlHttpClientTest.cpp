/*
 * Runs the real client against a server on a thread of the same process. The server records each
 * request and answers with whatever bytes the test put into Respond; the client hands its result
 * to the job queue, and the callback runs when the test's thread works through that queue. Tests
 * change Respond between requests, while the server has nothing to answer.
 */
#include <gtest/gtest.h>
#include <zlib.h>

#include <fstream>
#include <sstream>

#include "engine/drive/AppDriver.h"
#include "engine/http/CurlHttpClient.h"
#include "engine/store/ReadFile.h"
#include "tests/engine/http/JobQueue.h"
#include "tests/engine/http/LoopbackServer.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

using Answer = LoopbackServer::Answer;

class CurlHttpClientTest : public testing::Test {
 protected:
  // Sends a request and works through the queue until its answer has been delivered.
  HttpResponse Fetch(HttpRequest request, HttpClient::Progress progress = {}) {
    std::optional<HttpResponse> response;
    Client.Send(
        std::move(request), [&](HttpResponse answer) { response = std::move(answer); },
        std::move(progress));
    // Even a quick answer may not arrive within Send; it has to wait for the queue to run.
    EXPECT_FALSE(response);
    EXPECT_TRUE(Queue.RunUntil([&] { return response.has_value(); }));
    // Without an answer the caller gets an empty response, so the test fails by its expectations
    // instead of reading an empty optional.
    return response.value_or(HttpResponse());
  }

  // Filled on the server's thread, read after its answer has come.
  std::vector<std::string> Requests;
  JobQueue Queue;
  // The default body is five bytes long, which the test of LargestAnswer counts on.
  std::function<Answer(const std::string&)> Respond = [](const std::string&) {
    return LoopbackServer::Ok("hello", "X-Masterdata-Version: 7\r\n");
  };
  // The server's thread uses Requests and Respond. They are declared before it, so they exist when
  // the thread starts and outlive it.
  LoopbackServer Server{[this](const std::string& request) {
    Requests.push_back(request);
    return Respond(request);
  }};
  // Declared last and so destroyed first, which closes its connections. The server's destructor
  // waits for its thread, and that would stay in recv as long as a connection is open.
  CurlHttpClient Client{Queue.Post()};
};

// Packs into the zlib format, which HTTP calls deflate. compressBound gives room for the worst
// case, and compress then sets size to what was really used.
std::string Packed(const std::string& large) {
  uLongf size = compressBound(large.size());
  std::string packed(size, '\0');
  compress(reinterpret_cast<Bytef*>(packed.data()), &size,
           reinterpret_cast<const Bytef*>(large.data()), large.size());
  packed.resize(size);
  return packed;
}
// One repeated character shrinks to roughly a thousandth, so a small body on the wire stands for
// many megabytes.
std::string Packed(std::size_t megabytes) {
  return Packed(std::string(megabytes << 20, 'x'));
}

// The limit counts unpacked bytes and lies between 60 and 70 megabytes. Content-Length gives only
// the small packed size and can't warn of it.
TEST_F(CurlHttpClientTest, APackedAnswerDoesntFillTheMemory) {
  for (const auto& [megabytes, result] :
       {std::pair(60, HttpResult::Success), {70, HttpResult::DataProcessingError}}) {
    const std::string packed = Packed(megabytes);
    Respond = [&](const std::string&) {
      return LoopbackServer::Ok(packed, "Content-Encoding: deflate\r\n");
    };
    EXPECT_EQ(Fetch({.Url = Server.Url("/")}).Result, result) << megabytes;
  }
}

TEST_F(CurlHttpClientTest, OnlyADownloadMayBeAsLargeAsAFilm) {
  const std::string film(70 << 20, 'x');
  Respond = [&](const std::string&) { return LoopbackServer::Ok(film); };
  // A GET may bring 70 megabytes when they arrive unpacked, although the same amount is refused
  // when it comes out of a packed body or answers a POST.
  EXPECT_EQ(Fetch({.Url = Server.Url("/")}).Body.size(), film.size());
  EXPECT_EQ(Fetch({.Method = "POST", .Url = Server.Url("/")}).Result, HttpResult::DataProcessingError);
}

TEST_F(CurlHttpClientTest, WhoAsksSaysHowLargeTheAnswerMayBe) {
  // The limit is inclusive: "hello" has 5 bytes, so 5 lets it through and 4 doesn't.
  for (const auto& [most, result] :
       {std::pair(5, HttpResult::Success), {4, HttpResult::DataProcessingError}}) {
    EXPECT_EQ(Fetch({.Url = Server.Url("/"), .LargestAnswer = most}).Result, result) << most;
  }
}

TEST_F(CurlHttpClientTest, NothingIsPackedWithoutTheAppsKnowledge) {
  const std::string packed = Packed(70);
  TemporaryFolder folder;
  // What looks like the beginning of another answer or is no header of ours, and ways that the library
  // unpacks by itself.
  for (const char* headers :
       {"Content-Encoding: deflate\r\nHTTP/a: b\r\n",
        "Content-Encoding: deflate\r\n \r\nHTTP/a: b\r\n",
        "Content-Encoding: deflate\r,identity\r\n", "Transfer-Encoding: deflate\r\n",
        "Transfer-Encoding: deflate\r\nTransfer-Encoding: chunked\r\n"}) {
    std::ostringstream answer;
    // No Content-Length is given, so apart from the chunked case the body lasts until the
    // connection closes.
    answer << "HTTP/1.1 200 OK\r\n" << headers << "Connection: close\r\n\r\n";
    if (std::string_view(headers).ends_with("chunked\r\n")) {
      // A chunk starts with its size in hexadecimal on a line of its own.
      answer << std::hex << packed.size() << "\r\n";
    }
    answer << packed;
    Respond = [&answer](const std::string&) { return Answer{answer.str(), Answer::Close}; };
    EXPECT_EQ(Fetch({.Url = Server.Url("/")}).Result, HttpResult::DataProcessingError) << headers;
    // The answers with a Transfer-Encoding are also tried as downloads into a file, where the same
    // refusal is expected.
    if (std::string_view(headers).starts_with("Content")) continue;
    EXPECT_EQ(Fetch({.Url = Server.Url("/"), .DownloadPath = folder / "file"}).Result,
              HttpResult::DataProcessingError);
  }

  // The redirect leads back to itself and brings 60,000 bytes of headers each time. Following it
  // has to end with a refusal instead of gathering headers without limit.
  Respond = [](const std::string&) {
    return Answer{"HTTP/1.1 302 Found\r\nLocation: /\r\nX: " + std::string(60'000, 'x') +
                  "\r\nContent-Length: 0\r\n\r\n"};
  };
  EXPECT_EQ(Fetch({.Url = Server.Url("/")}).Result, HttpResult::DataProcessingError);
}

// It could unfold to a thousand gigabytes of nothing, and the client would be gone for an hour.
TEST_F(CurlHttpClientTest, WhatIsPackedTwiceIsRefused) {
  // The content is a single megabyte, below the limit for unpacked bytes, so it is the double
  // packing that gets refused. A list in one header and two separate headers mean the same in
  // HTTP.
  const std::string packed = Packed(Packed(1));
  for (const char* headers : {"Content-Encoding: deflate, deflate\r\n",
                              "Content-Encoding: deflate\r\nContent-Encoding: deflate\r\n"}) {
    Respond = [&](const std::string&) { return LoopbackServer::Ok(packed, headers); };
    EXPECT_EQ(Fetch({.Url = Server.Url("/")}).Result, HttpResult::DataProcessingError) << headers;
  }
}

TEST_F(CurlHttpClientTest, SendsWhatWasAskedForAndNothingElse) {
  // libcurl may announce larger bodies with an Expect header and pause for a go-ahead that this
  // server doesn't send.
  const std::string large(5000, 'x');
  // A POST without a body, its method in mixed case, and one header given twice in different case.
  Fetch({.Method = "Post",
         .Url = Server.Url("/user/heartbeat"),
         .Headers = {{"X-Client-Version", "1.2"}, {"Authorization", "a"}, {"authorization", "b"}}});
  Fetch({.Method = "Post",
         .Url = Server.Url("/user/login"),
         .Headers = {{"Content-Type", "application/json"}},
         .Body = large});
  Fetch({.Url = Server.Url("/list?limit=1")});
  Fetch({.Method = "DELETE", .Url = Server.Url("/one")});

  ASSERT_EQ(Requests.size(), 4u);
  EXPECT_TRUE(Requests[0].starts_with("POST /user/heartbeat HTTP/1.1\r\n"));
  // The empty body has to be stated, since a server may otherwise wait for one or refuse the
  // request.
  EXPECT_NE(Requests[0].find("Content-Length: 0\r\n"), std::string::npos);
  // The second authorization replaces the value of the first, but the first spelling and place
  // remain.
  EXPECT_NE(Requests[0].find("X-Client-Version: 1.2\r\nAuthorization: b\r\n"), std::string::npos);
  // libcurl adds a form Content-Type to a POST by itself unless told not to.
  EXPECT_EQ(Requests[0].find("Content-Type"), std::string::npos);
  EXPECT_NE(Requests[1].find("Content-Type: application/json\r\n"), std::string::npos);
  EXPECT_EQ(Requests[1].find("Expect"), std::string::npos);
  EXPECT_TRUE(Requests[1].ends_with("\r\n\r\n" + large));
  EXPECT_TRUE(Requests[2].starts_with("GET /list?limit=1 "));
  EXPECT_TRUE(Requests[3].starts_with("DELETE /one "));
  // All four requests travel over one connection. The server takes the next connection only after
  // the current one is closed.
  EXPECT_EQ(Server.Connections, 1);
}

TEST_F(CurlHttpClientTest, TellsTheKindsOfResultApart) {
  const auto ok = Fetch({.Url = Server.Url("/")});
  EXPECT_EQ(ok.Result, HttpResult::Success);
  EXPECT_EQ(ok.Status, 200);
  EXPECT_EQ(ok.Body, "hello");
  EXPECT_EQ(ok.Headers.Get("x-masterdata-version"), "7");
  EXPECT_EQ(ok.Error, "");

  // An error status is still a complete answer: status and body are passed on, and the result
  // alone marks the failure.
  Respond = [](auto&) { return Answer{"HTTP/1.1 503 Busy\r\nContent-Length: 4\r\n\r\nbusy"}; };
  const auto busy = Fetch({.Url = Server.Url("/")});
  EXPECT_EQ(busy.Result, HttpResult::ProtocolError);
  EXPECT_EQ(busy.Status, 503);
  EXPECT_EQ(busy.Body, "busy");
  EXPECT_NE(busy.Error, "");

  // Three ways for an answer to stay incomplete. The second has already sent its status 200, yet
  // the response must report 0, as for the others.
  const Answer broken[] = {
      {"", Answer::Close},                                                  // dropped
      {"HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf", Answer::Close},  // dropped half way
      {"", Answer::KeepOpen},                                               // never answered
  };
  for (const Answer& answer : broken) {
    Respond = [&](auto&) { return answer; };
    // The timeout of one second is what ends the request that is never answered.
    const auto response = Fetch({.Url = Server.Url("/"), .TimeoutSeconds = 1});
    EXPECT_EQ(response.Result, HttpResult::ConnectionError);
    EXPECT_EQ(response.Status, 0);
    EXPECT_NE(response.Error, "");
  }
  EXPECT_EQ(Fetch({.Url = "http://127.0.0.1:1/"}).Result, HttpResult::ConnectionError);
  // libcurl can read local files through such an address, so the client has to refuse the scheme.
  EXPECT_EQ(Fetch({.Url = "file:///etc/hostname"}).Result, HttpResult::ConnectionError);
}

TEST_F(CurlHttpClientTest, EveryHostIsFoundWhereTheProgramSays) {
  // Names under .invalid never resolve, so the request can succeed only if the setting is used.
  // The port is cut from the server's own address at its last colon.
  const std::string site = Server.Url(""), named = "nowhere.invalid" + site.substr(site.rfind(':'));
  AppDriver app({.EveryHostAt = "127.0.0.1"});
  std::optional<HttpResponse> response;
  // This goes through the platform's client, which the app driver has set up, and not through the
  // fixture's.
  Platform::Current().Http().Send({.Url = "http://" + named},
                                  [&](HttpResponse answer) { response = std::move(answer); });
  app.Until([&] { return response.has_value(); }, "the answer");
  EXPECT_EQ(response->Body, "hello") << response->Error;
  // Only the place to connect to changes; the server still sees the name that was asked for.
  EXPECT_NE(Requests.at(0).find("Host: " + named + "\r\n"), std::string::npos);
}

TEST_F(CurlHttpClientTest, OnlyWhatCarriesNothingIsSentOn) {
  // Clients commonly turn a POST into a GET after 301, while 307 asks for the same method and body
  // again. The rule here is the same for both.
  for (const char* status : {"301 Moved", "307 Temporary Redirect"}) {
    Respond = [&](const std::string& request) {
      if (request.find(" /elsewhere ") != request.npos) return LoopbackServer::Ok("there");
      return Answer{std::string("HTTP/1.1 ") + status +
                    "\r\nLocation: /elsewhere\r\nContent-Length: 0\r\n\r\n"};
    };
    const TemporaryFolder folder;
    EXPECT_EQ(Fetch({.Url = Server.Url("/")}).Body, "there");
    const std::string file = folder.Path() + "/file";
    // The unnamed stream closes at the end of the statement, so the text is on disk before the
    // request starts.
    std::ofstream(file) << "so far";
    HttpRequest rest{.Url = Server.Url("/")};
    rest.DownloadPath = file;
    rest.ResumeDownload = true;
    EXPECT_TRUE(Fetch(rest).IsSuccess());
    // The redirect target sends a full 200 answer, so it replaces the six bytes already there
    // instead of following them.
    EXPECT_EQ(ReadFile(file), "there");

    // A body, a method other than GET and a header of the caller's own are each enough to stop the
    // redirect.
    const HttpRequest calls[] = {{.Method = "post", .Url = Server.Url("/"), .Body = "secret"},
                                 {.Method = "post", .Url = Server.Url("/")},
                                 {.Url = Server.Url("/"), .Headers = {{"X-Token", "secret"}}}};
    for (const HttpRequest& call : calls) {
      Requests.clear();
      EXPECT_EQ(Fetch(call).Result, HttpResult::ProtocolError);
      // One recorded request proves that the new address was not contacted; the caller gets the
      // redirect itself as a ProtocolError.
      EXPECT_EQ(Requests.size(), 1u);
    }
  }
}

TEST_F(CurlHttpClientTest, ResumesABrokenDownload) {
  TemporaryFolder folder;
  // The test doesn't create the folder "assets", so the client has to.
  const std::string path = folder / "assets/bundle";
  const HttpRequest request{
      .Url = Server.Url("/bundle"), .DownloadPath = path, .ResumeDownload = true};

  // Ten bytes are promised and five sent. The request fails, but the five stay on disk as the
  // start for the next attempt.
  Respond = [](auto&) {
    return Answer{"HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n01234", Answer::Close};
  };
  EXPECT_EQ(Fetch(request).Result, HttpResult::ConnectionError);
  EXPECT_EQ(ReadFile(path), "01234");

  Respond = [](auto&) {
    return Answer{
        "HTTP/1.1 206 Partial\r\nContent-Length: 5\r\nContent-Range: bytes 5-9/10\r\n\r\n56789"};
  };
  std::pair<std::int64_t, std::int64_t> progress;
  const auto rest = Fetch(request, [&](auto done, auto total) { progress = {done, total}; });
  EXPECT_NE(Requests.back().find("Range: bytes=5-\r\n"), std::string::npos);
  EXPECT_EQ(rest.Result, HttpResult::Success);
  EXPECT_EQ(rest.Body, "");
  EXPECT_EQ(ReadFile(path), "0123456789");
  // Progress counts the whole file: 5 bytes from before and 5 new ones make 10 of 10.
  EXPECT_EQ(progress, std::pair(std::int64_t{10}, std::int64_t{10}));

  // The file already has all 10 bytes, so the range from byte 10 is empty and the server refuses
  // it. As the total it names equals the file's size, this counts as success.
  Respond = [](auto&) {
    return Answer{"HTTP/1.1 416 No\r\nContent-Length: 0\r\nContent-Range: bytes */10\r\n\r\n"};
  };
  EXPECT_EQ(Fetch(request).Result, HttpResult::Success) << "nothing was missing";
  EXPECT_EQ(ReadFile(path), "0123456789");

  // Status 200 means the body is the whole file, even though a range was asked for. Appending it
  // would give "0123456789new".
  Respond = [](auto&) { return LoopbackServer::Ok("new"); };
  EXPECT_EQ(Fetch(request).Result, HttpResult::Success) << "a server without ranges";
  EXPECT_EQ(ReadFile(path), "new");

  Respond = [](auto&) { return Answer{"HTTP/1.1 404 No\r\nContent-Length: 4\r\n\r\nnone"}; };
  EXPECT_EQ(Fetch(request).Body, "none");
  EXPECT_EQ(ReadFile(path), "new") << "an error page is no download";

  // A folder can't be opened as a file. While the server still answers 404, that error is the one
  // reported; the failed writing shows once the status is 200.
  const auto unwritable = Fetch({.Url = Server.Url("/"), .DownloadPath = folder.Path()});
  EXPECT_EQ(unwritable.Result, HttpResult::ProtocolError);
  Respond = [](auto&) { return LoopbackServer::Ok("new"); };
  EXPECT_EQ(Fetch({.Url = Server.Url("/"), .DownloadPath = folder.Path()}).Result,
            HttpResult::DataProcessingError);
}

TEST_F(CurlHttpClientTest, SaysNothingMoreAfterCancel) {
  bool isAnswered = false;
  const auto call = Client.Send({.Url = Server.Url("/")}, [&](auto) { isAnswered = true; });
  // The first answer now waits in the queue. Cancelling has to silence even that job, which runs
  // further below.
  ASSERT_TRUE(Queue.WaitForJob()) << "the answer is there, but not delivered";
  call->Cancel();

  // No bytes and an open connection leave the second request under way until it is cancelled.
  Respond = [](auto&) { return Answer{}; };
  const auto hanging = Client.Send({.Url = Server.Url("/")}, [&](auto) { isAnswered = true; });
  EXPECT_TRUE(hanging->IsRunning());
  hanging->Cancel();
  EXPECT_FALSE(hanging->IsRunning());
  Queue.Run();
  EXPECT_FALSE(isAnswered);
}

TEST_F(CurlHttpClientTest, EndsWithRequestsUnderWay) {
  bool isAnswered = false;
  Respond = [](auto&) { return Answer{}; };
  // The callback holds a copy of this pointer, so its count tells whether the callback still
  // exists.
  auto held = std::make_shared<int>(0);
  std::shared_ptr<HttpCall> call;
  {
    CurlHttpClient client(Queue.Post());
    call = client.Send({.Url = Server.Url("/")}, [&, held](auto) { isAnswered = true; });
  }
  // The client's end must release the callback, although the call object is still held here.
  EXPECT_EQ(held.use_count(), 1);
  // Cancelling has to work on a call whose client is already gone.
  call->Cancel();
  Queue.Run();
  EXPECT_FALSE(isAnswered);
}

}  // namespace
}  // namespace Zorvan
