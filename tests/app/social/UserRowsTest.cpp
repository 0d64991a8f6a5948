/*
 * Puts single rows and icons on a canvas of their own and feeds them data in an awkward order.
 * Pictures come from scripted addresses, with an optional delay, so an older request can be
 * answered after a newer one. The row must then show what it was given last, and its button must
 * report that entry. The last test needs no app: it checks the set operations on notification
 * kinds.
 */
#include "app/social/records/InAppNotificationKindExtensions.h"
#include "app/social/rows/MuteUserItemController.h"
#include "app/social/unused/FriendIcon.h"
#include "app/social/unused/UserScrollItemGroupInvite.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Canvas.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

// Pictures are told apart by their width.
class UserRowsTest : public PlaceTest {
 protected:
  template <class T>
  T* Make() {
    return Template::Instantiate<T>(Canvas::Create("Rows", 1000, nullptr)->Owner());
  }
  // The width is part of the path and also the real width of the image, so Picture(3) serves
  // /picture3 as a 3 by 1 PNG. A delay holds back the answer, not the request.
  std::string Picture(int width, double delay = 0) {
    const std::string path = "/picture" + std::to_string(width);
    Town().Script().Always(path, {HttpResponse::Answer(200, Texture(width, 1).EncodePng()), delay});
    return "http://city.test" + path;
  }
  // Waits for the picture, then goes on for 3 more and looks again. The slow pictures here have a
  // delay of 2, so one that wrongly replaced the newer picture would show by then.
  void ExpectPicture(std::string_view part, int width) {
    const auto shows = [&] {
      const auto& texture = Me.Find<RawImage>(part)->GetTexture();
      return texture && texture->Width() == width;
    };
    Me.Until(shows, "the picture");
    Me.Step(3);
    EXPECT_TRUE(shows()) << part;
  }

  Visitor& Me = Out.SignIn();
};

TEST_F(UserRowsTest, ALatePictureDoesNotLandOnSomebodyElse) {
  auto* row = Make<UserScrollItemGroupInvite>();
  row->UpdateItemData({.Data = {.UserThumbnailAddress = Picture(2, 2)}});
  row->UpdateItemData({.Data = {.UserThumbnailAddress = Picture(3)}});
  ExpectPicture("userThumbnail", 3);
  EXPECT_EQ(Me.TextOf("userId"), "ID:");

  auto* icon = Make<FriendIcon>();
  const Task<> late = icon->LoadFriendIcon(Picture(4, 2));
  icon->LoadFriendIcon(Picture(5)).Forget();
  ExpectPicture("friendIcon", 5);
  EXPECT_FALSE(Me.Find("friendIconEmpty"));
  // The overtaken load must end as canceled, so that whoever awaits it does not take it for a
  // success.
  EXPECT_THROW(late.Result(), Canceled);
  icon->LoadFriendIcon("").Result();
  EXPECT_TRUE(Me.Find("friendIconEmpty"));
}

TEST_F(UserRowsTest, AMutedUsersRowFollowsItsOwnDataOnly) {
  auto* row = Make<MuteUserItemController>();
  std::vector<std::string> unmuted;
  row->UnmuteClickedObservable().Subscribe(
      row, [&](const MuteUserItemData& data) { unmuted.push_back(data.CharacterId); });
  // This click comes before the row has data and must publish nothing: the list at the end holds
  // "b" alone.
  row->OnUnmuteClick();

  const DateTime day(2024, 5, 1);
  const LiverMuteListResponseMuteUsers entry{.CharacterId = "a",
                                             .IconPath = Picture(2, 2),
                                             .RegisteredAt = day + TimeSpan::FromMinutes(30)};
  row->UpdateItemData(entry);
  EXPECT_EQ(Me.TextOf("registerTimeLabel"), "2024/05/01 12:30:00 登録");
  // The label runs on a twelve-hour clock: 00:30 reads 12:30:00 above, and 13:00 reads 01:00:00
  // here.
  row->UpdateItemData(MuteUserItemData(
      {.CharacterId = "b", .IconPath = Picture(3), .RegisteredAt = day + TimeSpan::FromHours(13)}));
  EXPECT_EQ(Me.TextOf("registerTimeLabel"), "2024/05/01 01:00:00 登録");
  ExpectPicture("iconImage", 3);
  Me.Step(3);
  ExpectPicture("iconImage", 3);

  Me.Tap("unmuteButton");
  EXPECT_SOON(Me, unmuted == std::vector<std::string>{"b"});
}

TEST(SocialRecordsTest, KindsAreSetsOfBits) {
  using namespace InAppNotificationKindExtensions;
  using enum InAppNotificationKind;
  const InAppNotificationKind both = Add(LiveStart, EquipSoundEnd);
  // None is the empty set, so it is contained even in a single kind.
  EXPECT_TRUE(Contains(both, LiveStart) && Contains(LiveStart, None));
  EXPECT_FALSE(Contains(LiveStart, both));
  EXPECT_EQ(Remove(both, LiveStart), EquipSoundEnd);
  // Removing a kind that is not in the set must leave the set alone; flipping its bit would add
  // it.
  EXPECT_EQ(Remove(EquipSoundEnd, LiveStart), EquipSoundEnd);
}

}  // namespace

}  // namespace Zorvan
