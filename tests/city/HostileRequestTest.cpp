#include "app/api/ops/karaoke/KaraokeApi.h"
#include "city/server/AllOperations.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

namespace {

class HostileRequestTest : public testing::Test {
 protected:
  HttpResponse Send(const std::string& method, const std::string& path,
                    std::optional<std::string> body = {}, const std::string& token = {},
                    const std::string& type = "application/json") {
    HttpRequest request{.Method = method,
                        .Url = "http://city.test" + path,
                        .Headers = {{"X-Client-Version", "1.0.0"}, {"Content-Type", type}},
                        .Body = std::move(body)};
    if (!token.empty()) request.Headers.Set("Authorization", "Bearer " + token);
    return City.Town.Handle(request);
  }

  // How many rows each table has.
  std::string Snapshot() {
    std::string text;
    City.Town.Edit([&](Database& db) {
      for (const auto& table : db.All("SELECT name FROM sqlite_master WHERE type = 'table' "
                                      "AND name NOT LIKE 'sqlite%' ORDER BY name")) {
        const std::string name = table.Text("name");
        text += name + " " + std::to_string(db.Number("SELECT count(*) FROM " + name)) + "\n";
      }
    });
    return text;
  }

  TestCity City;
};

TEST_F(HostileRequestTest, AnswersWithTheRightStatus) {
  const std::string token = City.NewClient().SignUp("a").Token;
  const std::string flags = "/system/flag/get";
  const struct {
    const char* Method;
    std::string Path;
    std::optional<std::string> Body;
    std::string Token;
    int Status;
  } cases[] = {
      {"GET", "/nowhere", {}, {}, 404},
      {"POST", "/nowhere", "{}", {}, 404},
      {"PUT", flags, "{}", token, 405},
      {"GET", flags, {}, token, 405},
      {"POST", flags, R"({"flags":[]})", {}, 401},
      {"POST", flags, R"({"flags":[]})", "' OR 1=1 --", 401},
      {"POST", flags, {}, token, 400},
      {"POST", flags, "", token, 400},
      {"POST", flags, "null", token, 400},
      {"POST", flags, "{}", token, 400},
      {"POST", flags, R"({"flags":7})", token, 400},
      {"POST", flags, R"({"flags":["\ud800"]})", token, 400},
      {"POST", flags, "{\"flags\":[\"\xff\xfe\"]}", token, 400},
      {"POST", flags, R"({"flags":null})", token, 200},
      {"POST", flags, R"({"flags":["'; DROP TABLE flags; --"]})", token, 200},
      {"POST", "/content/upload", "no form", token, 400},
      {"GET", "/link/redirectUrl/to/not-a-uuid", {}, {}, 400},
      {"GET", "/link/redirectUrl/to/" + Uuid().ToString(), {}, {}, 404},
      {"GET", "/link/' OR ''='", {}, {}, 404},
      {"GET", "/service/../../masterdata/masterWorlds.txt", {}, {}, 404},
      {"GET", "/service/%2e%2e/%2e%2e/masterdata/masterWorlds.txt", {}, {}, 404},
      {"GET", "//etc/passwd", {}, {}, 404},
      {"GET", "/service%00.json", {}, {}, 404},
      {"GET", "/id/signout?targeturl=kelmor://a%0d%0aSet-Cookie:b", {}, {}, 200},
      {"GET", "/service/terms_of_service_version.json", {}, {}, 200},
  };
  for (const auto& each : cases) {
    const auto response = Send(each.Method, each.Path, each.Body, each.Token);
    EXPECT_EQ(response.Status, each.Status)
        << each.Method << " " << each.Path << " " << each.Body.value_or("-") << response.Body;
  }
  const auto noVersion = City.Town.Handle(
      {.Method = "POST", .Url = "http://city.test/system/time/get"});
  EXPECT_EQ(noVersion.Status, 400);
}

TEST_F(HostileRequestTest, NoOperationBreaksOrTouchesAnotherAccount) {
  auto victim = City.NewClient().SignUp("victim");
  auto attacker = City.NewClient().SignUp("attacker");
  const std::string deep(5000, '[');
  const std::string bodies[] = {"", "null", "[]", "{", "{}", "7", deep, "{\"a\":" + deep,
                                std::string(100'000, ' '), std::string("\0\0", 2), "\xc3\x28"};
  // The people of the Song House move in when somebody first asks for their recordings.
  attacker.Ask(KaraokeApi::KaraokeArchiveRankingLike);
  const std::string before = Snapshot();
  for (const OperationInfo* operation : AllOperations()) {
    const std::string method = operation->Method == ApiMethod::Get ? "GET" : "POST";
    if (operation->Has(Secured)) {
      EXPECT_EQ(Send(method, operation->Path, "{}").Status, 401) << operation->Path;
    }
    if (!operation->HasRequest()) continue;
    for (const std::string& body : bodies) {
      for (const char* type : {"application/json", "multipart/form-data; boundary=x"}) {
        const auto response = Send(method, operation->Path, body, attacker.Token, type);
        EXPECT_TRUE(response.Status == 200 || (response.Status >= 400 && response.Status < 500))
            << operation->Path << " " << response.Status << " " << response.Body;
      }
    }
  }
  EXPECT_EQ(Snapshot(), before);
}

TEST_F(HostileRequestTest, SurvivesBrokenForms) {
  const std::string token = City.NewClient().SignUp("a").Token;
  const std::string part = "--x\r\nContent-Disposition: form-data; name=\"data\"\r\n\r\nbytes";
  const std::string bodies[] = {"",   "--x",           "--x\r\n",
                                part, part + "\r\n--x", "--x\r\nContent-Disposition: form-data; name=",
                                "--x--"};
  std::string many;
  for (int i = 0; i < 1000; ++i) many += "--x\r\n\r\n\r\n";
  const std::string longMark(1000, '-');
  EXPECT_EQ(Send("POST", "/content/upload", many + "--x--", token, "multipart/form-data; boundary=x").Body,
            "too many parts\n");
  EXPECT_EQ(Send("POST", "/content/upload", longMark, token, "multipart/form-data; boundary=" + longMark)
                .Body,
            "not a multipart form\n");
  for (const std::string& body : bodies) {
    for (const char* type : {"multipart/form-data", "multipart/form-data; boundary=",
                             "multipart/form-data; boundary=\"x", "multipart/form-data; boundary=x",
                             ";;;=boundary"}) {
      EXPECT_EQ(Send("POST", "/content/upload", body, token, type).Status, 400) << type << body;
    }
  }
}

}  // namespace

}  // namespace Zorvan
