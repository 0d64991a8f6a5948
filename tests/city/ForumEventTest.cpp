#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/forumevent/ForumEventApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/user/SystemAuthority.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/store/CityDay.h"
#include "city/store/ForumEvents.h"
#include "tests/support/InPlace.h"
#include "tests/support/TestCity.h"
#include "tour/CityOperator.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Plaza = 101, Forum = 950, OtherForum = 951;
const DateTime Noon(2026, 4, 1, 3, 0, 0, 0, DateTime::Kind::Utc);

struct Guest : TestCity::Client {
  Guest(City& city, const std::string& name) : Client(city) {
    SignUp(name);
    CharacterCreateRequest create{.CharacterName = name};
    for (const int part : {2011, 3031, 3041, 3061}) create.AvatarParts.Add({part});
    Ask(CharacterApi::CharacterCreatePost, create);
  }
};

class ForumEventTest : public testing::Test {
 protected:
  ForumEventTest() {
    CityOperator(Town).MakeGameMaster(Master);
  }

  CityOptions Options() {
    CityOptions options = TestCityOptions([this] { return Now; });
    options.Content = DemoContent()->With([](AllMasterdata& master) {
      for (const std::int32_t id : {Forum, OtherForum}) {
        MasterArea area = master.MasterAreas[0];
        area.Id = id;
        area.Type = EnumAreaType::FORUM;
        area.ForumAreaModeratorLimit = 2;
        master.MasterAreas.Add(area);
      }
    });
    return options;
  }

  // From and to in hours after noon in Japan on the first of April.
  static ForumEventCreateRequest At(double from, double to, std::vector<String> moderators = {}) {
    return {Forum, Noon.AddHours(from), Noon.AddHours(to), moderators};
  }
  ForumEventCreateResponseCode Try(const ForumEventCreateRequest& request) {
    return Master.Ask(ForumEventApi::ForumEventCreate, request).ResponseCode;
  }
  std::string Plan(const ForumEventCreateRequest& request) {
    const auto created = Master.Ask(ForumEventApi::ForumEventCreate, request);
    EXPECT_EQ(created.ResponseCode, ForumEventCreateResponseCode::SUCCESS);
    return created.Result ? created.Result->ForumEventId.Str() : "";
  }
  std::string NextId() {
    const auto coming = Mio.Ask(ForumEventApi::ForumEventGetSchedule, {Forum, 1}).Result;
    return coming.empty() ? "" : coming[0].ForumEventId.Str();
  }
  void BringIn(const Guest& guest, std::vector<std::string> moderatedChannels = {}) {
    std::string character;
    Town.Edit([&](Database& db) {
      character = db.First("SELECT character_id FROM accounts WHERE user_id = ?", guest.UserId)
                      ->Text("character_id");
    });
    const auto moderator = static_cast<std::int32_t>(SystemAuthority::AreaModerator);
    Town.Relay().IssueTicket({.Who = {guest.UserId, character, {}, moderator},
                              .Place = "SESSION_PUBLIC_MASTER_AREA_" + std::to_string(Forum),
                              .ModeratedChannels = std::move(moderatedChannels)});
  }
  ForumEventBanResponseCode Ban(Guest& by, const std::string& event, const std::string& whom) {
    return by.Ask(ForumEventApi::ForumEventBan, {event, List<String>{whom}}).ResponseCode;
  }

  DateTime Now = Noon;
  City Town{Options()};
  Guest Master{Town, "まつり"}, Mio{Town, "みお"}, Riku{Town, "りく"};
};

