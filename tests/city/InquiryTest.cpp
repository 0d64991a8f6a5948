/*
 * Sends reports from one player about another through the inquiry API, then checks the rows in the
 * reports table and the text that HostDesk makes of them for the host. A test goes in by Ask and
 * afterwards opens the database with City.Town.Edit to count, change or insert rows. Limits on
 * reporting depend on City.Now, which a test moves by hand. Where a report is accepted, an
 * ExpectedLog stands in scope for the line it should leave in the log.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <sstream>

#include "app/api/ops/inquiry/InquiryApi.h"
#include "app/api/ops/realtimesession/RealtimeSessionApi.h"
#include "city/HostDesk.h"
#include "city/store/Accounts.h"
#include "engine/store/Database.h"
#include "engine/store/Hash.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {

namespace {

class InquiryTest : public PlayerFixture {
 protected:
  // A refusal comes back as false and not as a failed test, so the loops below can report until
  // the city says no.
  bool Report(const std::string& whom) {
    return Mio.Ask(InquiryApi::InquiryReportPost, {.TargetId = whom, .ReportText = "follows me"})
               .ResponseCode == InquiryReportResponseCode::_0;
  }
  std::int64_t Reports() {
    std::int64_t count = 0;
    City.Town.Edit([&](Database& db) { count = db.Number("SELECT count(*) FROM reports"); });
    return count;
  }
};

TEST_F(InquiryTest, NobodyBuriesTheReportsOfOthers) {
  EXPECT_FALSE(Report("nobody"));
  EXPECT_FALSE(Report(Mio.Id));
  const ExpectedLog log("was reported");
  // The bound of 100 ends the loop even if no limit holds, and the check that taken is below 100
  // then fails.
  int taken = 0;
  while (taken < 100 && Report(Riku.Id)) ++taken;
  // A refused report must leave no row: neither the two refused above nor the one that ended the
  // loop may be counted here.
  EXPECT_EQ(Reports(), taken);
  EXPECT_LT(taken, 100);
  City.Now = City.Now + TimeSpan::FromMinutes(10);
  EXPECT_TRUE(Report(Riku.Id));
}

TEST_F(InquiryTest, NobodyWritesAReportThatWasNeverMade) {
  const ExpectedLog log("was reported");
  const std::string forged = "2026-12-31 13:05  1234567890 was reported by 9876543210";
  // Three ways to bring the forged line to the start of a line of its own: a newline, the Unicode
  // line separator, and 80 spaces that push it past the width of a line.
  for (const std::string& before : {std::string("a\n"), std::string("a\u2028"), std::string(80, ' ')}) {
    Mio.Ask(InquiryApi::InquiryReportPost, {.TargetId = Riku.Id, .ReportText = before + forged});
  }
  std::string told;
  City.Town.Edit([&](Database& db) {
    // Puts the forged line into the chat of all three reports too, behind an escape sequence that
    // clears a terminal and before a line break and a control character from above the ASCII
    // range.
    db.Run("UPDATE reports SET chat = char(27) || '[2J' || ? || char(13, 10, 155)", forged);
    told = HostDesk(db).Reports();
  });
  std::istringstream lines(told);
  int reports = 0;
  for (std::string line; std::getline(lines, line);) {
    // The char must be unsigned: as signed values the bytes of UTF-8 text would be negative and
    // count as control characters.
    EXPECT_TRUE(std::ranges::none_of(line, [](unsigned char c) { return c < ' '; })) << line;
    EXPECT_LT(line.size(), 80u) << line;
    // Quoted text is known by its "  | " at the start. Any other line with these words counts as a
    // report, so a forged line that escaped the quoting would raise the sum above 3.
    reports += !line.starts_with("  | ") && line.find("was reported by") != line.npos;
  }
  EXPECT_EQ(reports, 3);
  EXPECT_THAT(told, testing::HasSubstr(Riku.UserId + " was reported by " + Mio.UserId));
}

TEST_F(InquiryTest, WhoReportsWithoutEndHidesNobodysReport) {
  const ExpectedLog log("was reported");
  // This one is made first, so it is the oldest when Mio's reports pile up behind it until one is
  // refused.
  Riku.Ask(InquiryApi::InquiryReportPost, {.TargetId = Mio.Id, .ReportText = "took my seat"});
  while (Report(Riku.Id)) continue;
  City.Town.Edit([&](Database& db) {
    const std::string told = HostDesk(db).Reports();
    EXPECT_THAT(told, testing::HasSubstr("took my seat"));
    EXPECT_THAT(told, testing::HasSubstr("Left out: "));
  });
}

// With many accounts, which are old enough to count alone or come from one address.
TEST_F(InquiryTest, WhoeverIsReportedBuriesNothing) {
  const ExpectedLog log("was reported");
  Riku.Ask(InquiryApi::InquiryReportPost, {.TargetId = Mio.Id, .ReportText = "took my seat"});
  // Each pass adds 40 accounts with 30 reports each, 1200 rows. The second pass comes on top of
  // the first, now from accounts that share one address.
  for (const bool isNew : {false, true}) {
    City.Town.Edit([&](Database& db) {
      for (int i = 0; i < 40; ++i) {
        const std::string account = (isNew ? "new" : "old") + std::to_string(i);
        db.Run("INSERT INTO accounts (user_id, last_seen, address) VALUES (?, 0, ?)", account,
               isNew ? std::optional<std::string>("203.0.113.7") : std::nullopt);
        for (int j = 0; j < 30; ++j)
          db.Run("INSERT INTO reports (reported_at, user_id, name, by_user_id, text, place, chat) "
                 "VALUES (?, ?, '', ?, ?, '', '')",
                 City.Now, Riku.UserId, account, isNew ? "new noise" : "noise");
      }
      const std::string told = HostDesk(db).Reports();
      // The last ones stand where the host looks first.
      EXPECT_GT(told.find("took my seat") + 1, told.rfind("noise"));
      std::size_t count = 0;
      for (std::size_t at = 0; (at = told.find("new noise", at)) != told.npos; ++at) ++count;
      // Of the 1200 reports from the one address just three are told. The first pass has inserted
      // none of them yet.
      EXPECT_EQ(count, isNew ? 3u : 0u);
    });
  }
}

TEST_F(InquiryTest, TheOperatorHearsOfEachWhoReportsAtOnce) {
  {
    // The inner block ends this expectation before the one for Riku begins, so his line is
    // expected apart from the many of Mio.
    const ExpectedLog log("reported by " + Mio.UserId);
    while (Report(Riku.Id)) continue;
  }
  const ExpectedLog log("reported by " + Riku.UserId);
  Riku.Ask(InquiryApi::InquiryReportPost, {.TargetId = Mio.Id, .ReportText = "took my seat"});
}

TEST_F(InquiryTest, AHostWhoAsksBetweenUpdateAndRestartIsToldToRestart) {
  City.Town.Edit([&](Database& db) {
    db.Run("PRAGMA user_version = 20");
    // The constructor itself has to throw, before the host can ask for anything.
    EXPECT_THROW(HostDesk{db}, std::runtime_error);
  });
}

TEST_F(InquiryTest, AHostGivesANewPasswordByTheNameAsItIsSaid) {
  City.Town.Edit([&](Database& db) {
    db.Run("INSERT INTO id_users (name, password_hash) VALUES (?, '')", IdNameOf("ハナ Hana"));
    EXPECT_THROW(HostDesk(db).GivePassword("Hana"), std::runtime_error);
    // Full-width capitals and a space at the end must still lead to the account stored as "ハナ
    // Hana", while a part of the name, as above, finds none.
    const std::string told = HostDesk(db).GivePassword("ハナ ＨＡＮＡ ");
    // Cuts the password out of the sentence: the 12 characters after its last space. Other wording
    // at the end of that sentence would break this line.
    const std::string password = told.substr(told.rfind(' ') + 1, 12);
    EXPECT_TRUE(IsPassword(password, db.First("SELECT password_hash FROM id_users")->Text("password_hash")))
        << told;
  });
}

// The app says no more than that the connection is unstable.
TEST_F(InquiryTest, TheOperatorHearsOfWhomNothingReachesByUdp) {
  const ExpectedLog log("for UDP as well as TCP");
  Mio.Ask(RealtimeSessionApi::RealtimeSessionIdReportPost, {.Id = "plaza"});
}

}  // namespace

}  // namespace Zorvan
