/*
 * Checks how player sessions, event fields and the attribution user are reported, by reading what
 * the device's analytics and attribution objects collected. The fixture supplies the current user,
 * initializes the session manager and runs a step before a test begins. Tests then drive login,
 * pause, return to title and quit, and compare the events left in Events(). That list keeps
 * growing until TakeSessions() empties it, so a check by index or count depends on what was sent
 * before.
 */
#include <gmock/gmock.h>

#include "app/core/Startup.h"
#include "app/core/analytics/AnalyticsSessionManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/user/AttributionTracker.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class AnalyticsTest : public AppTest {
 protected:
  AnalyticsTest() {
    // The lambda reads _user at each call, so a test can change the user between two events and
    // see both states.
    AnalyticsEventSender::CurrentUser() = [this] { return _user; };
    AnalyticsSessionManager::Initialize();
    Step();
  }

  AnalyticsSessionManager& Session() { return *AnalyticsSessionManager::Instance(); }
  std::vector<AnalyticsEvent>& Events() { return Platform::Current().Device().Analytics->Events; }
  template <class T>
  static T ValueOf(const AnalyticsEvent& event, const std::string& name) {
    for (const auto& [key, value] : event.Parameters) {
      if (key == name) return std::get<T>(value);
    }
    // A missing parameter throws and fails the test. A parameter held as another type throws as
    // well, from std::get, so T must match the stored type exactly.
    throw std::out_of_range(name);
  }
  // "start" and "end" for each event that was sent since the last call.
  std::vector<std::string> TakeSessions() {
    std::vector<std::string> sessions;
    // Swapping in an empty list keeps events from being counted twice. Each event taken here must
    // carry "status", or ValueOf throws.
    for (const AnalyticsEvent& event : std::exchange(Events(), {})) {
      sessions.push_back(ValueOf<std::int64_t>(event, "status") == 0 ? "start" : "end");
    }
    return sessions;
  }

  AnalyticsUser _user{.Id = "u1"};
};

TEST_F(AnalyticsTest, ASessionRunsWhileTheUserIsThere) {
  GetApp().SetPaused(true);
  GetApp().SetPaused(false);
  EXPECT_THAT(TakeSessions(), IsEmpty());

  Session().OnLogin();
  const std::string first = AnalyticsEventSender::Session();
  GetApp().SetPaused(true);
  GetApp().SetPaused(false);
  EXPECT_THAT(TakeSessions(), ElementsAre("start", "end", "start"));
  EXPECT_NE(AnalyticsEventSender::Session(), first);

  GetApp().SetPaused(true);
  // The pause has already ended the session, so returning to the title adds no second "end".
  Session().OnReturnTitle();
  EXPECT_THAT(TakeSessions(), ElementsAre("end"));
  Step(1);
  GetApp().SetPaused(false);
  GetApp().Quit();
  EXPECT_THAT(TakeSessions(), IsEmpty());
}

TEST_F(AnalyticsTest, EventsSayWhoWhenAndInWhichSession) {
  ServerDateTime::SetServerTime(DateTime(2025, 4, 1, 9, 5, 3, 456, DateTime::Kind::Utc));
  GetApp().Time().BeginFrame();
  Session().OnLogin();
  _user.IsIDaaSRegistered = true;
  AnalyticsEventSender::SendUserSession(EventSessionType::End);
  // The login sent the first event and the direct call the second, hence front() and back() below.
  ASSERT_EQ(Events().size(), 2u);
  const AnalyticsEvent& event = Events().back();
  EXPECT_EQ(event.Name, "user_session");
  EXPECT_EQ(ValueOf<std::string>(event, "user_id"), "u1");
  EXPECT_THAT(ValueOf<std::string>(event, "session_id"), testing::MatchesRegex("[0-9a-f]{32}"));
  // Fractions are cut to two digits, not rounded: 456 ms gives .45.
  EXPECT_EQ(ValueOf<std::string>(event, "created_at"), "2025-04-01 09:05:03.45");
  EXPECT_EQ(ValueOf<std::int64_t>(Events().front(), "is_guest"), 0);
  EXPECT_EQ(ValueOf<std::int64_t>(event, "is_guest"), 1);

  const DateTime in(2025, 4, 1, 9, 5, 0);
  // Sending may reallocate the list that event refers into, so later checks fetch back() again.
  AnalyticsEventSender::SendAreaStayDurationHistory(3, in, in.AddSeconds(90.5));
  EXPECT_EQ(ValueOf<double>(Events().back(), "duration"), 90.5);
  EXPECT_EQ(ValueOf<std::string>(Events().back(), "event_out_date"), "2025-04-01 09:06:30.50");
}

TEST_F(AnalyticsTest, TheTrackerKnowsOneUserAtATime) {
  AttributionTracker::SetUserId("u1");
  AttributionTracker::SetUserId("u2");
  const DeviceAttribution& service = *Platform::Current().Device().Attribution;
  // The second id replaces the first under the same key, while Events gains an entry for each of
  // the two calls.
  EXPECT_THAT(service.SessionParameters, ElementsAre(std::pair("userId", "u2")));
  EXPECT_EQ(service.Events.size(), 2u);
}

}  // namespace
}  // namespace Zorvan
