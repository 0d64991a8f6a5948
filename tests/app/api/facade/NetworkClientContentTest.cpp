/*
 * Checks the calls for badges, pictures and text emotes, above all which refusals are shown to the
 * user and which are left to the caller. Registering a picture takes two requests, so that test
 * answers by URL; the others serve one answer at a time. Requests and Dialogs collect what was
 * sent and shown, and the tests read both.
 */
#include "app/api/ops/content/ContentRecords.h"
#include "app/api/ops/content/UserContentType.h"
#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "engine/graphics/Texture.h"
#include "tests/app/api/facade/MasterDataFixture.h"

namespace Zorvan {
namespace {

using NetworkClientContentTest = MasterDataFixture;

TEST_F(NetworkClientContentTest, ARefusedBadgeListKeepsTheBadges) {
  Serve(
      R"({"responseCode":"0","details":[{"id":1,"itemId":"b","masterItemId":2,"isActive":true}]})");
  EXPECT_EQ(ResultOf(Client->RequestBadgeListAsync()).size(), 1u);
  EXPECT_EQ(Requests.back().Body, R"({"limit":100,"offset":0})");

  Serve(R"({"responseCode":"500102","details":[]})");
  BadgeResponseCode heard{};
  const auto onFailed = [&](const BadgeListResponse& response) { heard = response.ResponseCode; };
  // With a handler the refusal goes to the caller and no question is shown; without one the user
  // is asked. Both ways end in Canceled, and neither empty list replaces the badge stored before.
  EXPECT_EQ(Finish(Client->RequestBadgeListAsync(onFailed)), TaskStatus::Canceled);
  EXPECT_EQ(heard, BadgeResponseCode::OUT_OF_PERIOD);
  EXPECT_TRUE(Dialogs.Questions.empty());
  EXPECT_EQ(Finish(Client->RequestBadgeListAsync()), TaskStatus::Canceled);
  EXPECT_EQ(Dialogs.Questions.size(), 1u);
  ASSERT_EQ(Client->BadgeList().size(), 1u);
  EXPECT_EQ(Client->BadgeList()[0].ItemId, "b");
}

TEST_F(NetworkClientContentTest, APictureIsUploadedThenNamed) {
  // The upload yields a temporary id, and the second request turns it into named content. The 5
  // from the first answer must therefore come back in the second body.
  Server = [](const HttpRequest& request) {
    return HttpResponse::Answer(
        200, request.Url.ends_with("/upload")
                 ? R"({"responseCode":"0","temporaryContentId":5})"
                 : R"({"responseCode":"0","contentId":"c","path":"https://static/c.png"})");
  };
  const Texture picture(2, 2);
  const auto stored =
      ResultOf(Client->RequestContentRegistration(picture, UserContentType::ProfileHeader));
  EXPECT_EQ(stored.Path, "https://static/c.png");
  ASSERT_EQ(Requests.size(), 2u);
  EXPECT_NE(Requests[0].Body->find("name=\"data\"; filename=\"no_file_name_provided\""),
            std::string::npos);
  // Compares with a fresh encoding, so EncodePng must give the same bytes for the same picture.
  EXPECT_NE(Requests[0].Body->find(picture.EncodePng()), std::string::npos);
  EXPECT_EQ(Requests[1].Body,
            R"({"temporaryContentId":5,"contentName":"ProfileHeaderImage","contentType":2})");
}

TEST_F(NetworkClientContentTest, OnlyABannedWordOfATextEmoteIsLeftToTheCaller) {
  // The order matters, because the questions add up. 900302 runs first and leaves none; 900301
  // then adds one for the saving and one for the transcription. Neither code cancels the calls.
  for (const std::string code : {"900302", "900301"}) {
    Serve(R"({"responseCode":")" + code + R"(","details":[]})");
    EXPECT_EQ(static_cast<int>(ResultOf(Client->RequestText2EmoteSave("hi", 0)).ResponseCode),
              std::stoi(code));
    const FileData audio{.Data = "RIFF"};
    EXPECT_EQ(Finish(Client->RequestText2EmoteTranscribe(audio)), TaskStatus::Succeeded);
    EXPECT_EQ(Dialogs.Questions.size(), code == "900302" ? 0u : 2u);
  }
}

TEST_F(NetworkClientContentTest, MasterDataLimitsTheSavedPhrases) {
  Serve(R"({"responseCode":"0","details":[]})");
  EXPECT_EQ(Finish(Client->RequestText2EmoteList()), TaskStatus::Succeeded);
  EXPECT_EQ(Requests.back().Body, R"({"limit":10,"offset":0})");
  // Until this row exists the limit is 10. The next request already uses the 12, so the value is
  // looked up per call.
  LoadMasterData({List<MasterBasic>{{.Id = 1, .Name = "TEXT_EMOTE_SAVED_NUMBER", .Value = 12}}});
  EXPECT_EQ(Finish(Client->RequestText2EmoteList()), TaskStatus::Succeeded);
  EXPECT_EQ(Requests.back().Body, R"({"limit":12,"offset":0})");
}

}  // namespace
}  // namespace Zorvan
