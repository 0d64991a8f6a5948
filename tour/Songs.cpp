#include "app/karaoke/catalogue/KaraokeSongListDialog.h"
#include "app/karaoke/catalogue/KaraokeSongRankingListDialog.h"
#include "app/karaoke/catalogue/KaraokeSongSearchDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/text/UserLanguage.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t SongHouse = 20101, Theatre = 20201;

// Goes back with the page's own button.
void GoBack(Tour& tour, Visitor& person, const char* page) {
  person.Step(1);
  tour.Press(std::string(page) + "/backButton");
  person.Step(1);
}

void LookForASong(Tour& tour, Visitor& mio) {
  tour.Press("freeModeButton/modeButton");
  tour.WaitFor("popularSongScroll");
  tour.Show("popular-songs");
  tour.Type("textField", "ほし");
  tour.Show("found-by-a-word");
  tour.Press("singerTab");
  tour.Press("songResults/KaraokeSongListItem(Clone)");
  tour.WaitFor("reserveButton");
  tour.Show("a-song");
  tour.Press("lyricsButton");
  tour.Show("its-words");
  GoBack(tour, mio, "KaraokeFreeModeTopSubView(Clone)");
}

void LookAtTheRanking(Tour& tour, Visitor& mio) {
  constexpr const char* Page = "KaraokeRankingModeTopSubView(Clone)";
  tour.Press("rankingModeButton/modeButton");
  tour.WaitFor("karaokeRankingList");
  tour.Show("ranking");
  tour.Press("songListButton");
  tour.Show("all-songs");
  tour.Press("songListScroll/KaraokeSongListItem(Clone)");
  tour.Show("a-song-for-the-ranking");
  for (int i = 0; i < 3; ++i) GoBack(tour, mio, Page);
}

void Reserve(Tour& tour, Visitor& mio) {
  tour.Press("songKeyController/plusButton");
  tour.Press("songInfoView/reserveButton");
  tour.Show("reserve-it");
  tour.Press("OkCancelDialog(Clone)/okButton");
  mio.Step(1);
  tour.Press("okButton");
  tour.Press("toggles/karaokeToggle");
  mio.Step(1);
  tour.Press("reservationToggle");
  tour.Show("the-queue");
}

// Those of the room for one.
void ShowDialogs(Tour& tour, Visitor& mio) {
  const auto close = [&] {
    tour.Press("closeButton");
    mio.Step(1);
  };
  KaraokeSongSearchDialog::OpenAsync().Forget();
  tour.Show("search-dialog");
  tour.Press("filterButton");
  tour.Show("filters");
  tour.Press("KaraokeFilterListItem(Clone)/filterToggle");
  tour.Press("applyButton");
  tour.Show("filtered");
  close();
  KaraokeSongListDialog::OpenAsync().Forget();
  tour.Show("popular-songs-dialog");
  close();
  KaraokeSongRankingListDialog::OpenAsync(
      {.KaraokeSong = MasterDataManager::Current().KaraokeSong->GetRecordById(4)})
      .Forget();
  tour.Show("ranking-of-a-song");
  close();
}

}  // namespace

void ChoosingSongs(Tour& tour) {
  Visitor& mio = tour.Arrive(SongHouse, Mio);
  mio.In([&] { ShowDialogs(tour, mio); });
  mio.GoTo(Theatre);
  tour.Press("modeSelectToggle");
  tour.Show("voices-may-come-late");
  tour.Press("cancelButton");
  tour.Show("what-to-sing-for");
  UserLanguage().Set(SystemLanguage::English);
  LookAtTheRanking(tour, mio);
  UserLanguage().Set(SystemLanguage::Japanese);
  LookForASong(tour, mio);
  Reserve(tour, mio);
}

}  // namespace Zorvan
