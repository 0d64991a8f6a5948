#include "app/api/ops/inquiry/InquiryApi.h"
#include "app/api/ops/realtimesession/RealtimeSessionApi.h"
#include "engine/store/Database.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {

namespace {

class InquiryTest : public PlayerFixture {
 protected:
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
  int taken = 0;
  while (taken < 100 && Report(Riku.Id)) ++taken;
  EXPECT_EQ(Reports(), taken);
  EXPECT_LT(taken, 100);
  City.Now = City.Now + TimeSpan::FromMinutes(10);
  EXPECT_TRUE(Report(Riku.Id));
}

// The app says no more than that the connection is unstable.
TEST_F(InquiryTest, TheOperatorHearsOfWhomNothingReachesByUdp) {
  const ExpectedLog log("for UDP as well as TCP");
  Mio.Ask(RealtimeSessionApi::RealtimeSessionIdReportPost, {.Id = "plaza"});
}

}  // namespace

}  // namespace Zorvan
