#include "app/text/UserLanguage.h"
#include "app/ui/global/GlobalUIManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Theatre = 20201;

// Goes back with the page's own button.
void GoBack(Tour& tour, Visitor& person, const char* page) {
  person.Step(1);
  tour.Press(std::string(page) + "/backButton");
  person.Step(1);
}

void LookForASong(Tour& tour, Visitor& mio) {
  constexpr const char* Page = "KaraokeFreeModeTopSubView(Clone)";
  tour.Press("freeModeButton/modeButton");
  tour.WaitFor("popularSongScroll");
  tour.Show("popular-songs");
  tour.Type("textField", "ほし");
  tour.Show("found-by-a-word");
  tour.Press("singerTab");
  tour.Show("found-by-singer");
  tour.Press("KaraokeSongListItem(Clone)");
  tour.WaitFor("reserveButton");
  tour.Show("a-song");
  tour.Press("lyricsButton");
  mio.Step(1);
  tour.Show("its-words");
  GoBack(tour, mio, Page);
  tour.Press("songKeyController/plusButton");
  tour.Press("songInfoView/reserveButton");
  tour.Show("reserve-it");
  tour.Press("okButton");
  mio.WaitFor("okButton");
  tour.Press("okButton");
}

void EnterTheRanking(Tour& tour, Visitor& mio) {
  tour.Press("modeSelectToggle");
  tour.Press("rankingModeButton/modeButton");
  tour.WaitFor("karaokeRankingList");
  tour.Show("ranking");
  tour.Press("songListButton");
  mio.Step(1);
  tour.Show("all-songs");
  tour.Press("songListScroll/KaraokeSongListItem(Clone)");
  mio.Step(1);
  tour.Show("a-song-for-the-ranking");
}

}  // namespace

void ChoosingSongs(Tour& tour) {
  Visitor& mio = tour.Arrive(Theatre, Mio);
  tour.Press("modeSelectToggle");
  tour.Show("voices-may-come-late");
  tour.Press("cancelButton");
  tour.Show("what-to-sing-for");
  LookForASong(tour, mio);
  EnterTheRanking(tour, mio);
}

}  // namespace Zorvan
