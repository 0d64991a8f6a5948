/*
 * Checks karaoke calls against canned answers: voting for an archived recording, uploading a
 * performance as a form, and turning a start answer into song details. Each test sets the answer
 * with Serve, runs a client call to its end, then looks at the task's status, the recorded
 * requests or the dialogs asked. Serve has to come before the call it is meant for.
 */
#include "app/api/ops/karaoke/JSContentInfo.h"
#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {
namespace {

using NetworkClientKaraokeTest = ClientFixture;

TEST_F(NetworkClientKaraokeTest, OnlyAnExpiredTicketIsLeftToTheCaller) {
  // This code ends the task normally and hands the caller EXPIRED_ITEM, while 313602 below cancels
  // the task and asks one question.
  Serve(R"({"responseCode":"313604"})");
  EXPECT_EQ(ResultOf(Client->KaraokeArchiveVoteAsync("a", {"t"})).ResponseCode,
            KaraokeArchiveVoteResponseCode::EXPIRED_ITEM);
  EXPECT_TRUE(Dialogs.Questions.empty());
  Serve(R"({"responseCode":"313602"})");
  EXPECT_EQ(Finish(Client->KaraokeArchiveVoteAsync("a", {"t"})), TaskStatus::Canceled);
  EXPECT_EQ(Dialogs.Questions.size(), 1u);
}

TEST_F(NetworkClientKaraokeTest, APerformanceTravelsAsAForm) {
  Serve(R"({"responseCode":"0","karaokeArchiveRecordId":"k"})");
  const auto upload = [&](String singingRecordId, FileData pitch) {
    return Finish(Client->KaraokeArchiveAdminUploadAsync(
        singingRecordId, {.Data = "mix", .FileName = "song.ogg"}, pitch,
        EnumKaraokeArchiveAdminEditPrivacyStatus::PRIVATE, false));
  };
  EXPECT_EQ(upload("s", {}), TaskStatus::Failed);
  EXPECT_EQ(upload("", {.Data = "pitch"}), TaskStatus::Failed);
  EXPECT_TRUE(Requests.empty()) << "nothing is sent without content";

  EXPECT_EQ(upload("s", {.Data = "pitch"}), TaskStatus::Succeeded);
  // The search position carries over from part to part, so the fields must also appear in this
  // order. A pitch without a file name is sent under a placeholder name.
  std::size_t at = 0;
  for (const char* part :
       {"name=\"singingRecordId\"", "\r\n\r\ns\r\n", "name=\"privacyStatus\"",
        "\r\n\r\nPRIVATE\r\n", "name=\"showRating\"", "\r\n\r\nfalse\r\n",
        "name=\"mixData\"; filename=\"song.ogg\"", "\r\n\r\nmix\r\n",
        "name=\"pitchData\"; filename=\"no_file_name_provided\"", "\r\n\r\npitch\r\n"}) {
    at = Requests[0].Body->find(part, at);
    ASSERT_NE(at, std::string::npos) << part;
  }
}

TEST_F(NetworkClientKaraokeTest, ASongStartsWithItsWriterAsLyricist) {
  Serve(R"({"responseCode":"0","singingRecordId":"s","musicUrl":"m","telopUrl":"t"})");
  const auto start =
      ResultOf(Client->StartKaraokeSongAsync(7, EnumKaraokeSongStartType::KARAOKE, true));
  const JSContentInfo content =
      CreateJSContentInfo(start, {.Title = "song", .Writer = "W", .Composer = "C"});
  EXPECT_EQ(content.Lyricist, "W");
  EXPECT_EQ(content.Composer, "C");
  EXPECT_EQ(content.TelopUrl, "t");
  // The start answer has no example address, and that has to stay absent.
  EXPECT_TRUE(content.ExampleUrl.IsAbsent());
}

}  // namespace
}  // namespace Zorvan
