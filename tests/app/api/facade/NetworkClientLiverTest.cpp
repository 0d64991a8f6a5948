/*
 * Covers three ways of paging through the performer list: all streams at once, the signage's
 * endless round, and the list dialog. Canned pages are queued under the list's path and used up
 * one per request. The request bodies are then parsed back to show which limits and offsets were
 * asked for, and the rows returned show how pages were filtered and joined.
 */
#include "app/api/facade/LiverListPaging.h"
#include "engine/json/Json.h"
#include "tests/app/api/facade/HoldingsFixture.h"

namespace Zorvan {
namespace {

class NetworkClientLiverTest : public HoldingsFixture {
 protected:
  // Performers with the ids from first on; those behind `streaming` have no stream.
  static std::string Livers(int first, int count, int streaming, int streamingTotal = 0) {
    // The first `streaming` rows are marked as streaming, so Livers(0, 5, 3) gives ids 0 to 4 with
    // 0, 1 and 2 on air.
    std::string rows;
    for (int i = 0; i < count; ++i) {
      rows += std::string(i ? "," : "") + R"({"characterId":")" + std::to_string(first + i) +
              R"(","isStreaming":)" + (i < streaming ? "true" : "false") + "}";
    }
    return R"({"responseCode":"0","livers":[)" + rows + R"(],"streamingLiverCount":)" +
           std::to_string(streamingTotal) + "}";
  }
  // Limits and offsets of the lists that were asked for.
  std::vector<std::string> Asked() const {
    std::vector<std::string> pages;
    for (const HttpRequest& request : Requests) {
      const LiverListRequest list = FromJson<LiverListRequest>(*request.Body);
      pages.push_back(std::to_string(list.Limit) + " from " + std::to_string(list.Offset));
    }
    return pages;
  }
};

TEST_F(NetworkClientLiverTest, AllStreamsTakeASecondRequestOnlyWhenSomeAreMissing) {
  Numbers told;
  Client->StreamingLiversObservable().Subscribe(
      [&](const List<LiverListRow>& livers) { told.push_back(static_cast<int>(livers.size())); });
  // The first call finds 3 streams of a total of 3 and stops. The second finds 130 of 150, so it
  // asks again from offset 0 with limit 150 and returns that answer's 149 streams, not both pages
  // added up.
  Answers["/liver/list"] = {Livers(0, 5, 3, 3), Livers(0, 130, 130, 150), Livers(0, 150, 149, 150)};
  EXPECT_EQ(ResultOf(Client->RequestLiverListWhereIsStreamingAll()).Livers.size(), 3u);
  EXPECT_EQ(ResultOf(Client->RequestLiverListWhereIsStreamingAll()).Livers.size(), 149u);
  EXPECT_EQ(Asked(), (Strings{"130 from 0", "130 from 0", "150 from 0"}));
  EXPECT_EQ(told, (Numbers{3, 149}));
}

TEST_F(NetworkClientLiverTest, TheSignageGoesRoundAllStreams) {
  struct Case {
    int Offset;
    int First, Second;  // streams on the page, and on the one that follows it in the same call
    int Rows, NextOffset;
  };
  // A page with 36 streams moves the offset on by 36, so 1 becomes 37. With 10 streams at offset
  // 72, a second request adds 36 rows, giving 46, and the next offset is 0. With none at 72, the
  // 36 rows of the second page stand alone and the next offset is 36.
  for (const Case& test : {Case{0, 20, 0, 20, 0}, Case{0, 36, 0, 36, 36}, Case{1, 20, 0, 20, 0},
                           Case{1, 36, 0, 36, 37}, Case{72, 36, 0, 36, 108},
                           Case{72, 10, 36, 46, 0}, Case{72, 0, 36, 36, 36}}) {
    SCOPED_TRACE(std::to_string(test.Offset) + ", " + std::to_string(test.First));
    Requests.clear();
    auto request = RequestLiverListForSignageResult::First().NextRequest;
    request->Offset = test.Offset;
    Answers["/liver/list"] = {Livers(0, 36, test.First), Livers(100, 36, test.Second)};
    const auto page = ResultOf(Client->RequestLiverListForSignage(request));
    EXPECT_EQ(page.Response.Livers.size(), static_cast<std::size_t>(test.Rows));
    EXPECT_EQ(page.NextRequest->Offset, test.NextOffset);
    EXPECT_EQ(Requests.size(), test.Second ? 2u : 1u);
  }
}

TEST_F(NetworkClientLiverTest, TheListDialogShowsEveryPerformerOnce) {
  auto handler = std::make_shared<RequestLiverListForLiverListDialogHandler>();
  // Id 49 is on both pages, so 50 and 10 rows leave 59 performers. The short second page also ends
  // HasMore. The third answer is a refusal.
  Answers["/liver/list"] = {Livers(0, 50, 0), Livers(49, 10, 0), R"({"responseCode":"1"})"};
  ResultOf(Client->RequestLiverListForLiverListDialog(handler));
  EXPECT_TRUE(handler->HasMore);
  ResultOf(Client->RequestLiverListForLiverListDialog(handler));
  EXPECT_FALSE(handler->HasMore || handler->Loading);
  EXPECT_EQ(handler->ResponseCache.Livers.size(), 59u);
  EXPECT_EQ(Asked(), (Strings{"50 from 0", "50 from 50"}));
  EXPECT_EQ(Finish(Client->RequestLiverListForLiverListDialog(handler)), TaskStatus::Canceled);
  EXPECT_TRUE(handler->Loading) << "a failed page keeps the dialog from asking again";
}

}  // namespace
}  // namespace Zorvan
