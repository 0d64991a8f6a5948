#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ProfileSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Riku performs, Mio looks for something to see.
namespace {

constexpr std::int32_t Plaza = 10101;
constexpr const char* Switch = "LiveToggle/toggle";
constexpr const char* Style = "LiveAreaStyleItemController(Clone)/button";

void Do(Visitor& visitor, std::string_view control) {
  visitor.Tap(control);
  visitor.Step(0.8);
}

void OpenStreamMenu(Tour& tour, Visitor& riku) {
  Do(riku, "GlobalSideMenuControls/button");
  Do(riku, "SideMenuManagementButton/button");
  Do(riku, "liverManagementButton");
  riku.WaitFor("liveRoomUseButton");
  tour.Show("stream-menu", riku);
}

void TakeAPlace(Tour& tour, Visitor& riku) {
  Do(riku, "liveRoomUseButton");
  tour.Show("kinds-of-places", riku);
  Do(riku, "liverRoomButton");
  tour.Show("styles-of-live-rooms", riku);
  Do(riku, "backButton");
  Do(riku, "zidezBuildingButton");
  tour.Show("styles", riku);
  Do(riku, Style);
  tour.Show("places-on-the-map", riku);
  Do(riku, "decideButton");
  tour.Show("until-five-in-the-morning", riku);
  Do(riku, "okButton");
  riku.WaitFor("button2");
  tour.Show("a-place-to-stream", riku);
  Do(riku, "button2");
}

void NameTheStream(Tour& tour, Visitor& riku) {
  Do(riku, "portalTextSettingButton");
  riku.Type("portalTextInput", "弾き語りの夜 リクエスト受付中");
  tour.Show("the-name-of-the-stream", riku);
  Do(riku, "decideButton");
  Do(riku, "okButton");
  riku.Step(0.5);
  Do(riku, "closeButton");
}

void GoThereAndOnAir(Tour& tour, Visitor& riku) {
  Do(riku, "mapButton");
  tour.Show("the-way-there", riku);
  riku.Tap("deciceButton");
  riku.WaitForArrival();
  riku.Step(1);
  Do(riku, Switch);
  tour.Show("on-air", riku);
  Turn(riku);
  tour.Show("on-air-turned", riku);
  Turn(riku);
}

void FindTheStream(Tour& tour, Visitor& mio, Visitor& riku) {
  mio.Step(30);
  mio.StandAt({1.8f, 0, 2.9f}, 25);
  tour.Show("a-sign-in-the-plaza");
  mio.TapInWorld({2.8f, 2.45f, 4.7f});
  mio.WaitFor("SignageLiverListDialog(Clone)");
  tour.Show("who-streams");
  Do(mio, "liverIconsScrollRect/userIcon");
  WaitForProfile(mio);
  tour.Show("the-performer");
  Do(mio, "checkLocationButton");
  mio.Tap("startNaviButton");
  mio.WaitForArrival();
  riku.StandAt({0.5f, 0, 0.8f}, 180);
  mio.StandAt({0, 0, -2});
  tour.Show("at-the-stream");
}

void ReadTheMenu(Tour& tour, Visitor& riku) {
  Do(riku, Switch);
  Do(riku, "GlobalSideMenuControls/button");
  Do(riku, "SideMenuManagementButton/button");
  Do(riku, "liverManagementButton");
  riku.WaitFor("liveRoomUseButton");
  for (int i = 0; i < 2; ++i) riku.Drag("liveSettingController", {0, 900}, 0.5);
  tour.Show("more-settings", riku);
  Do(riku, "muteUserListButton");
  tour.Show("nobody-is-muted", riku);
  Do(riku, "backButton");
  Do(riku, "liverHistoricalButton");
  tour.Show("the-stream-is-history", riku);
}

}  // namespace

void Streams(Tour& tour) {
  VisitorProfile singer = Riku;
  singer.IsPerformer = true;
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