TEST_F(ForumEventTest, OnlyWhatCanTakePlaceIsPlanned) {
  using Code = ForumEventCreateResponseCode;
  const std::string first = Plan(At(1, 2));
  const std::pair<ForumEventCreateRequest, Code> requests[] = {
      {At(0.5, 1.1), Code::PERIOD_IS_OVERLAPED},
      {At(1.2, 1.3), Code::PERIOD_IS_OVERLAPED},
      {At(4, 4), Code::INVALID_PERIOD},
      {At(5, 4), Code::INVALID_PERIOD},
      {At(-2, -1), Code::INVALID_PERIOD},
      {{Plaza, Noon.AddHours(4), Noon.AddHours(5), {}}, Code::AREA_IS_NOT_FORUM_AREA},
      {{7, Noon.AddHours(4), Noon.AddHours(5), {}}, Code::AREA_NOT_FOUND},
      {At(4, 5, {Mio.UserId, "nobody"}), Code::MODERATOR_USER_NOT_FOUND},
      {At(4, 5, {Mio.UserId, Riku.UserId, Master.UserId}), Code::MODERATOR_LENGTH_OVER},
      // Right after the other, in another forum, and with somebody named twice.
      {At(2, 3), Code::SUCCESS},
      {{OtherForum, Noon.AddHours(1), Noon.AddHours(2), {}}, Code::SUCCESS},
      {At(4, 5, {Mio.UserId, Riku.UserId, Mio.UserId}), Code::SUCCESS}};
  for (const auto& [request, code] : requests) EXPECT_EQ(Try(request), code) << ToJson(request);

  // An event may be moved over its own time, but not over another one's.
  const auto move = [&](double from, double to) {
    return Master
        .Ask(ForumEventApi::ForumEventUpdate,
             {first, Forum, Noon.AddHours(from), Noon.AddHours(to), List<String>{Riku.UserId}})
        .ResponseCode;
  };
  EXPECT_EQ(move(1.5, 2.5), ForumEventUpdateResponseCode::PERIOD_IS_OVERLAPED);
  EXPECT_EQ(move(0.5, 1.5), ForumEventUpdateResponseCode::SUCCESS);
  const auto detail = Master.Ask(ForumEventApi::ForumEventGetDetail, {first}).Result;
  EXPECT_EQ(detail->StartAt.ToUtc(), Noon.AddHours(0.5));
  ASSERT_EQ(detail->Moderators.size(), 1u);
  EXPECT_EQ(detail->Moderators[0].CharacterName, "りく");
}

TEST_F(ForumEventTest, OnlyGameMastersPlan) {
  const std::string event = Plan(At(1, 2, {Mio.UserId}));
  EXPECT_EQ(Mio.Ask(ForumEventApi::ForumEventCreate, At(3, 4)).ResponseCode,
            ForumEventCreateResponseCode::USER_IS_NOT_GM);
  EXPECT_EQ(Mio.Ask(ForumEventApi::ForumEventUpdate,
                    {event, Forum, Noon.AddHours(5), Noon.AddHours(6), {}})
                .ResponseCode,
            ForumEventUpdateResponseCode::USER_IS_NOT_GM);
  EXPECT_EQ(Mio.Ask(ForumEventApi::ForumEventDelete, {event}).ResponseCode,
            ForumEventDeleteResponseCode::USER_IS_NOT_GM);
  EXPECT_EQ(Mio.Ask(ForumEventApi::ForumEventGetDetail, {event}).ResponseCode,
            ForumEventGetDetailResponseCode::USER_IS_NOT_GM);
  EXPECT_EQ(Mio.Ask(ForumEventApi::ForumEventGetListByMonth, {2026, 4, Forum}).ResponseCode,
            ForumEventGetListByMonthResponseCode::USER_IS_NOT_GM);
  EXPECT_EQ(Mio.Ask(ForumEventApi::ForumEventGetListByDate, {2026, 4, 1, Forum}).ResponseCode,
            ForumEventGetListByDateResponseCode::USER_IS_NOT_GM);
  EXPECT_EQ(NextId(), event);
}

TEST_F(ForumEventTest, TheCalendarGoesByTheDaysInJapan) {
  Plan(At(11.5, 13));  // 23:30
  Plan(At(13, 14));    // 01:00 on the next day
  const std::string last = Plan(At(20, 21));
  const auto days = Master.Ask(ForumEventApi::ForumEventGetListByMonth, {2026, 4, Forum}).Result;
  ASSERT_EQ(days.size(), 2u);
  EXPECT_EQ(CityDay::Reading(days[0].Date), DateTime(2026, 4, 1));
  EXPECT_EQ(days[1].Count, 2);
  EXPECT_EQ(days[1].FirstEvent->StartAt.ToUtc(), Noon.AddHours(13));
  const auto events =
      Master.Ask(ForumEventApi::ForumEventGetListByDate, {2026, 4, 2, Forum}).Events;
  ASSERT_EQ(events.size(), 2u);
  EXPECT_EQ(events[1].ForumEventId, last);
  EXPECT_EQ(Master.Ask(ForumEventApi::ForumEventGetListByDate, {2026, 4, 31, Forum}).ResponseCode,
            ForumEventGetListByDateResponseCode::INVALID_DATE);
}

