/*
 * Tests the HTTP server and the city behind it over real sockets of this machine. Raw connections
 * play guests who stop halfway, read nothing or come from many addresses, while a curl client
 * plays an ordinary app whose requests must still succeed. The client's answers arrive as jobs, so
 * a test has to run its queue until they are there. Limits on room, connections and time are set
 * low in many tests, so that a small crowd reaches them.
 */
#include <arpa/inet.h>
#include <sys/fsuid.h>
#include <unistd.h>

#include <chrono>
#include <cmath>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <thread>

#include "city/server/CityServer.h"
#include "city/server/StaticHost.h"
#include "desktop/browser/FetchPage.h"
#include "engine/core/AtEnd.h"
#include "engine/http/CurlHttpClient.h"
#include "tests/engine/http/JobQueue.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/SendAndWait.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

namespace {

// Sends the beginning of a request and no more.
class Dawdler {
 public:
  // Connects and sends the beginning at once. The caller is the last number of the loopback
  // address it binds to, so one test can act as guests from many addresses. Port 0 leaves the
  // choice of the own port to the system.
  explicit Dawdler(int port, std::string_view beginning = "GET / HTTP/1.1\r\nX: ", int caller = 1) {
    const auto ofThisMachine = [](int last, int port) {
      // With last = 2 the sum is 0x7F000002, which is 127.0.0.2.
      return sockaddr_in{AF_INET, htons(port), {htonl((127 << 24) + last)}, {}};
    };
    const sockaddr_in own = ofThisMachine(caller, 0), address = ofThisMachine(1, port);
    EXPECT_EQ(bind(_socket, reinterpret_cast<const sockaddr*>(&own), sizeof(own)), 0);
    EXPECT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof(address)), 0);
    Say(beginning);
  }
  ~Dawdler() { close(_socket); }
  // Whoever has asked and reads nothing.
  void Finish() { Say("\r\nHost: localhost\r\n\r\n"); }
  // False once the server has closed the connection. Without MSG_NOSIGNAL that would raise SIGPIPE
  // and end the whole test program.
  bool Say(std::string_view text) {
    return send(_socket, text.data(), text.size(), MSG_NOSIGNAL) > 0;
  }
  // Waits until something arrives or the connection ends, and returns an empty string for an end
  // or an error. Twelve bytes are just the length of "HTTP/1.1 200", so by default only the status
  // is read.
  std::string Hear(std::size_t most = 12) {
    std::string answer(most, '\0');
    answer.resize(std::max<ssize_t>(0, recv(_socket, answer.data(), most, 0)));
    return answer;
  }

 private:
  int _socket = socket(AF_INET, SOCK_STREAM, 0);
};

class CityServerTest : public testing::Test {
 protected:
  // Takes a path, puts the server's address before it and runs the queue until the answer has
  // come. If none comes the test fails, and the caller gets an empty response.
  HttpResponse Fetch(HttpRequest request) {
    request.Url = Server.Url() + request.Url;
    std::optional<HttpResponse> response;
    Client.Send(std::move(request), [&](HttpResponse answer) { response = std::move(answer); });
    EXPECT_TRUE(Queue.RunUntil([&] { return response.has_value(); }));
    return response.value_or(HttpResponse());
  }

  // The order matters, since members end in reverse: the client goes before the queue it posts to,
  // and the server before the city it serves.
  TestCity City;
  CityServer Server{City.Town};
  JobQueue Queue;
  CurlHttpClient Client{Queue.Post()};
};

TEST_F(CityServerTest, CarriesRequestsAndAnswersUnchanged) {
  const auto time = Fetch({.Method = "POST",
                           .Url = "/system/time/get",
                           .Headers = {{"X-Client-Version", "1.0.0"}}});
  EXPECT_EQ(time.Status, 200) << time.Error;
  EXPECT_EQ(time.Headers.Get("X-Masterdata-Version"),
            std::to_string(City.Town.MasterdataVersion()));
  // A request without a body must reach the city as one without a body, not as one with an empty
  // body.
  EXPECT_FALSE(City.Town.Script().Requests("/system/time/get").at(0).Body);

  // Three million carriage returns would come out changed if anything on the way touched line
  // ends.
  const std::string form = "--x\r\nContent-Disposition: form-data; name=\"data\"\r\n\r\n" +
                           std::string(3'000'000, '\r') + "\r\n--x--\r\n";
  const std::string token = City.NewClient().SignUp("mio").Token;
  const auto upload = Fetch({.Method = "POST",
                             .Url = "/content/upload",
                             .Headers = {{"Content-Type", "multipart/form-data; boundary=x"},
                                         {"Authorization", "Bearer " + token}},
                             .Body = form});
  EXPECT_EQ(upload.Status, 400) << "there is no version in it";
  const auto received = City.Town.Script().Requests("/content/upload").at(0);
  EXPECT_EQ(received.Headers.Get("Content-Type"), "multipart/form-data; boundary=x");
  // Compared inside EXPECT_TRUE, because EXPECT_EQ would print megabytes when it fails.
  EXPECT_TRUE(received.Body == form);
}

