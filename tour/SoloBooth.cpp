/*
 * Follows one recording from the receptionist to its audience: the booth, the choice of a song,
 * the take, the upload and the ranking, where it is found again and watched together in the common
 * song room. Each step begins on the screen where the one before it ended, so SoloBooth has to
 * call them in this order. The language is changed for one picture only and then set back.
 */
#include <algorithm>

#include "app/core/MainSystem.h"
#include "app/karaoke/archivelists/KaraokeArchiveRankingList.h"
#include "app/karaoke/booth/KaraokeSingleRoomMainView.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/text/UserLanguage.h"
#include "app/ui/views/ViewManager.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/NpcSteps.h"
#include "tour/SingingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio records a song, and it comes into the ranking. There she shows it to her friends.
namespace {

// Has to be the song that the search in ChooseASong finds, as the voice in RecordIt is made from
// this record's notes.
constexpr std::int32_t SungAlone = 4;
constexpr int Receptionist = 3;

KaraokeSingleRoomMainView& BoothOf(Visitor& mio) {
  return *mio.In(
      [] { return MainSystem::Instance()->ViewManager->GetMainView<KaraokeSingleRoomMainView>(); });
}

void GoToTheBooth(Tour& tour, Visitor& mio) {
  TapNpc(mio, Receptionist);
  tour.Tap("aloneButton");
  tour.Show("sing-alone");
  tour.Tap("OkCancelDialog(Clone)/okButton");
  mio.WaitForArrival();
  tour.Show("the-booth");
  mio.StandAt({0, 0, 2.2f}, 180);
  tour.Show("the-booth-from-the-stage");
}

void ChooseASong(Tour& tour, Visitor& mio) {
  tour.Tap("modeSelectToggle");
  tour.Tap("OkCancelDialog(Clone)/cancelButton");  // measures the microphone later
  tour.Show("sing-or-listen");
  tour.Tap("singSongModeButton/modeButton");
  tour.WaitFor("searchSongButton");
  tour.Show("songs-to-record");
  tour.Tap("searchSongButton");
  tour.Type("textField", "水色");
  tour.Tap("dialogResults/KaraokeSongCard(Clone)");
  tour.WaitFor("reserveButton");
  tour.Show("the-song");
  tour.Tap("reserveButton");
  tour.Tap("OkCancelDialog(Clone)/okButton");
  tour.Show("it-waits-a-moment");
}

void RecordIt(Tour& tour, Visitor& mio) {
  const KaraokeArchiveSongModel& recording = *BoothOf(mio).SongModel();
  mio.Until([&] { return recording.IsPlaying(); }, "the recording", 40);
  SingAlong(mio, SungAlone, MachineOf(mio, "Karaoke"));
  mio.Step(24);
  tour.Show("recording");
  tour.Tap("resingButton");
  tour.Show("sing-again-or-quit");
  // Leaves the question without singing again or quitting, so the recording goes on to its end and
  // nextButton can come.
  mio.PressBack();
  mio.WaitFor("nextButton", 300);
  mio.Step(4);  // The points are counted up.
  tour.Show("the-score");
}

void MixAndUpload(Tour& tour, Visitor& mio) {
  KaraokeArchiveEditModel& take = *BoothOf(mio).EditModel();
  tour.Tap("nextButton");
  mio.Until([&] { return take.IsPlaying(); }, "the take", 30);
  // Not awaited, so that the steps below can run while the take plays.
  mio.In([&] { take.PlayAsync(30).Forget(); });
  mio.Step(5);
  tour.Show("the-take");
  mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  tour.Tap("playPauseButton");
  tour.Show("the-take-in-english");
  // Back to Japanese before the upload, because a Japanese text is waited for after it.
  mio.In([] { UserLanguage().Set(SystemLanguage::Japanese); });
  tour.Tap("uploadButton");
  tour.Show("who-may-hear-it");
  tour.Tap("KaraokeArchiveSettingDialog(Clone)/saveButton");
  tour.WaitForText("「管理」から");
  tour.Show("saved");
  tour.Tap("OkCancelDialog(Clone)/okButton");
  tour.Show("ready-for-the-next-song");
}

void FindItInTheRanking(Tour& tour, Visitor& mio) {
  tour.Tap("modeSelectToggle");
  tour.Tap("archiveModeButton/modeButton");
  tour.WaitFor("viewCountSongListItems");
  const auto& ranking = *mio.Find<KaraokeArchiveRankingList>("viewCountSongListItems");
  std::size_t place = 0;
  // The rows are read afresh at each check, since they may come in later. The first row of hers
  // counts: if it is the third, place is 2. If there is none, place equals the number of rows and
  // the wait goes on.
  mio.Until(
      [&] {
        const auto& rows = ranking.Rows();
        place = std::ranges::find(rows, mio.CharacterId,
                                  &KaraokeArchiveListDialogListData::CharacterId) -
                rows.begin();
        return place < rows.size();
      },
      "her song in the ranking");
  tour.Show("in-the-ranking");
  // The item of her own row is tapped, so that nobody else's recording is taken by mistake.
  mio.Tap(ranking.ItemOf(static_cast<int>(place))->Owner());
  tour.Tap("KaraokeArchiveInfoDialog(Clone)/reserveButton");
  tour.Tap("toggles/karaokeToggle");
}

void WatchItTogether(Tour& tour, Visitor& mio) {
  // Her friends arrive before she does, so they are in the room when she starts the song.
  Visitor* const friends[] = {&tour.Out().Arrive(SongRoom, Riku),
                              &tour.Out().Arrive(SongRoom, {.Name = "アイ"})};
  mio.GoTo(SongRoom);
  mio.StandAt({-0.7f, 0, 0.5f}, 4);
  friends[0]->StandAt({1.8f, 0, -0.4f}, -14);
  friends[1]->StandAt({0.2f, 0, -1.2f}, 0);
  FindItInTheRanking(tour, mio);
  for (Visitor* one : friends) {
    // A time above zero means that the recording runs for this friend too, and not only for her.
    // Each of them is asked before the picture is taken.
    one->Until([&] { return SongRoomOf(*one).ArchiveModel().CurrentTimeMs() > 0; }, "her song", 60);
  }
  mio.Step(24);
  tour.Show("her-friends-watch-it", *friends[1]);
  tour.Show("she-watches-it-herself");
}

}  // namespace

void SoloBooth(Tour& tour) {
  Visitor& mio = tour.Arrive(SongHouse, Mio, 20);
  GoToTheBooth(tour, mio);
  ChooseASong(tour, mio);
  RecordIt(tour, mio);
  MixAndUpload(tour, mio);
  WatchItTogether(tour, mio);
}

}  // namespace Zorvan
