/*
 * Checks the clock that follows the server's time, and the terms, breaks and agendas that are
 * judged against it. The tests set a moment on the fixture's clock, move the app's time by hand
 * and begin a frame, because a step of time or a new server time shows in Now() from the next
 * frame. Terms with breaks and table rows read that same clock, so it must be set before they are
 * built or asked.
 */
#include "app/masterdata/Agenda.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/text/DateTimeExtensions.h"
#include "tests/app/masterdata/MasterDataTest.h"
#include "tests/support/TimeZone.h"

namespace Zorvan {
namespace {

class ServerTimeTest : public MasterDataTest {};

DateTime At(int hour, int minute = 0) { return DateTime(2026, 4, 1, hour, minute); }
// One unit of TimeSpan, to stand just outside an end that itself still counts.
constexpr TimeSpan Tick{1};

TEST_F(ServerTimeTest, TheClockRunsOnFromTheServersTimeAndStandsStillWithinAFrame) {
  SetNow(At(10));
  EXPECT_EQ(ServerDateTime::Now(), At(10));
  // The clock counts whole milliseconds: of 1.5004 seconds, 1500 ms arrive and the rest is
  // dropped.
  _app.Time().Advance(1.5004);
  EXPECT_EQ(ServerDateTime::Now(), At(10));
  _app.Time().BeginFrame();
  EXPECT_EQ(ServerDateTime::Now(), At(10) + TimeSpan::FromMilliseconds(1500));
  // A server time that comes within a frame waits for the next one, so that all readers in a frame
  // see the same moment.
  ServerDateTime::SetServerTime(At(18));
  EXPECT_EQ(ServerDateTime::Now(), At(10) + TimeSpan::FromMilliseconds(1500));
  _app.Time().BeginFrame();
  EXPECT_EQ(ServerDateTime::Now(), At(18));
}

TEST_F(ServerTimeTest, AReplyWithoutATimeLeavesTheClockRunning) {
  SetNow(At(10));
  _app.Time().Advance(60);
  // A default DateTime means that the reply held no time. The 60 seconds still count, which gives
  // 10:01.
  ServerDateTime::SetServerTime(DateTime());
  _app.Time().BeginFrame();
  EXPECT_EQ(ServerDateTime::Now(), At(10, 1));
}

TEST_F(ServerTimeTest, UntilTheServerSpeaksTheDevicesClockCounts) {
  App other;
  App::Scope scope(other);
  other.Time().SetManual(At(7));
  EXPECT_EQ(ServerDateTime::Now(), At(7));
}

TEST_F(ServerTimeTest, AClockThatIsPutBackForTheWinterLosesNoHour) {
  // Summer time ends on 25 October 2026 at 01:00 UTC. 23:30 UTC is 01:30 in summer time, and three
  // hours later, at 02:30 UTC, the local clock shows 03:30 and not 04:30.
  const TimeZone berlin("CET-1CEST,M3.5.0,M10.5.0/3");
  const DateTime lastHour(2026, 10, 24, 23, 30, 0, 0, DateTime::Kind::Utc);
  SetNow(lastHour.ToLocal());
  EXPECT_EQ(ServerDateTime::Now(), DateTime(2026, 10, 25, 1, 30));
  _app.Time().Advance(3 * 3600);
  _app.Time().BeginFrame();
  EXPECT_EQ(ServerDateTime::Now(), DateTime(2026, 10, 25, 3, 30));
  // What ends in the winter has its full hours left in the summer.
  const DateTime end = lastHour.AddHours(5);
  // The local times are 05:30 and 01:30, four hours apart on the dial, but five hours really pass.
  EXPECT_EQ(DateTimeExtensions::GetLocalizedRemainingText(end.ToLocal(), lastHour.ToLocal()),
            "あと5時間");
}

TEST_F(ServerTimeTest, BothEndsBelongToATerm) {
  const Term term(At(10), At(18));
  EXPECT_FALSE(term.IsOpen(At(10) - Tick) || term.IsClose(At(10) - Tick));
  EXPECT_TRUE(term.IsOpen(At(10)) && term.IsOpen(At(18)) && !term.IsClose(At(18)));
  EXPECT_TRUE(!term.IsOpen(At(18) + Tick) && term.IsClose(At(18) + Tick));
}

TEST_F(ServerTimeTest, BreaksCutATermToTheStretchOfTheMoment) {
  const Term noon(At(12), At(13)), tea(At(15), At(16)), late(At(16, 30), At(17)),
      night(At(20), At(21));
  // A moment inside a break gets the stretch after it, so 12:00 gives 13 to 18. Outside the term,
  // or with a break outside it, the whole 10 to 18 stays. The order of the list counts: with noon
  // last, the start stays at 10.
  const struct {
    DateTime Now;
    std::vector<Term> Breaks;
    DateTime OpenAt, CloseAt;
  } cases[] = {
      {At(11), {noon}, At(10), At(12)},       {At(12), {noon}, At(13), At(18)},
      {At(12, 30), {noon}, At(13), At(18)},   {At(14), {noon}, At(13), At(18)},
      {At(9), {noon}, At(10), At(18)},        {At(19), {noon}, At(10), At(18)},
      {At(14), {noon, tea}, At(13), At(15)},  {At(14), {tea, late, noon}, At(10), At(15)},
      {At(14), {night}, At(10), At(18)},
  };
  for (const auto& [now, breaks, openAt, closeAt] : cases) {
    SetNow(now);
    const Term term(At(10), At(18), breaks);
    SCOPED_TRACE(now.Format("HH:mm") + " " + term.ToString());
    EXPECT_EQ(term.OpenAt, openAt);
    EXPECT_EQ(term.CloseAt, closeAt);
  }
}

TEST_F(ServerTimeTest, AnAgendaLooksAheadToTheCourseThatHasNotEnded) {
  // A course is held from its first to its fourth time and open from its second to its third. Both
  // ends count, so at 11:00 the first course is still the one returned.
  const Agenda agenda({Course(At(8), At(9), At(10), At(11)), Course(At(14), At(15), At(16), At(17))});
  EXPECT_EQ(agenda.TryGetHoldingSoonCourse(At(11)), &agenda.Courses[0]);
  EXPECT_EQ(agenda.TryGetHoldingSoonCourse(At(11) + Tick), &agenda.Courses[1]);
  EXPECT_EQ(agenda.TryGetHoldingSoonCourse(At(17) + Tick), nullptr);
  EXPECT_TRUE(agenda.IsHolding(At(8)) && !agenda.IsOpen(At(8)) && agenda.IsOpen(At(9)));
  EXPECT_TRUE(!agenda.IsHolding(At(12)) && !agenda.IsFinished(At(12)));
  const Agenda empty({});
  EXPECT_TRUE(empty.IsFinished() && !empty.IsHolding() && !empty.IsOpen());
}

TEST_F(ServerTimeTest, RowsNameTheirTermsInThreeWays) {
  SetNow(At(12));
  EXPECT_TRUE(OpenTermExtension::IsOpen(MasterBgm{.OpenAt = At(11), .CloseAt = At(12)}));
  EXPECT_TRUE(OpenTermExtension::IsClose(MasterAreaPortal{.StartAt = At(10), .EndAt = At(11)}));
  // An NPC row without ends is open, and a lone end is enough to close it.
  EXPECT_TRUE(OpenTermExtension::IsOpen(MasterNpc{}));
  EXPECT_TRUE(OpenTermExtension::IsClose(MasterNpc{.CloseAt = At(11)}));
}

}  // namespace
}  // namespace Zorvan