TEST_F(CityServerTest, ServesRangesOfFiles) {
  City.Town.Host().Put("/assets/builds/one.bundle", "0123456789");
  // The file has bytes 0 to 9. "-3" asks for the last three, 7 to 9, and "8-99" is cut to 8 to 9.
  // A start at 10 lies behind the end and gives 416, while two ranges at once are answered with
  // the whole file.
  const struct {
    const char* Range;
    int Status;
    const char* Body;
    const char* ContentRange;
  } cases[] = {{"bytes=4-", 206, "456789", "bytes 4-9/10"}, {"bytes=2-3", 206, "23", "bytes 2-3/10"},
               {"bytes=-3", 206, "789", "bytes 7-9/10"},    {"bytes=8-99", 206, "89", "bytes 8-9/10"},
               {"bytes=10-", 416, "", "bytes */10"},        {"bytes=1-2,5-6", 200, "0123456789", ""}};
  for (const auto& each : cases) {
    const auto part = Fetch({.Url = "/assets/builds/one.bundle", .Headers = {{"Range", each.Range}}});
    EXPECT_EQ(part.Status, each.Status) << each.Range;
    EXPECT_EQ(part.Body, each.Body) << each.Range;
    EXPECT_EQ(part.Headers.Get("Content-Range"), each.ContentRange) << each.Range;
  }
}