TEST_F(ForumEventTest, WhatHasEndedOrWasDeletedIsNotOnTheSchedule) {
  const std::string first = Plan(At(1, 2)), second = Plan(At(3, 4));
  Now = Noon.AddHours(1.5);
  EXPECT_EQ(NextId(), first);
  Now = Noon.AddHours(2.5);
  EXPECT_EQ(NextId(), second);
  EXPECT_EQ(Master.Ask(ForumEventApi::ForumEventDelete, {second}).ResponseCode,
            ForumEventDeleteResponseCode::SUCCESS);
  EXPECT_EQ(NextId(), "");
  EXPECT_EQ(Master.Ask(ForumEventApi::ForumEventDelete, {second}).ResponseCode,
            ForumEventDeleteResponseCode::FORUM_EVENT_NOT_FOUND);
}

TEST_F(ForumEventTest, AFilmShowsWhileNothingIsPlanned) {
  const std::int32_t stage = Town.Content().ForumProgrammes[0].AreaId;
  const auto next = [&] {
    return Mio.Ask(ForumEventApi::ForumEventGetSchedule, {stage, 5}).Result;
  };
  const auto film = next();
  ASSERT_EQ(film.size(), 1u);
  EXPECT_EQ(film[0].StartAt.ToUtc(), Noon);
  EXPECT_EQ(Town.Handle({.Method = "GET", .Url = film[0].VideoResourceUrl}).Status, 200);
  // The next time is known as soon as this one is over.
  Now = film[0].EndAt.ToUtc().AddSeconds(1);
  EXPECT_GE(next()[0].StartAt.ToUtc(), film[0].EndAt.ToUtc());

  // Until the moderators of an event come into their power.
  const std::string later = Plan({stage, Noon.AddMinutes(40), Noon.AddMinutes(50), {}});
  EXPECT_NE(next()[0].ForumEventId, later);
  Now = Noon.AddMinutes(30.5);
  EXPECT_EQ(next()[0].ForumEventId, later);
  Master.Ask(ForumEventApi::ForumEventDelete, {later});

  const std::string event = Plan({stage, Now, Now.AddHours(1), {}});
  ASSERT_EQ(next().size(), 1u);
  EXPECT_EQ(next()[0].ForumEventId, event);
  EXPECT_EQ(next()[0].VideoResourceUrl, film[0].VideoResourceUrl);
}

TEST_F(ForumEventTest, TheNameOfAnOperatorsFilmMayHoldBlanks) {
  CityOptions options = Options();
  const auto content = std::make_shared<CityContent>(*options.Content);
  content->ForumProgrammes.Edit()[0].Film = "our party";
  options.Content = content;
  City town(options);
  const auto film = Guest(town, "りく").Ask(ForumEventApi::ForumEventGetSchedule,
                                            {content->ForumProgrammes[0].AreaId, 1});
  EXPECT_TRUE(film.Result[0].VideoResourceUrl.Str().ends_with("/films/our%20party.webm"));
}

TEST_F(ForumEventTest, AModeratorBansDuringTheEventButNoGameMaster) {
  using Code = ForumEventBanResponseCode;
  const std::string event = Plan(At(1, 2, {Mio.UserId}));
  EXPECT_EQ(Ban(Mio, event, Riku.UserId), Code::FORUM_EVENT_OUT_OF_TERM);
  Now = Noon.AddHours(1);
  EXPECT_EQ(Ban(Riku, event, Mio.UserId), Code::NOT_PERMITTED_BAN_OPERATION);
  EXPECT_EQ(Ban(Mio, event, Master.UserId), Code::NOT_PERMITTED_BAN_OPERATION);
  EXPECT_EQ(Ban(Mio, event, "nobody"), Code::TARGET_USER_NOT_FOUND);
  EXPECT_EQ(Ban(Mio, "no event", Riku.UserId), Code::FORUM_EVENT_NOT_FOUND);
  EXPECT_EQ(Ban(Mio, event, Riku.UserId), Code::SUCCESS);
}

