/*
 * Takes one stream from booking to its end on the phones of two people in one city: Riku picks a
 * place, names the stream and goes on air, and Mio finds it through a sign in the plaza and walks
 * there. The steps run in a fixed order, because each starts on the screen or at the place where
 * an earlier one stopped. Pictures shown without an app come from Mio's, which is App() here, and
 * Riku's app is passed along for the others.
 */
#include "app/world/livers/SignageLiverIcon.h"
#include "engine/core/SceneManager.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/Tour.h"

namespace Zorvan {

// Riku performs, Mio looks for something to see.
namespace {

// Tapped in GoThereAndOnAir to go on the air, and once more at the start of ReadTheMenu.
constexpr const char* Switch = "LiveToggle/toggle";
constexpr const char* Style = "LiveAreaStyleItemController(Clone)/button";

void OpenStreamMenu(Tour& tour, Visitor& riku) {
  OpenMenu(riku, "SideMenuManagementButton");
  riku.Tap("liverManagementButton");
  riku.WaitFor("liveRoomUseButton");
  tour.Show("stream-menu", riku);
}

void TakeAPlace(Tour& tour, Visitor& riku) {
  riku.Tap("liveRoomUseButton");
  tour.Show("kinds-of-places", riku);
  riku.Tap("liverRoomButton");
  tour.Show("styles-of-live-rooms", riku);
  riku.Tap("backButton");
  riku.Tap("zidezBuildingButton");
  tour.Show("styles", riku);
  riku.Tap(Style);
  tour.Show("places-on-the-map", riku);
  riku.Tap("decideButton");
  tour.Show("until-five-in-the-morning", riku);
  riku.Tap("okButton");
  riku.WaitFor("button2");
  tour.Show("a-place-to-stream", riku);
  riku.Tap("button2");
}

void NameTheStream(Tour& tour, Visitor& riku) {
  riku.Tap("portalTextSettingButton");
  riku.Type("portalTextInput", "弾き語りの夜🎤 リクエスト受付中");
  tour.Show("the-name-of-the-stream", riku);
  riku.Tap("decideButton");
  riku.Tap("okButton");
  riku.Tap("closeButton");
}

void GoThereAndOnAir(Tour& tour, Visitor& riku) {
  riku.Tap("mapButton");
  tour.Show("the-way-there", riku);
  riku.Tap("deciceButton");
  riku.WaitForArrival();
  riku.Tap(Switch);
  tour.Show("on-air", riku);
  Turn(riku);
  tour.Show("on-air-turned", riku);
  Turn(riku);
}

void FindTheStream(Tour& tour, Visitor& mio, Visitor& riku) {
  // App::Current() depends on whose app runs the code, so the search goes through mio.In and looks
  // at Mio's scenes, not at Riku's.
  const auto who = [] { return App::Current().Scenes().FindFirst<SignageLiverIcon>(); };
  mio.Until([&] { return mio.In(who) != nullptr; }, "somebody on the sign");
  mio.StandAt({1.8f, 0, 2.9f}, 25);
  tour.Show("a-sign-in-the-plaza");
  mio.TapInWorld({2.8f, 2.45f, 4.7f});
  mio.WaitFor("SignageLiverListDialog(Clone)");
  tour.Show("who-streams");
  mio.Tap("liverIconsScrollRect/userIcon");
  WaitForProfile(mio);
  tour.Show("the-performer");
  mio.Tap("checkLocationButton");
  mio.Tap("startNaviButton");
  mio.WaitForArrival();
  // Riku at z 0.8 turns to 180 degrees, south, and Mio at z -2 keeps heading 0, north, so they
  // face each other 2.8 apart along z.
  riku.StandAt({0.5f, 0, 0.8f}, 180);
  mio.StandAt({0, 0, -2});
  tour.Show("at-the-stream");
}

void ReadTheMenu(Tour& tour, Visitor& riku) {
  riku.Tap(Switch);
  OpenMenu(riku, "SideMenuManagementButton");
  riku.Tap("liverManagementButton");
  riku.WaitFor("liveRoomUseButton");
  AwaitRest(riku);
  for (int i = 0; i < 2; ++i) riku.Drag("liveSettingController", {0, 900}, 0.5);
  tour.Show("more-settings", riku);
  riku.Tap("muteUserListButton");
  tour.Show("nobody-is-muted", riku);
  riku.Tap("backButton");
  riku.Tap("liverHistoricalButton");
  tour.Show("the-stream-is-history", riku);
}

}  // namespace

void Streams(Tour& tour) {
  // A copy, so that Riku stays without the performer's role for chapters such as Things.
  VisitorProfile singer = Riku;
  singer.IsPerformer = true;
  // Mio has to come first: Arrive creates the outing that Out() returns, and its visitor becomes
  // App().
  Visitor& mio = tour.Arrive(Plaza, Mio);
  Visitor& riku = tour.Out().Arrive(Plaza, singer);
  tour.Out().WriteProfile(riku, "毎晩うたっています。 #弾き語り #ピアノ");
  OpenStreamMenu(tour, riku);
  TakeAPlace(tour, riku);
  NameTheStream(tour, riku);
  GoThereAndOnAir(tour, riku);
  FindTheStream(tour, mio, riku);
  ReadTheMenu(tour, riku);
}

}  // namespace Zorvan