TEST_F(CityServerTest, LargeBodiesDontFillTheMemory) {
  const std::string token = City.NewClient().SignUp("mio").Token;
  // Sent in chunks, so no length announces the 65 MiB. The server has to count while they come in,
  // and breaks off the connection.
  const HttpRequest inPieces{
      .Method = "POST",
      .Url = "/content/upload",
      .Headers = {{"Transfer-Encoding", "chunked"}, {"Authorization", "Bearer " + token}},
      .Body = std::string(65 << 20, 'a')};
  EXPECT_EQ(Fetch(inPieces).Result, HttpResult::ConnectionError);
  EXPECT_EQ(Fetch({.Url = "/", .Headers = {{"Cookie", std::string(60'000, 'a')}}}).Status, 431);

  // These go straight to the city, past the server's own limits. The script keeps a record of
  // requests, and after four of 7 MiB it holds only two entries.
  const HttpRequest upload{.Method = "POST", .Url = "/nowhere", .Body = std::string(7 << 20, 'a')};
  for (int i = 0; i < 4; ++i) EXPECT_EQ(City.Town.Handle(upload).Status, 404);
  EXPECT_EQ(City.Town.Script().Requests().size(), 2u);
}

TEST_F(CityServerTest, AStrangersUploadIsRefusedBeforeItComesIn) {
  // Only the head of each request is sent, so an answer proves that the server didn't wait for the
  // body. The token is wrong everywhere: 9,000,000 bytes give 413 and not 401, so the size is
  // judged first. An unknown path gives 404 whatever the size.
  const std::tuple<const char*, int, const char*> cases[] = {
      {"/content/upload", 8'000'000, "401"},
      {"/content/upload", 9'000'000, "413"},
      {"/avatar-service/storage/no-policy", 8'000'000, "403"},
      {"/avatar-service/v1/upload/kelmor_avatar/policies", 2'000, "413"},
      {"/nowhere", 30'000'000, "404"},
      {"/nowhere", 1, "404"}};
  for (const auto& [path, size, status] : cases) {
    Dawdler stranger(Server.Port(),
                     std::string("POST ") + path +
                         " HTTP/1.1\r\nHost: localhost\r\nAuthorization: Bearer no\r\n"
                         "Content-Length: " +
                         std::to_string(size) + "\r\n\r\n");
    EXPECT_EQ(stranger.Hear(), std::string("HTTP/1.1 ") + status) << path << size;
  }
}

TEST_F(CityServerTest, ALineThatIsNoHeaderEndsNothing) {
  // Nor does a second length, of which others might believe the other.
  for (const char* line :
       {"a b: c", "(a): b", "\x01: b", "\xff\xfe: b",
        "Content-Length: 90000000000\r\nContent-Length: 5",
        "Content-Length: 5\r\nTransfer-Encoding: chunked"}) {
    Dawdler stranger(Server.Port(),
                     std::string("GET / HTTP/1.1\r\nHost: localhost\r\n") + line + "\r\n\r\n");
    EXPECT_EQ(stranger.Hear(), "HTTP/1.1 400") << line;
  }
  // The refused requests have cost the server nothing: it still answers others.
  EXPECT_EQ(Fetch({.Url = "/id/signin"}).Status, 200);
}

TEST(FailingHandlerTest, TheServerGoesOn) {
  // Each request makes the handler throw. The second round shows that the server has outlived the
  // first exception.
  const HttpServer server({},
                          [](const HttpRequest&) -> HttpServer::Answer { throw std::bad_alloc(); });
  for (int i = 0; i < 2; ++i) {
    Dawdler guest(server.Port(), "GET / HTTP/1.1\r\nHost: localhost\r\n\r\n");
    EXPECT_EQ(guest.Hear(), "HTTP/1.1 500");
  }
}

TEST(CrowdedServerTest, WhoTakesMostGivesWayToOthers) {
  // Two ways to hold a connection without finishing: a head that never ends, and a body that is
  // announced but never sent.
  const char* unfinished[] = {"GET / HTTP/1.1\r\nX: ",
                              "POST / HTTP/1.1\r\nHost: localhost\r\nContent-Length: 1000000\r\n\r\n"};
  for (const char* beginning : unfinished) {
    const HttpServer server({.RoomForBodies = 4 << 20, .MostConnections = 32},
                            [](const HttpRequest& request) {
                              return HttpServer::Answer{HttpResponse::Answer(
                                  200, std::to_string(request.Body.value_or("").size()))};
                            });
    // A deque leaves its elements where they are when it grows. A vector would copy them, and the
    // destructor of each copied Dawdler would close a socket still in use.
    std::deque<Dawdler> crowd;
    for (int i = 0; i < 32; ++i) crowd.emplace_back(server.Port(), beginning, 2 + i % 4);
    JobQueue queue;
    CurlHttpClient client{queue.Post()};
    std::optional<HttpResponse> answer;
    client.Send({.Method = "POST",
                 .Url = "http://localhost:" + std::to_string(server.Port()),
                 .Body = std::string(500'000, 'a')},
                [&](HttpResponse response) { answer = std::move(response); });
    ASSERT_TRUE(queue.RunUntil([&] { return answer.has_value(); }));
    EXPECT_EQ(answer->Body, "500000") << beginning;
  }
}

TEST(CrowdedServerTest, RequestsThatWaitForAWorkerKeepNobodyOut) {
  std::atomic<bool> isOver = false;
  // Logins are classed as password work and held in the handler until isOver. The 200 that follow,
  // forty from each of five addresses, are far more than the 32 connections allowed.
  const HttpServer server({.MostConnections = 32,
                           .EffortOf =
                               [](const HttpRequest& request) {
                                 return request.Url.ends_with("/login") ? Effort::Password : Effort::Little;
                               }},
                          [&](const HttpRequest& request) {
                            while (request.Url.ends_with("/login") && !isOver) usleep(1000);
                            return HttpServer::Answer{HttpResponse::Answer(200, "")};
                          });
  // Declared after the server, so it runs before the server ends. Otherwise the held logins would
  // loop on while the server is being taken down.
  const AtEnd end([&] { isOver = true; });
  std::deque<Dawdler> crowd;
  for (int i = 0; i < 200; ++i)
    crowd.emplace_back(server.Port(), "GET /login HTTP/1.1\r\nHost: localhost\r\n\r\n", 2 + i % 5);
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  const std::string url = "http://localhost:" + std::to_string(server.Port());
  EXPECT_EQ(SendAndWait(client, {.Url = url, .TimeoutSeconds = 10}).Status, 200);
}

TEST(CrowdedServerTest, WhatIsAnnouncedTakesNoRoomBeforeItComes) {
  const HttpServer server({.RoomForBodies = 4 << 20}, [&](const HttpRequest& request) {
    return HttpServer::Answer{HttpResponse::Answer(200, std::to_string(request.Body->size()))};
  });
  const std::string announcement =
      "POST / HTTP/1.1\r\nHost: localhost\r\nContent-Length: 1000000\r\n\r\n";
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  // First six guests announce 1,000,000 bytes each and send none: that is more than the 4 MiB of
  // room, yet a body of 3,000,000 must fit. Then each has sent 900,000, together 5,400,000 and so
  // too much by itself, and a body of 800,000 must still get through.
  for (const std::size_t sent : {0, 900'000}) {
    std::deque<Dawdler> crowd;
    for (int i = 0; i < 6; ++i)
      crowd.emplace_back(server.Port(), announcement + std::string(sent, 'a'), 2 + i);
    const std::size_t size = sent ? 800'000 : 3'000'000;
    std::optional<HttpResponse> answer;
    client.Send({.Method = "POST",
                 .Url = "http://localhost:" + std::to_string(server.Port()),
                 .Body = std::string(size, 'a'),
                 .TimeoutSeconds = 10},
                [&](HttpResponse response) { answer = std::move(response); });
    ASSERT_TRUE(queue.RunUntil([&] { return answer.has_value(); }));
    EXPECT_EQ(answer->Body, std::to_string(size));
  }
}

// None of them has more than the others when the room is full.
TEST(CrowdedServerTest, UploadsThatComeInSideBySideDontAllWait) {
  // The room is 4,194,304 bytes. Five times 800,000 fits into it, five times 1,000,000 doesn't, so
  // the last pieces overfill it while all five stand level.
  const HttpServer server({.RoomForBodies = 4 << 20}, [](const HttpRequest&) {
    return HttpServer::Answer{HttpResponse::Answer(200, "")};
  });
  std::deque<Dawdler> singers;
  for (int i = 0; i < 5; ++i) {
    singers.emplace_back(server.Port(),
                         "POST / HTTP/1.1\r\nHost: localhost\r\nContent-Length: 1000000\r\n\r\n" +
                             std::string(800'000, 'a'),
                         2 + i);
  }
  // Gives the first parts time to come in, so that no upload is complete before the others have
  // taken their share.
  usleep(200'000);
  for (Dawdler& each : singers) each.Say(std::string(200'000, 'a'));
  const auto isStored = [](Dawdler& each) { return each.Hear() == "HTTP/1.1 200"; };
  // Giving up one upload makes room for the other four. Hear returns an empty string for a
  // connection that was closed, so that one isn't counted.
  EXPECT_EQ(std::ranges::count_if(singers, isStored), 4);
}

TEST(CrowdedServerTest, WhoAsksForMuchLeavesWorkersToOthers) {
  std::atomic<int> working = 0;
  std::atomic<bool> isOver = false;
  // Counts the requests for /much that have reached a worker, and keeps them there until isOver.
  const HttpServer server({}, [&](const HttpRequest& request) {
    working += request.Url.ends_with("/much");
    while (request.Url.ends_with("/much") && !isOver) usleep(1000);
    return HttpServer::Answer{HttpResponse::Answer(200, "")};
  });
  std::deque<Dawdler> greedy;
  for (int i = 0; i < 40; ++i)
    greedy.emplace_back(server.Port(), "GET /much HTTP/1.1\r\nHost: localhost\r\n\r\n", 2);
  while (working < 4) usleep(1000);
  // Four are at work by now. The pause gives a fifth from the same address time to start, which
  // the count of 4 further down would show.
  usleep(100'000);
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  bool isAnswered = false;
  client.Send({.Url = "http://localhost:" + std::to_string(server.Port()) + "/little"},
              [&](HttpResponse) { isAnswered = true; });
  EXPECT_TRUE(queue.RunUntil([&] { return isAnswered; }));
  EXPECT_EQ(working, 4);
  // Has to come before the answers are read, because the handlers wait for it. All forty are
  // answered in the end: those beyond four were waiting, not refused.
  isOver = true;
  for (Dawdler& each : greedy) EXPECT_EQ(each.Hear(), "HTTP/1.1 200");
}

TEST(CrowdedServerTest, TheUploadsOfAFamilyWaitForEachOther) {
  std::atomic<int> together = 0, most = 0;
  const HttpServer server({.RoomForBodies = 4 << 20}, [&](const HttpRequest&) {
    // Records how many requests were ever in the handler at once. The pause after it is long
    // enough for a second one to overlap if the server let it in.
    most = std::max<int>(most, ++together);
    usleep(100'000);
    --together;
    return HttpServer::Answer{HttpResponse::Answer(200, "")};
  });
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  int stored = 0;
  // All four come from one address. Their 3,200,000 bytes would fit into the 4 MiB together, so it
  // isn't a full room that makes them take turns.
  for (int i = 0; i < 4; ++i) {
    client.Send({.Method = "POST",
                 .Url = "http://localhost:" + std::to_string(server.Port()),
                 .Body = std::string(800'000, 'a')},
                [&](const HttpResponse& answer) { stored += answer.Status == 200; });
  }
  EXPECT_TRUE(queue.RunUntil([&] { return stored == 4; }));
  EXPECT_EQ(most, 1);
}

TEST_F(CityServerTest, ConnectionsThatWaitKeepNobodyOut) {
  std::deque<Dawdler> idle;
  // These 64 unfinished requests come from the same address as the client, which then adds three
  // that the city never answers. An ordinary request must still succeed within five seconds.
  for (int i = 0; i < 64; ++i) idle.emplace_back(Server.Port());
  City.Town.Script().Always("/never", CityScript::Late(INFINITY));
  for (int i = 0; i < 3; ++i) Client.Send({.Url = Server.Url() + "/never"}, [](HttpResponse) {});
  EXPECT_EQ(Fetch({.Url = "/service/from11000/service_status.json", .TimeoutSeconds = 5}).Status,
            200);
}

TEST(DownloadTest, WhoReadsNothingFillsNoMemoryAndHoldsUpNobody) {
  constexpr std::size_t Large = 2 << 20;
  std::atomic<int> answers = 0;
  // There is room for three large answers, while the idle guests ask for forty, 80 MiB in all.
  const HttpServer server({.RoomForAnswers = 3 * Large}, [&](const HttpRequest& request) {
    ++answers;
    return HttpServer::Answer{
        HttpResponse::Answer(200, std::string(request.Url.ends_with("/large") ? Large : 1, 'a'))};
  });
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  // Sends one request and waits for its end. Returns the size of the body, or 0 if no answer came.
  const auto ask = [&](const char* method, const char* path) {
    std::optional<HttpResponse> answer;
    client.Send({.Method = method,
                 .Url = "http://localhost:" + std::to_string(server.Port()) + path,
                 .TimeoutSeconds = 20},
                [&](HttpResponse response) { answer = std::move(response); });
    EXPECT_TRUE(queue.RunUntil([&] { return answer.has_value(); }));
    return answer ? answer->Body.size() : 0;
  };
  for (const std::string method : {"GET", "POST"}) {
    SCOPED_TRACE(method);
    answers = 0;
    std::deque<Dawdler> idle;
    for (int i = 0; i < 40; ++i) {
      idle.emplace_back(server.Port(), method + " /large HTTP/1.1\r\nHost: localhost\r\n\r\n",
                        2 + i % 2);
    }
    while (answers < 40) usleep(1000);
    // The idle guests have all been through the handler and read nothing. Forty calls and these
    // three make 43, so the limit of 50 leaves seven for answers that had to be made again.
    EXPECT_EQ(ask("GET", "/small"), 1u);
    EXPECT_EQ(ask("GET", "/large"), Large);
    EXPECT_EQ(ask("POST", "/large"), Large);
    // Those that wait ask again only when there is room.
    EXPECT_LE(answers, 50);
  }
}

TEST(DownloadTest, ARefusedUploadTakesNoDownloadsFromItsAddress) {
  std::atomic<int> answers = 0;
  const HttpServer server(
      {.Refusal =
           [](const HttpRequest&) {
             // The refusal's own body is larger than a download, so it would weigh most if it were
             // counted against the address like one.
             return HttpResponse::Answer(403, std::string(17 << 20, 'a'));
           }},
      [&](const HttpRequest&) {
        ++answers;
        return HttpServer::Answer{HttpResponse::Answer(200, std::string(16 << 20, 'a'))};
      });
  const char* get = "GET / HTTP/1.1\r\nHost: localhost\r\n\r\n";
  Dawdler idle(server.Port(), get);
  while (answers == 0) usleep(1000);
  {
    // The announced body is never sent. The guest reads twelve bytes of the refusal and leaves
    // with the rest unread.
    Dawdler refused(server.Port(),
                    "POST / HTTP/1.1\r\nHost: localhost\r\nContent-Length: 20000\r\n\r\n");
    EXPECT_EQ(refused.Hear(), "HTTP/1.1 403");
  }
  // Lets the server notice that the refused guest has gone. The idle download from the same
  // address is still open when the next one asks.
  usleep(100'000);
  EXPECT_EQ(Dawdler(server.Port(), get).Hear(), "HTTP/1.1 200");
}

// Many who have just come, behind one address: whose answer is still on its way is not idle.
TEST(DownloadTest, AHouseFullOfPeopleGetsAllItsPictures) {
  const std::string picture(100'000, 'a');
  // Room for twelve pictures, while one client asks for two hundred. All must arrive, and whole: a
  // connection given up to make room would show in either count.
  const HttpServer server({.RoomForAnswers = 12 * picture.size()}, [&](const HttpRequest&) {
    return HttpServer::Answer{HttpResponse::Answer(200, picture)};
  });
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  int answers = 0, whole = 0;
  constexpr int Pictures = 200;
  for (int i = 0; i < Pictures; ++i) {
    client.Send({.Url = "http://localhost:" + std::to_string(server.Port())},
                [&](const HttpResponse& response) {
                  ++answers;
                  whole += response.Body == picture;
                });
  }
  EXPECT_TRUE(queue.RunUntil([&] { return answers == Pictures; }));
  EXPECT_EQ(whole, Pictures);
}

// After an update, over slow lines.
TEST(DownloadTest, AHouseFullOfPeopleGetsTheTablesAtOnce) {
  TestCity city;
  const CityServer server(city.Town, {.Http = {.RoomForAnswers = 1 << 20}});
  const char* ask =
      "GET /system/masterdata/get HTTP/1.1\r\nHost: localhost\r\nX-Client-Version: 1.0.0\r\n\r\n";
  std::deque<Dawdler> guests;
  for (int i = 0; i < 60; ++i) guests.emplace_back(server.Port(), ask);
  // Nobody reads before all sixty have asked, and then each reads only the status. So the later
  // guests can't depend on the earlier ones having taken their whole answer.
  for (Dawdler& guest : guests) EXPECT_EQ(guest.Hear(), "HTTP/1.1 200");
}

TEST(SlowLineTest, ALongFilmArrives) {
  // The test program itself serves as a large file that is there anyway, cut to its first 16 MiB.
  const FileSlice film = FileSlice::Open("/proc/self/exe")->Part(0, 16 << 20);
  const HttpServer server({.DeadlineSeconds = 0.01}, [&](const HttpRequest&) {
    HttpResponse response = HttpResponse::Answer(200);
    response.File = film;
    return HttpServer::Answer{std::move(response)};
  });
  Dawdler guest(server.Port(), "GET / HTTP/1.1\r\nHost: localhost\r\nConnection: close\r\n\r\n");
  // The guest reads nothing for half a second, fifty times the deadline. The deadline must not cut
  // off an answer that is on its way.
  usleep(500'000);
  std::size_t bytes = 0;
  // The request asks to close the connection, so an empty piece marks the end of the answer. The
  // count includes the head, which is why it must exceed the size of the film.
  for (std::string some = guest.Hear(); !some.empty(); some = guest.Hear(1 << 20)) bytes += some.size();
  EXPECT_GT(bytes, film.Size());
}

// An app that joins while others behind its address download a large file.
TEST(DownloadTest, FilesTakeNoRoomFromOthers) {
  const FileSlice file = FileSlice::Open("/proc/self/exe")->Part(0, 16 << 20);
  // The file is sixteen times as large as the room for answers. It may not count against that
  // room, or forty guests who read nothing would leave none for the client.
  const HttpServer server({.RoomForAnswers = 1 << 20}, [&](const HttpRequest&) {
    HttpResponse response = HttpResponse::Answer(200);
    response.File = file;
    return HttpServer::Answer{std::move(response)};
  });
  std::deque<Dawdler> idle;
  for (int i = 0; i < 40; ++i) idle.emplace_back(server.Port()).Finish();
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  const HttpResponse answer =
      SendAndWait(client, {.Url = "http://localhost:" + std::to_string(server.Port())});
  EXPECT_TRUE(answer.Body == file.Bytes());
}

// An operator copies a new film over the old one.
TEST(DownloadTest, NobodyWaitsForWhatIsCutOff) {
  const TemporaryFolder folder;
  const HttpServer server({}, [&](const HttpRequest&) {
    HttpResponse response = HttpResponse::Answer(200);
    // The temporary stream closes at the end of the statement, so the file is complete when it is
    // opened. Afterwards it shrinks to 1000 bytes, and the length taken at the opening can't be
    // kept.
    std::ofstream(folder / "film") << std::string(1 << 20, 'a');
    response.File = FileSlice::Open(folder / "film");
    std::filesystem::resize_file(folder / "film", 1000);
    return HttpServer::Answer{std::move(response)};
  });
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  const HttpResponse answer =
      SendAndWait(client, {.Url = "http://localhost:" + std::to_string(server.Port())});
  // The client must learn that the rest won't come, by a broken connection instead of an endless
  // wait.
  EXPECT_TRUE(answer.Result == HttpResult::ConnectionError);
}

TEST(SlowWorkTest, PasswordsHoldUpNobodyElse) {
  CityOptions options = TestCityOptions();
  // Makes each guess costly enough that 64 of them keep the server busy for a while.
  options.PasswordRounds = 100'000;
  City city(options);
  const CityServer server(city);
  JobQueue queue;
  CurlHttpClient client{queue.Post()};
  std::size_t refused = 0;
  constexpr std::size_t Guesses = 64;
  for (std::size_t i = 0; i < Guesses; ++i) {
    client.Send({.Method = "POST",
                 .Url = server.Url() + "/user/login",
                 .Headers = {{"X-Client-Version", "1.0.0"}, {"Content-Type", "application/json"}},
                 .Body = ToJson(TestCity::Client::GuestLogin(std::to_string(i), "guess"))},
                [&](HttpResponse) { ++refused; });
  }
  // The first refusal shows that the guesses are being worked on. Only then is the page asked for,
  // and it must come before half of the guesses are done.
  EXPECT_TRUE(queue.RunUntil([&] { return refused > 0; }));
  bool isAnswered = false;
  client.Send({.Url = server.Url() + "/id/signin"}, [&](HttpResponse) { isAnswered = true; });
  EXPECT_TRUE(queue.RunUntil([&] { return isAnswered; }));
  EXPECT_LT(refused, Guesses / 2);
}

TEST_F(CityServerTest, ARequestThatTricklesMeetsItsDeadline) {
  const CityServer strict(City.Town, {.Http = {.DeadlineSeconds = 0.2}});
  Dawdler dawdler(strict.Port());
  int bytes = 0;
  // One byte every 20 ms would take ten seconds for all 500, while the deadline is 0.2 seconds.
  // Bytes that keep coming must not extend it for a head; Say turns false when the server has
  // closed.
  while (bytes < 500 && dawdler.Say("a")) {
    ++bytes;
    usleep(20'000);
  }
  EXPECT_LT(bytes, 500);
}

TEST(SlowLineTest, ALongUploadArrives) {
  // Ten pieces with pauses of 0.15 seconds take 1.5 seconds, six times the deadline, though no
  // single pause reaches it. Unlike a head that trickles, a body that makes progress gets its
  // time.
  const HttpServer server({.DeadlineSeconds = 0.25}, [](const HttpRequest& request) {
    return HttpServer::Answer{HttpResponse::Answer(request.Body->size() == 100'000 ? 200 : 400, "")};
  });
  Dawdler singer(server.Port(), "POST / HTTP/1.1\r\nHost: localhost\r\nContent-Length: 100000\r\n\r\n");
  for (int i = 0; i < 10; ++i) {
    EXPECT_TRUE(singer.Say(std::string(10'000, 'a')));
    usleep(150'000);
  }
  EXPECT_EQ(singer.Hear(), "HTTP/1.1 200");
}

TEST_F(CityServerTest, AnswersOnlyToItsOwnNamesAndOnAPortOfItsOwn) {
  // A different port behind the right name is accepted. The last case begins like the own name,
  // but in a URL everything before the @ is user data and the host is what follows.
  const std::pair<const char*, int> cases[] = {
      {"localhost:80", 200}, {"evil.example", 421}, {"localhost:1@evil.example", 421}};
  for (const auto& [host, status] : cases) {
    EXPECT_EQ(Fetch({.Url = "/id/signin", .Headers = {{"Host", host}}}).Status, status) << host;
  }
  // A port that is already in use must be an error at the start.
  EXPECT_THROW(CityServer(City.Town, {.Http = {.Port = Server.Port()}}), std::runtime_error);
}

TEST(OwnCityTest, ItsUserMayAlsoCallItByAnAddressOfIPv6) {
  TestCity city;
  const CityServer server(city.Town, {.Http = {.IsOnlyForThisUser = true}});
  JobQueue queue;
  CurlHttpClient client(queue.Post());
  // The IPv4 loopback address written as an IPv6 one. The server has to recognise the same user
  // behind this form too; the Host header is a plain name, so that only the connection is tested.
  const std::string url = "http://[::ffff:127.0.0.1]:" + std::to_string(server.Port());
  EXPECT_EQ(SendAndWait(client, {.Url = url + "/id/signin", .Headers = {{"Host", "localhost"}}}).Status,
            200);
}

TEST(OwnCityTest, OtherUsersOfTheMachineGetNoAnswer) {
  TestCity city;
  const CityServer server(city.Town, {.Http = {.IsOnlyForThisUser = true}});
  const std::string question =
      "POST /system/time/get HTTP/1.1\r\nHost: localhost\r\nX-Client-Version: 1.0.0\r\n"
      "Content-Length: 0\r\n\r\n";
  EXPECT_EQ(Dawdler(server.Port(), question).Hear(), "HTTP/1.1 200");
  if (geteuid() != 0) GTEST_SKIP() << "only the administrator can act as somebody else";
  // On Linux a new socket belongs to the file system user of the thread that makes it. The call
  // changes this thread alone, so the server's threads keep their user while the guests become
  // somebody else's.
  setfsuid(65534);
  const AtEnd back([] { setfsuid(0); });
  for (int i = 0; i < 5; ++i) {
    EXPECT_EQ(Dawdler(server.Port(), question).Hear(), "HTTP/1.1 403");
    // Gone before anybody can see whose it was.
    Dawdler(server.Port(), question);
  }
  // Time for a request of those who left at once to reach the city. The one recorded is the first
  // question, which came from the own user.
  std::this_thread::sleep_for(std::chrono::milliseconds(200));
  EXPECT_EQ(city.Town.Script().Requests().size(), 1u);
}

TEST_F(CityServerTest, ItsAddressesHaveItsOwnPort) {
  // Twenty thousand zeros before the 1 are still a number, but a very long one. The address that
  // the city sees must be built with the server's own port, not with what the guest wrote.
  const std::string other = "localhost:" + std::string(20'000, '0') + "1";
  EXPECT_EQ(Fetch({.Url = "/id/signin", .Headers = {{"Host", other}}}).Status, 200);
  EXPECT_EQ(City.Town.Script().Requests().back().Url,
            "http://localhost:" + std::to_string(Server.Port()) + "/id/signin");
  Dawdler stranger(Server.Port(), "GET @evil.example/ HTTP/1.1\r\nHost: localhost\r\n\r\n");
  EXPECT_EQ(stranger.Hear(), "HTTP/1.1 400");
}

TEST_F(CityServerTest, TellsItsHostWhyGuestsDontComeIn) {
  // Returns the message with which the server refuses to start, or an empty string if it starts.
  const auto refusal = [&](const char* address) {
    try {
      CityServer server(City.Town, {.Http = {.Address = address}});
      return std::string();
    } catch (const std::runtime_error& error) {
      return std::string(error.what());
    }
  };
  EXPECT_THAT(refusal("192.0.2.1"), testing::HasSubstr("192.0.2.1 is no address of this machine"));
  EXPECT_THAT(refusal("city.example"), testing::HasSubstr("city.example is no IPv4 address"));

  // The server lives in a block of its own, so that it has ended, and written what it writes at
  // its end, before the log is read.
  testing::internal::CaptureStderr();
  {
    CityServer server(City.Town);
    const std::string url = server.Url() + "/id/signin";
    for (int i = 0; i < 3; ++i)
      FetchPage({.Url = url, .Headers = {{"Host", "city\x1B[2J.example"}}});
    for (int i = 0; i < 100; ++i)
      FetchPage({.Url = url, .Headers = {{"Host", std::to_string(i) + ".example"}}});
  }
  const std::string log = testing::internal::GetCapturedStderr();
  // The escape character is left out of the log, where a terminal would obey it. Repeats of one
  // name are drawn together into a count, and a hundred different names must stay below thirty
  // lines.
  EXPECT_THAT(log, testing::HasSubstr("city[2J.example; --name lets guests in by a host name\n"));
  EXPECT_THAT(log, testing::HasSubstr("by a host name (3 times)\n"));
  EXPECT_LT(std::ranges::count(log, '\n'), 30);
}

TEST_F(CityServerTest, AFaultIsWrittenDown) {
  const ExpectedLog log("/user/heartbeat failed: ");
  const std::string token = City.NewClient().SignUp("mio").Token;
  // With the column renamed, the heartbeat's statement fails inside the city. The guest gets a
  // 500, and the log names the path.
  City.Town.Edit(
      [](Database& db) { db.Script("ALTER TABLE accounts RENAME COLUMN last_seen TO seen"); });
  EXPECT_EQ(
      Fetch({.Method = "POST",
             .Url = "/user/heartbeat",
             .Headers = {{"X-Client-Version", "1.0.0"}, {"Authorization", "Bearer " + token}}})
          .Status,
      500);
}

TEST(StaticHostTest, AnOperatorsFilmIsServedBesideThoseOfTheStudio) {
  const TemporaryFolder folder;
  // Each file contains its own path, so the body tells which folder it came from.
  for (const char* file : {"own/films/party", "made/evening"}) {
    const std::filesystem::path path = folder / file;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << file;
  }
  StaticHost host;
  // Both prefixes match an address below /films/. What one folder doesn't have is looked for in
  // the other, and only a file missing from both gives no response.
  host.AddFolder("/", folder / "own");
  host.AddFolder("/films/", folder / "made");
  const auto get = [&](const char* address) {
    auto response = host.Serve({.Method = "GET"}, address);
    if (response) response->KeepFile();
    return response ? response->Body : "none";
  };
  EXPECT_EQ(get("/films/evening"), "made/evening");
  EXPECT_EQ(get("/films/party"), "own/films/party");
  EXPECT_EQ(get("/films/other"), "none");
}

class CertificateTest : public testing::Test {
 protected:
  // Makes a self-signed certificate with this name, valid for a day, and writes it and its key
  // over the previous pair.
  void Renew(const std::string& name) {
    const std::string command =
        "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 -nodes -days 1"
        " -subj /CN=" +
        name + " -keyout " + Files.Key + " -out " + Files.Certificate + " 2> /dev/null";
    ASSERT_EQ(std::system(command.c_str()), 0);
  }

  const TemporaryFolder Folder;
  // Must stay below Folder, which its initialisers use.
  const HttpServerOptions Files{.Certificate = Folder / "certificate", .Key = Folder / "key"};
};

TEST_F(CertificateTest, ARenewedOneIsShownWithoutARestart) {
  Renew("first");
  TestCity city;
  const CityServer server(city.Town, {.Http = Files});
  // Opens a new connection each time and returns the subject of the certificate it is shown, or
  // "nothing" if there is none.
  const auto shown = [&] {
    const std::string command =
        "openssl s_client -connect 127.0.0.1:" + std::to_string(server.Port()) +
        " < /dev/null 2> /dev/null | openssl x509 -noout -subject";
    std::FILE* answer = popen(command.c_str(), "r");
    char line[100] = "";
    const bool isRead = std::fgets(line, sizeof line, answer) != nullptr;
    pclose(answer);
    return isRead ? std::string(line) : "nothing";
  };
  EXPECT_EQ(shown(), "subject=CN = first\n");
  Renew("second");
  EXPECT_EQ(shown(), "subject=CN = second\n");
  {
    const ExpectedLog log("can't be used with the key");
    // The key is now broken while the certificate is still the second one. A running server goes
    // on with the last pair that worked, but a new one has nothing to fall back on and must not
    // start.
    std::ofstream(Files.Key) << "half a k";
    EXPECT_EQ(shown(), "subject=CN = second\n");
  }
  EXPECT_THROW(CityServer(city.Town, {.Http = Files}), std::runtime_error);
}

TEST_F(CertificateTest, WhoOnlyGreetsHoldsUpNobody) {
  using namespace std::string_view_literals;
  // The sv ending keeps the full length: the text contains zero bytes, at the first of which a
  // plain C string would end.
  constexpr std::string_view greeting =
      "\x16\x03\x01\0\x49\x01\0\0\x45\x03\x03"
      "32 bytes that should be random.."
      "\0\0\x02\xC0\x2B\x01\0\0\x1A\0\x0A\0\x04\0\x02\0\x17\0\x0B\0\x02\x01\0"
      "\0\x0D\0\x04\0\x02\x04\x03\0\x17\0\0"sv;
  Renew("city");
  const HttpServer server(Files, [](const HttpRequest&) { return HttpServer::Answer(); });

  const Dawdler silent(server.Port(), greeting.substr(0, 3));
  // std::clock counts the processor time of the whole program, the server's threads included. Over
  // half a second of waiting it must stay below a fifth of a second, so the server may not poll in
  // a loop.
  const std::clock_t spent = std::clock();
  usleep(500'000);
  EXPECT_LT(std::clock() - spent, CLOCKS_PER_SEC / 5);

  const auto start = std::chrono::steady_clock::now();
  std::deque<Dawdler> crowd;
  for (int i = 0; i < 60; ++i) crowd.emplace_back(server.Port(), greeting, 2);
  // Sixty greetings from one address are already there, and one from another address is still
  // answered. The crowd gets its answers too, but all of it together takes at least 350 ms, so one
  // address can't have them as fast as it likes.
  EXPECT_EQ(Dawdler(server.Port(), greeting, 3).Hear().substr(0, 3), "\x16\x03\x03");
  for (Dawdler& each : crowd) EXPECT_EQ(each.Hear().substr(0, 3), "\x16\x03\x03");
  EXPECT_GT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(350));
  // The server ends while others wait for their turn.
  for (int i = 0; i < 60; ++i) crowd.emplace_back(server.Port(), greeting, 2);
}

TEST_F(CityServerTest, TheBrowserWindowSeesTheWayBackToTheApp) {
  // The page comes back as the redirect itself, not followed, so the address of the app can be
  // read from it unchanged.
  const HttpResponse page = FetchPage({.Url = Server.Url() + "/id/signout?targeturl=kelmor://bye"});
  EXPECT_EQ(page.Headers.Get("Location"), "kelmor://bye");
}

TEST_F(CityServerTest, PlaysTroubleByTheScript) {
  CityScript& script = City.Town.Script();
  const HttpRequest status{.Url = "/service/from11000/service_status.json"};
  // Each Once serves a single request, in the order given: a broken connection, a 502, then a
  // delay of 0.05 seconds that still ends in a 200. The fourth request finds nothing left and is
  // answered normally.
  script.Once(status.Url, CityScript::NoConnection());
  script.Once(status.Url, CityScript::Status(502));
  script.Once("*", CityScript::Late(0.05));
  EXPECT_EQ(Fetch(status).Result, HttpResult::ConnectionError);
  EXPECT_EQ(Fetch(status).Status, 502);
  EXPECT_EQ(Fetch(status).Status, 200);
  EXPECT_EQ(Fetch(status).Status, 200);

  script.Always("*", CityScript::Late(INFINITY));
  HttpRequest impatient = status;
  // The city will never answer, so the client's own limit of one second ends the wait. Five
  // requests are recorded in the end, including those that got no answer.
  impatient.TimeoutSeconds = 1;
  EXPECT_EQ(Fetch(impatient).Result, HttpResult::ConnectionError);
  EXPECT_EQ(script.Requests(status.Url).size(), 5u);
}

}  // namespace

}  // namespace Zorvan
