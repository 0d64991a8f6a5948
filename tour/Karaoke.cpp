/*
 * Three people spend an evening singing. Two of them are in the song room before Mio asks at the
 * front desk, so that the desk has somebody to show inside. Then Mio and Riku reserve in turn
 * while Hana watches, and the pictures change between singer and audience.
 */
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/NpcSteps.h"
#include "tour/SingingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Lagoon = 20401, Festival = 20501;
constexpr int FrontDesk = 3, Song = 4;

void LookAround(Tour& tour, Visitor& person, const std::string& place, float from = 1.2f) {
  tour.Show(place, person);
  // Turned by 180 degrees from a place on the middle line, for the side the arrival doesn't show.
  // The distance differs by place.
  person.StandAt({0, 0, from}, 180);
  tour.Show(place + "-back", person);
}

void AskAtTheDesk(Tour& tour, Visitor& mio) {
  TapNpc(mio, FrontDesk);
  tour.WaitFor("groupButton");
  tour.Show("front-desk");
  tour.Tap("groupButton");
  tour.Show("rooms");
  tour.Tap("KaraokeRoomListScrollItemObject(Clone)");
  tour.WaitFor("moveButton");
  tour.Show("who-is-inside");
  tour.Tap("moveButton");
  // The desk moves Mio to another scene, and only there can Reserve find its buttons.
  mio.WaitForArrival();
  tour.Show("room-1");
}

void Reserve(Visitor& person) {
  person.Tap("modeSelectToggle");
  person.WaitFor("OkCancelDialog(Clone)/cancelButton");  // measures the microphone later
  person.Tap("OkCancelDialog(Clone)/cancelButton");
  person.Tap("rankingModeButton/modeButton");
  person.Type("textField", "白波");
  person.Tap("songResults/KaraokeSongListItem(Clone)");
  person.Tap("songInfoView/reserveButton");
  // Another dialog follows this one. It is left open for the caller, who may want a picture of it
  // first.
  person.Tap("OkCancelDialog(Clone)/okButton");
}

void TakeTurns(Tour& tour, Visitor& mio, Visitor& riku, Visitor& hana) {
  // The order of reserving is the order of singing, so Riku comes on after Mio.
  Reserve(mio);
  tour.Show("reserved");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  Reserve(riku);
  riku.Tap("OkCancelDialog(Clone)/okButton");
  hana.Until([&] { return SongRoomOf(hana).SongModel()->IsPlaying(); }, "the song", 60);
  // The song can be playing before Mio's app shows the singing screen, and singing along needs
  // that screen.
  mio.WaitFor("singingUI");
  SingAlong(mio, Song, MachineOf(mio, "Karaoke"));
  tour.Show("next-on-stage", hana);
  tour.Show("on-stage");
  hana.Step(20);
  tour.Show("everybody-follows", hana);
  // The whole song has to end first, hence the long wait.
  mio.WaitFor("shareButton", 300);
  mio.Step(4);  // The points are counted up.
  tour.Show("result");
  tour.Show("result-for-all", hana);
  riku.Until([&] { return SongRoomOf(riku).SongModel()->IsSinger(); }, "his turn", 60);
  tour.Show("next-turn", riku);
}

}  // namespace

void SongHouseVisit(Tour& tour) {
  Visitor& mio = tour.Arrive(SongHouse, Mio);
  Visitor& riku = tour.Out().Arrive(SongRoom, Riku);
  Visitor& hana = tour.Out().Arrive(Lagoon, {.Name = "ハナ"});
  LookAround(tour, mio, "song-house", -2);
  LookAround(tour, hana, "lagoon");
  hana.GoTo(Festival);
  LookAround(tour, hana, "festival", -1.6f);
  hana.GoTo(SongRoom);
  // Riku and Hana stand on either side of the middle, 3.2 apart and both turned inwards.
  riku.StandAt({-1.6f, 0, -1.2f}, 10);
  LookAround(tour, hana, "theatre");
  hana.StandAt({1.6f, 0, -1.2f}, -10);
  AskAtTheDesk(tour, mio);
  TakeTurns(tour, mio, riku, hana);
}

}  // namespace Zorvan
