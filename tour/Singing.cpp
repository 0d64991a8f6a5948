/*
 * Drives two visitors through one song room and takes pictures from both sides, the singer's and
 * the listener's. Two reserved songs play in turn, then the first singer tries her microphone and
 * the second visitor measures his delay by clapping. The steps share the room's state, so their
 * order counts: SeeTheResult waits for the end of the song that SingASong has started, and
 * MeasureByClapping waits until no song plays. What the microphones hear is a signal set here or
 * through SingAlong.
 */
#include <cmath>
#include <fstream>

#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/text/UserLanguage.h"
#include "app/user/SignedIn.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/json/Json.h"
#include "engine/singing/Singer.h"
#include "engine/store/ReadFile.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/SingingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio sings, Riku listens; then she tries her microphone.
namespace {

constexpr std::int32_t FirstSong = 4, SecondSong = 2;

void Reserve(Visitor& guest, std::int32_t song, bool isRated) {
  // Done as this guest, so that SignedIn::Character is the guest's own character and not the other
  // visitor's.
  guest.Await([&] {
    return SongRoomOf(guest).Reservations().ReserveAsync(SignedIn::Character().ID, song,
                                                         {.IsRankingMode = isRated}, "");
  });
}

void SingASong(Tour& tour, Visitor& mio, Visitor& riku) {
  // The order of these calls is the order of the queue: hers plays first and gets the result, his
  // is the next song.
  Reserve(mio, FirstSong, true);
  Reserve(riku, SecondSong, false);
  mio.Until([&] { return SongRoomOf(mio).SongModel()->IsPlaying(); }, "the song", 30);
  mio.WaitFor("singingUI", 30);
  // The voice starts from the machine's present time, so it is set only once the song plays.
  SingAlong(mio, FirstSong, MachineOf(mio, "Karaoke"));
  mio.Step(22);
  tour.Show("the-words-while-one-sings", mio);
  tour.Show("the-room-for-who-listens", riku);
  mio.Tap("KaraokeSongView(Clone)/reservationToggle");
  tour.Show("the-queue", mio);
  mio.Tap("KaraokeSongView(Clone)/settingToggle");
  tour.Show("the-settings", mio);
  mio.Tap("KaraokeSongView(Clone)/karaokeToggle");
  mio.Tap("enlargeButton");
  tour.Show("enlarged", mio);
  mio.Tap("KaraokeLargeSingingView(Clone)/closeButton");
}

void SeeTheResult(Tour& tour, Visitor& mio, Visitor& riku) {
  mio.Until([&] { return !SongRoomOf(mio).SongModel()->IsPlaying(); }, "the end of the song", 300);
  mio.WaitFor("shareButton");
  tour.Show("the-result", mio);
  tour.Show("the-result-for-who-listened", riku);
  mio.Tap("shareButton");
  const auto& shared =
      mio.In([]() -> auto& { return Platform::Current().Device().Sharing->Shared; });
  std::string card;
  // The entry may be there before its file can be read. The card is therefore read again at each
  // check until it has some bytes, and then kept.
  mio.Until(
      [&] {
        if (!shared.empty() && card.empty()) card = ReadFile(shared[0].FilePath).value_or("");
        return !card.empty();
      },
      "the share sheet");
  std::ofstream(tour.Folder() + "/singing-shared-card.png", std::ios::binary) << card;
  riku.Until([&] { return SongRoomOf(riku).SongModel()->IsPlaying(); }, "the next song", 40);
  riku.Step(14);
  tour.Show("the-next-singer", riku);
}

void TestTheMicrophone(Tour& tour, Visitor& mio) {
  const MasterKaraokeSong& song =
      *mio.In([] { return MasterDataManager::Current().KaraokeSong->TryGetRecordById(FirstSong); });
  KaraokeTestMicSongModel& test = SongRoomOf(mio).TestMicModel();
  // Not awaited, since the taps below have to work while the test runs. IsTesting tells at the end
  // that it is over.
  mio.In([&] {
    test.StartTestAsync(*SongRoomOf(mio).SongModel()->SongSetting(), song, true, 0, 0, {}).Forget();
  });
  mio.WaitFor("recordPlayButton", 30);
  SingAlong(mio, FirstSong, MachineOf(mio, "MicTestKaraoke"));
  mio.Step(16);
  tour.Show("a-test-of-the-microphone", mio);
  mio.Tap("recordPlayButton");
  mio.Tap("playPauseButton");
  mio.Step(4);
  tour.Show("the-recording", mio);
  mio.Tap("finishMicTestButton");
  tour.Show("the-end-of-the-test", mio);
  mio.Tap("closeButton");
  mio.Until([&] { return !test.IsTesting(); }, "the end of the test");
}

void MeasureByClapping(Tour& tour, Visitor& riku) {
  riku.In([] { UserLanguage().Set(SystemLanguage::English); });
  // Tapped only if the view is not there, since a toggle could close an open one.
  if (!riku.Find("KaraokeSongView(Clone)")) riku.Tap("karaokeToggle");
  riku.Until([&] { return !SongRoomOf(riku).SongModel()->IsPlaying(); }, "the end of the song",
             300);
  riku.Tap("KaraokeSongView(Clone)/settingToggle");
  tour.Show("the-settings-in-english", riku);
  riku.Tap("measurementButton");
  riku.Tap("okButton");
  riku.WaitFor("clap");
  riku.Step(0.3);
  riku.In([] {
    // A short clap once a second. The signal is 0.8 while the shifted time is in the first
    // hundredth of a second, so from 0.95 to 0.96, from 1.95 to 1.96 and so on: 0.05 seconds ahead
    // of each full second.
    Platform::Current().Microphone().SetSignal(
        [](double seconds) { return std::fmod(seconds + 0.05, 1) < 0.01 ? 0.8f : 0.f; });
  });
  riku.Step(4.9);
  tour.Show("clapping", riku);
  riku.WaitForText("Result");
  tour.Show("the-measured-delay", riku);
  riku.Tap("okButton");
}

}  // namespace

void Singing(Tour& tour) {
  Visitor& mio = tour.Arrive(SongRoom, Mio, 19);
  Visitor& riku = tour.Out().Arrive(SongRoom, Riku);
  mio.StandAt({0, 0.2f, 5.6f}, 180);
  riku.StandAt({1.2f, 0, -0.5f}, -8);
  SingASong(tour, mio, riku);
  SeeTheResult(tour, mio, riku);
  TestTheMicrophone(tour, mio);
  MeasureByClapping(tour, riku);
}

}  // namespace Zorvan
