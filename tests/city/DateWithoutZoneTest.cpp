/*
 * Puts a DateTime that names no zone through the places where dates enter and leave the city. The
 * database, a handler's answer and a request all refuse it, while a master table takes it and
 * holds it as UTC. Each test starts a TestCity of its own.
 */
#include "app/api/ops/forumevent/ForumEventApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/server/Call.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

namespace {

// On whose clock?
const DateTime Noon(2026, 4, 1, 12);

TEST(DateWithoutZoneTest, ReachesNoDatabase) {
  TestCity city;
  city.Town.Edit([](Database& db) {
    EXPECT_THROW(db.Run("UPDATE accounts SET last_seen = ?", Noon), std::logic_error);
  });
}

TEST(DateWithoutZoneTest, IsNeitherSentNorTaken) {
  TestCity city;
  Handlers handlers;
  handlers.On(SystemApi::SystemTimeGetPost,
              [](Call&) { return SystemTimeGetResponse{.RealTime = Noon}; });
  const HttpRequest http{.Body = "{}"};
  Database db("");
  Call call{.Town = city.Town, .Db = db, .Content = city.Town.Content(), .Http = http};
  const auto route = handlers.Find("POST", SystemApi::SystemTimeGetPost.Path);
  // The handler is called directly, so the exception itself can be seen, where Town.Handle gives
  // back a response with a status.
  EXPECT_THROW(route.Found->Handler(call, {}, nullptr), std::logic_error);

  const auto plan = [&](DateTime from) {
    return city.Town
        .Handle({.Method = "POST",
                 .Url = std::string("http://city.test") + ForumEventApi::ForumEventCreate.Path,
                 .Headers = {{"X-Client-Version", "1.0.0"},
                             {"Authorization", "Bearer " + city.NewClient().SignUp("a").Token}},
                 .Body = ToJson(ForumEventCreateRequest{1, from, from.AddHours(1), {}})})
        .Status;
  };
  // The two requests differ only in their dates, so the 200 shows that the 400 isn't due to the
  // headers or the other fields.
  EXPECT_EQ(plan(Noon), 400);
  EXPECT_EQ(plan(Noon.ToUtc()), 200);
}

TEST(DateWithoutZoneTest, IsInATableWhatTheClocksInJapanShow) {
  const auto content = DemoContent()->With(
      [](AllMasterdata& master) { master.MasterBgm.Edit()[0].OpenAt = Noon; });
  const DateTime opens = content->Master().MasterBgm[0].OpenAt;
  EXPECT_EQ(opens.GetKind(), DateTime::Kind::Utc);
  EXPECT_EQ(opens, TestCityTime);
}

}  // namespace

}  // namespace Zorvan
