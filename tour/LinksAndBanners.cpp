/*
 * Plays two people through links and banners: an invitation makes them friends, a room link leads
 * one to the other, and banners announce what has ended or begun. The three parts run in this
 * order and build on each other, since each starts from where the one before left both apps. Taps
 * through the tour go to Mio's app, while Riku's app is driven through his own visitor.
 */
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserApi.h"
#include "app/text/UserLanguage.h"
#include "tour/AtHome.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/FriendSteps.h"
#include "tour/HomeSteps.h"
#include "tour/LinkSteps.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio's app speaks Japanese and Riku's English.
namespace {

constexpr const char* Banner = "contentRoot/InAppNotificationItem(Clone)";

// Riku is still at the title.
void FollowTheInvitation(Tour& tour, Visitor& mio, Visitor& riku) {
  // The argument is evaluated before the call, so Mio has copied her link and closed her menu
  // before Riku's app opens it.
  OpenLink(tour.Servers(), riku, CopyInvitation(mio));
  GoHome(riku);
  OpenFriendList(mio);
  tour.Tap("approvalToggle");
  tour.WaitForText("リク");
  tour.Show("the-invitation-was-followed");
  tour.Tap("approvalBtn");
  tour.Tap("okButton");
  tour.WaitForText("フレンドになりました");
  tour.Tap("okButton");
  LeaveFriendList(mio);
  mio.PressBack();
}

void FollowTheRoomLink(Tour& tour, Visitor& mio, Visitor& riku) {
  const std::string link = CopyRoomLink(mio);
  OpenLink(tour.Servers(), riku, link);
  riku.WaitForArrival();
  if (riku.SceneName() != "UserRoom") throw DriveError("the link did not lead into the room");
  tour.Show("the-room-link-was-followed", riku);

  // This deep link leads out of the room to a place that asks before it downloads, so the question
  // must be confirmed before an arrival can be awaited.
  OpenLink(tour.Servers(), riku, "kelmor://open?spawn=10101");
  riku.WaitForText("Download size");
  riku.Tap("okButton");
  riku.WaitForArrival();
  tour.Tap("exitButton");
  tour.Tap("okButton");
  mio.WaitForArrival();
  SettleAtHome(mio);
}

void SeeBanners(Tour& tour, Visitor& mio, Visitor& riku) {
  GiveMusicBox(tour.Servers(), mio);
  GiveMusicBox(tour.Servers(), riku);
  // The extra minute puts the clock past the end of the music: 30 days and 1 minute after now, for
  // both boxes given just before.
  tour.Out().SetTime(tour.Out().Now().AddDays(DaysOfMusic).AddMinutes(1));
  tour.WaitFor(Banner);
  tour.Show("banner");
  mio.Drag(Banner, {0, 60}, 0.1);
  mio.Until([&] { return !mio.Find(Banner); }, "the banner to go", 1);

  // Riku must be a fan with notifications on before the stream starts, or its start would bring
  // him no banner.
  WantToHearOf(tour.Servers(), riku, mio);
  StreamFromRoom(mio);
  riku.WaitForText("Live now");
  tour.Show("banners-stacked", riku);
  Turn(riku);
  tour.Show("banners-turned", riku);
  Turn(riku);
  riku.Tap(Banner);
  tour.Show("banner-tapped", riku);
  // Banner is a plain pointer, so one side has to be a std::string before a path can be appended.
  riku.Tap(std::string(Banner) + "/closeButton");
  riku.Tap("okButton");
  riku.WaitFor("guideButton");
  tour.Show("the-way-to-the-stream", riku);
}

}  // namespace

void LinksAndBanners(Tour& tour) {
  VisitorProfile performer = Mio;
  performer.IsPerformer = true;
  Visitor& mio = tour.SignIn(performer);
  Visitor& riku = tour.Out().SignIn(Riku);
  // The app's own language is set first, then the request tells the city. Both run in Riku's app,
  // which is not the current one.
  riku.In([] { UserLanguage().Set(SystemLanguage::English); });
  riku.Await([] { return NetworkClientAccount::Current().RequestLanguageSetAsync(); });
  GoHome(mio);

  FollowTheInvitation(tour, mio, riku);
  FollowTheRoomLink(tour, mio, riku);
  SeeBanners(tour, mio, riku);
}

}  // namespace Zorvan