TEST_F(ForumEventTest, ABanFromAFilmIsOverWhenItShowsAgain) {
  const std::int32_t stage = Town.Content().ForumProgrammes[0].AreaId;
  const auto isBanned = [&] {
    bool isBanned = false;
    Town.Edit([&](Database& db) {
      const HttpRequest http;
      Call call{.Town = Town, .Db = db, .Content = Town.Content(), .Http = http, .Now = Now};
      isBanned = ForumEvents::IsBanned(call, stage, Riku.UserId);
    });
    return isBanned;
  };
  const auto film = Mio.Ask(ForumEventApi::ForumEventGetSchedule, {stage, 1}).Result;
  EXPECT_EQ(Ban(Master, film[0].ForumEventId, Riku.UserId), ForumEventBanResponseCode::SUCCESS);
  EXPECT_TRUE(isBanned());
  Now = film[0].EndAt.ToUtc().AddSeconds(-1);
  EXPECT_TRUE(isBanned());
  Now = Noon.AddMinutes(Town.Content().ForumProgrammes[0].EveryMinutes);
  EXPECT_FALSE(isBanned());
}

TEST_F(ForumEventTest, PowerEndsWithTheEventWhateverTheModeratorsAppDoes) {
  Plan(At(1, 2, {Mio.UserId}));
  BringIn(Mio, {"of this event"});
  const auto hasPower = [&] {
    Riku.Ask(ForumEventApi::ForumEventGetSchedule, {Forum, 1});
    return !Town.Relay().Admissions().at(0).ModeratedChannels.empty();
  };
  Now = Noon.AddHours(1.5);
  EXPECT_TRUE(hasPower());
  Now = Noon.AddHours(2.5);
  EXPECT_FALSE(hasPower());
}

// Many an event takes longer than planned.
TEST_F(ForumEventTest, AModeratorKeepsTheStageUntilTheNextEventIsSomebodyElses) {
  Plan(At(1, 2, {Mio.UserId}));
  const std::string next = Plan(At(3, 4, {Mio.UserId}));
  BringIn(Mio);
  const auto isHeard = [&](double hour) {
    Now = Noon.AddHours(hour);
    Mio.Ask(ForumEventApi::ForumEventGetSchedule, {Forum, 1});
    return !Town.Relay().Admissions().at(0).IsListener;
  };
  EXPECT_FALSE(isHeard(0.5));
  EXPECT_TRUE(isHeard(1.5));
  EXPECT_TRUE(isHeard(2.5));
  EXPECT_TRUE(isHeard(3.5));
  Master.Ask(ForumEventApi::ForumEventUpdate,
             {next, Forum, Noon.AddHours(3), Noon.AddHours(4), {Riku.UserId}});
  EXPECT_FALSE(isHeard(3.6));
}

// An app that has lost its line asks for one.
TEST_F(ForumEventTest, AModeratorWithANewTicketKeepsTheStage) {
  Plan(At(1, 2, {Mio.UserId}));
  Now = Noon.AddHours(1.5);
  const InArea stage(Town, Mio, Forum);
  Now = Noon.AddHours(2.5);
  TicketTo(Town, Mio, PlaceName(PlaceKind::Area, Forum).ToString());
  Town.KeepRelay();
  const std::vector<Admission> admissions = Town.Relay().Admissions();
  EXPECT_EQ(admissions.size(), 2u);
  for (const Admission& admission : admissions) EXPECT_FALSE(admission.IsListener);
}

TEST_F(ForumEventTest, TheStageIsFreeForTheNextEventWhateverTheFormerModeratorsAppDoes) {
  Plan(At(1, 2, {Mio.UserId}));
  Plan(At(3, 4, {Riku.UserId}));
  BringIn(Mio);
  const auto isHeard = [&](double hour) {
    Now = Noon.AddHours(hour);
    Riku.Ask(ForumEventApi::ForumEventGetSchedule, {Forum, 1});
    return !Town.Relay().Admissions().at(0).IsListener;
  };
  EXPECT_TRUE(isHeard(1.5));
  EXPECT_TRUE(isHeard(2.5));
  EXPECT_FALSE(isHeard(3.5));
}

}  // namespace

}  // namespace Zorvan
