/*
 * Checks what refused calls do to their callers: which ones end as cancelled, which go on as if
 * they had succeeded, and how many dialogs each raises. One refusal is served for a whole test,
 * and Expect compares each task's status and dialog count. The last test covers an answer that has
 * data but no code at all.
 */
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/api/ops/forumevent/ForumEventRecords.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {
namespace {

class RefusedCallsTest : public ClientFixture {
 protected:
  // A template because the calls return different results; only status and dialogs matter here.
  template <class T>
  void Expect(const char* name, const Task<T>& task, TaskStatus status, std::size_t dialogs) {
    SCOPED_TRACE(name);
    EXPECT_EQ(Finish(task), status);
    EXPECT_EQ(Dialogs.Questions.size(), dialogs);
    // Without this, the dialogs of one call would be counted again for the next.
    Dialogs.Questions.clear();
  }
};

TEST_F(RefusedCallsTest, OnlySomeSilentCallsKeepQuiet) {
  Serve(R"({"responseCode":"1"})");
  const RequestLevel silent = RequestLevel::Silent;
  const TaskStatus canceled = TaskStatus::Canceled;
  Expect("profile", Client->RequestCharacterGetProfileDetailAsync("c", silent), canceled, 0);
  Expect("approvals", Client->RequestContactPendingApprovalList(0, silent), canceled, 0);
  Expect("end of a stream", Client->RequestLiverStreamForceEndAsync(silent), canceled, 0);
  // From here on the calls raise a dialog although they are refused at the silent level or given
  // no level at all.
  Expect("profiles", Client->RequestCharacterGetProfile({"c"}, silent), canceled, 1);
  Expect("requests", Client->RequestContactTotalRequestCountAsync(silent), canceled, 1);
  Expect("hashtags", Client->RequestLiverRecommendTag(silent), canceled, 1);
  Expect("karaoke heartbeat", Client->KaraokeRoomHeartbeatAsync(), canceled, 1);
  Expect("furnished room", Client->RequestLiverCustomRoomGet("r", silent, true), canceled, 1);
}

TEST_F(RefusedCallsTest, SomeCallersGoOn) {
  Serve(R"({"responseCode":"1"})");
  const TaskStatus succeeded = TaskStatus::Succeeded;
  // These tasks succeed although the server refused, so success here is no proof that the server
  // agreed.
  Expect("friend request", Client->RequestContactRequest("c"), succeeded, 0);
  Expect("removed link", Client->RequestCharacterExternalLinkUnsetAsync(1), succeeded, 0);
  Expect("deleted event", Client->RequestForumEventDelete("e"), succeeded, 0);
  Expect("performer", Client->RequestLiverGetWithIdAsync("u"), succeeded, 0);
  // Muting does both: it shows the dialog and still finishes, with false as its result.
  const auto mute = Client->RequestMuteSetAsync("u");
  Expect("mute", mute, succeeded, 1);
  EXPECT_FALSE(mute.Result());
}

TEST_F(RefusedCallsTest, AnAnswerWithoutACodeIsNone) {
  // The data fields are filled in, but without a responseCode the answer is cancelled and reported
  // as code -1.
  Serve(R"({"visitors":1,"eL":2,"summaries":[]})");
  const auto visitors = Client->RequestListenersAsync(EnumUserInteractionSortByType::LastVisitedAt,
                                                      EnumOrderType::ASC);
  EXPECT_EQ(Finish(visitors), TaskStatus::Canceled);
  EXPECT_TRUE(Dialogs.Questions.at(0).Message.ends_with("ErrorCode: F7A01874:-0001"))
      << Dialogs.Questions.at(0).Message;
}

}  // namespace
}  // namespace Zorvan
