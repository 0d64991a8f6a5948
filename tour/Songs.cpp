/*
 * Goes through the ways to choose a song: first the dialogs by themselves, then the ranking mode
 * and the free mode in the song room, and at last a reservation that is seen in the queue. The
 * helpers hand the screen on to each other. LookAtTheRanking goes back to the choice of modes,
 * where LookForASong begins, and that one ends on the song that Reserve puts into the queue.
 */
#include "app/karaoke/catalogue/KaraokeSongListDialog.h"
#include "app/karaoke/catalogue/KaraokeSongRankingListDialog.h"
#include "app/karaoke/catalogue/KaraokeSongSearchDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/text/UserLanguage.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


void LookForASong(Tour& tour) {
  tour.Tap("freeModeButton/modeButton");
  tour.WaitFor("popularSongScroll");
  tour.Show("popular-songs");
  tour.Type("textField", "ほし");
  tour.Show("found-by-a-word");
  tour.Tap("singerTab");
  tour.Tap("songResults/KaraokeSongListItem(Clone)");
  tour.WaitFor("reserveButton");
  tour.Show("a-song");
  tour.Tap("lyricsButton");
  tour.Show("its-words");
  // Only from the words back to the song, which stays chosen for Reserve.
  tour.Tap("KaraokeFreeModeTopSubView(Clone)/backButton");
}

void LookAtTheRanking(Tour& tour) {
  tour.Tap("rankingModeButton/modeButton");
  tour.WaitFor("karaokeRankingList");
  tour.Show("ranking");
  tour.Tap("songListButton");
  tour.Show("all-songs");
  tour.Tap("songListScroll/KaraokeSongListItem(Clone)");
  tour.Show("a-song-for-the-ranking");
  // Once for each page opened above: the song, the list of all songs and the ranking.
  for (int i = 0; i < 3; ++i) tour.Tap("KaraokeRankingModeTopSubView(Clone)/backButton");
}

void Reserve(Tour& tour) {
  tour.Tap("songKeyController/plusButton");
  tour.Tap("songInfoView/reserveButton");
  tour.Show("reserve-it");
  tour.Tap("OkCancelDialog(Clone)/okButton");
  tour.Tap("okButton");
  tour.Tap("toggles/karaokeToggle");
  tour.Tap("reservationToggle");
  tour.Show("the-queue");
}

// Those of the room for one.
void ShowDialogs(Tour& tour) {
  // Started without waiting for its result, because the taps below have to work in the open
  // dialog.
  KaraokeSongSearchDialog::OpenAsync().Forget();
  tour.Show("search-dialog");
  tour.Tap("filterButton");
  tour.Show("filters");
  tour.Tap("KaraokeFilterListItem(Clone)/filterToggle");
  tour.Tap("applyButton");
  tour.Show("filtered");
  tour.Tap("closeButton");
  KaraokeSongListDialog::OpenAsync().Forget();
  tour.Show("popular-songs-dialog");
  tour.Tap("closeButton");
  KaraokeSongRankingListDialog::OpenAsync(
      {.KaraokeSong = MasterDataManager::Current().KaraokeSong->GetRecordById(4)})
      .Forget();
  tour.Show("ranking-of-a-song");
  tour.Tap("closeButton");
}

}  // namespace

void ChoosingSongs(Tour& tour) {
  Visitor& mio = tour.Arrive(SongHouse, Mio);
  mio.In([&] { ShowDialogs(tour); });
  mio.GoTo(SongRoom);
  tour.Tap("modeSelectToggle");
  tour.Show("voices-may-come-late");
  tour.Tap("cancelButton");
  tour.Show("what-to-sing-for");
  UserLanguage().Set(SystemLanguage::English);
  LookAtTheRanking(tour);
  // Japanese again for the rest, as is the word typed in LookForASong.
  UserLanguage().Set(SystemLanguage::Japanese);
  LookForASong(tour);
  Reserve(tour);
}

}  // namespace Zorvan
