#include "app/core/MainSystem.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/ui/views/ViewManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t SongHouse = 20101, Theatre = 20201, Lagoon = 20401, Festival = 20501;
constexpr int FrontDesk = 3;

KaraokeRoomMainView& RoomOf(Visitor& person) {
  return *person.In(
      [] { return MainSystem::Instance()->ViewManager->GetMainView<KaraokeRoomMainView>(); });
}

void LookAround(Tour& tour, Visitor& person, const std::string& place) {
  tour.Show(place, person);
  person.StandAt({0, 0, 1.2f}, 180);
  person.Step(1);
  tour.Show(place + "-back", person);
}

void AskAtTheDesk(Tour& tour, Visitor& mio) {
  TapNpc(mio, FrontDesk);
  tour.WaitFor("groupButton");
  tour.Show("front-desk");
  tour.Press("groupButton");
  tour.Show("rooms");
  tour.Press("KaraokeRoomListScrollItemObject(Clone)");
  tour.WaitFor("moveButton");
  tour.Show("who-is-inside");
  tour.Press("moveButton");
  mio.WaitForArrival();
  mio.Step(1);
  tour.Show("room-1");
}

void Sing(Tour& tour, Visitor& mio, Visitor& riku) {
  mio.In([&] {
    RoomOf(mio)
        .ReserveSongAsync({.KaraokeSong = MasterDataManager::Current().KaraokeSong->GetOpenSongs().front()})
        .Forget();
  });
  mio.WaitFor("OkCancelDialog(Clone)/okButton");
  tour.Show("reserved");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  riku.Until([&] { return RoomOf(riku).SongModel()->IsPlaying(); }, "the song", 60);
  riku.Step(1);
  tour.Show("next-on-stage", riku);
  tour.Show("on-stage");
  riku.Step(14);
  tour.Show("everybody-follows", riku);
}

}  // namespace

void SongHouseVisit(Tour& tour) {
  Visitor& mio = tour.Arrive(SongHouse, Mio);
  Visitor& riku = tour.Out().Arrive(Theatre, Riku);
  Visitor& hana = tour.Out().Arrive(Lagoon, {.Name = "ハナ"});
  LookAround(tour, mio, "song-house");
  AskAtTheDesk(tour, mio);
  Sing(tour, mio, riku);
  LookAround(tour, riku, "theatre");
  LookAround(tour, hana, "lagoon");
  hana.GoTo(Festival);
  LookAround(tour, hana, "festival");
}

}  // namespace Zorvan
