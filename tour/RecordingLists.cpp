/*
 * Goes through the karaoke recordings: the public lists in English and Japanese, a search whose
 * find is put on in the room, and at last Mio's own recordings in both languages. LookAtRecordings
 * and ManageOwn run twice and take an ending for their picture names, empty for Japanese. Each
 * must leave the screen where its next run can begin.
 */
#include "app/karaoke/archivelists/SideMenuKaraokeArchiveManagementViewObject.h"
#include "app/text/UserLanguage.h"
#include "app/ui/lists/LoopList.h"
#include "engine/input/Input.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

using OwnRecordings = LoopList<SideMenuKaraokeArchiveManagementViewObject>;

// What she has uploaded; the regulars have supported the first one.
void KeepOwnRecordings(Tour& tour, const Visitor& mio) {
  // Read once, so that the ages below are counted from the same moment.
  const DateTime now = tour.Out().Now();
  const KeptRecording own[] = {
      {"0c1f-lantern", 4, 96.482, 1, now.AddHours(-20), 18, 9},
      {"8a42-harbour", 1, 88.2, 2, now.AddHours(-5), 2, 0},
      {"d7e0-stars", 6, std::nullopt, 1, now.AddHours(-30), 6, 4}};
  for (const KeptRecording& one : own) tour.Out().AddRecording(mio, one);
  // The four regulars give 1, 4, 9 and 16, at 2.3, 4.6, 6.9 and 9.2 hours ago. That is after the
  // upload, 20 hours ago; more singers or longer gaps must keep to this.
  for (int singer = 1; singer <= 4; ++singer) {
    const Resident regular{"", "song-house-" + std::to_string(singer)};
    tour.Out().SupportRecording(regular, own[0].Id, singer * singer, now.AddHours(-singer * 2.3));
  }
}

void LookAtRecordings(Tour& tour, Visitor& mio, const std::string& language) {
  tour.Tap("archiveModeButton/modeButton");
  // The entries come after the page, so a picture without this wait could show an empty list.
  tour.WaitFor("viewCountSongListItems/KaraokeArchiveListDialogListItem(Clone)");
  tour.Show("recordings" + language);
  mio.Drag("carouselView", {-500, 0}, 0.3);
  tour.Tap("viewToggle");
  tour.Show("most-watched" + language);
  tour.Tap("viewCountMoreButton");
  tour.Show("whole-ranking" + language);
  // Several lists have items of this name, so the path says which list is meant.
  tour.Tap("loopList/KaraokeArchiveListDialogListItem(Clone)");
  tour.Show("a-recording" + language);
  tour.Tap("KaraokeArchiveInfoDialog(Clone)/cancelButton");
  tour.Tap("closeButton");
}

void FindARecording(Tour& tour, Visitor& mio) {
  tour.Tap("searchSongButton");
  tour.Show("search-recordings");
  tour.Type("textField", "みずき");
  // Key down and key up need a step between them, or the app would not see the key held in any
  // frame. The release keeps it from staying down for what follows.
  mio.In([] { Input::Current().FeedKey(Key::Enter, true); });
  mio.Step();
  mio.In([] { Input::Current().FeedKey(Key::Enter, false); });
  // The list of finds has its own path, so this can't be met by the entries that were there
  // before.
  tour.WaitFor("rowList/KaraokeArchiveListDialogListItem(Clone)");
  tour.Show("found-recordings");
  tour.Tap("rowList/KaraokeArchiveListDialogListItem(Clone)");
  tour.Tap("KaraokeArchiveInfoDialog(Clone)/reserveButton");
  tour.Tap("closeButton");
  tour.Tap("toggles/karaokeToggle");
  tour.WaitFor("singingUI");
  // Time for the recording to get going before it is pictured.
  mio.Step(16);
  tour.Show("put-on-in-the-room");
}

void ManageOwn(Tour& tour, Visitor& mio, const std::string& language) {
  constexpr const char* Row = "archiveList/SideMenuKaraokeArchiveManagementViewObject(Clone)";
  // The first run opens the menu and the last line returns to this page. A second run therefore
  // finds the button and goes straight on, without a picture of the management page.
  if (!mio.Find("karaokeManagementButton")) {
    OpenMenu(tour.App(), "SideMenuManagementButton");
    tour.Show("management" + language);
  }
  tour.Tap("karaokeManagementButton");
  tour.WaitFor(Row);
  tour.Show("own-recordings" + language);
  // The one with the most views comes last.
  mio.Tap(mio.Find<OwnRecordings>("archiveList")->ItemOf(2)->Owner());
  tour.Show("an-own-recording" + language);
  tour.Tap("publicHelpButton");
  tour.Show("who-may-hear-it" + language);
  tour.Tap("shieldButton");
  tour.Tap("publicToggle");
  tour.Tap("SideMenuKaraokeArchiveDetailDialog(Clone)/closeButton");
  tour.Tap("aggregationToggle");
  tour.Show("views-of-all" + language);
  // Back to the list of recordings before leaving, where the next run looks for its rows.
  tour.Tap("archiveToggle");
  tour.Tap("SideMenuKaraokeArchiveManagementView(Clone)/backButton");
  tour.WaitFor("karaokeManagementButton");
}

}  // namespace

void RecordingLists(Tour& tour) {
  Visitor& mio = tour.Arrive(SongHouse, Mio);
  mio.GoTo(SongRoom);
  tour.Tap("modeSelectToggle");
  tour.Tap("cancelButton");
  UserLanguage().Set(SystemLanguage::English);
  LookAtRecordings(tour, mio, "-english");
  // Leaves the lists, so that they are opened anew after the language has changed. The second run
  // needs no such step, because the search goes on from there.
  tour.Tap("KaraokeArchiveTabSongSearchSubView(Clone)/backButton");
  UserLanguage().Set(SystemLanguage::Japanese);
  LookAtRecordings(tour, mio, "");
  FindARecording(tour, mio);

  mio.GoTo(SongHouse);
  // Added after the public lists were pictured, so her recordings don't show up in those, and
  // before ManageOwn, which needs three rows.
  KeepOwnRecordings(tour, mio);
  ManageOwn(tour, mio, "");
  UserLanguage().Set(SystemLanguage::English);
  ManageOwn(tour, mio, "-english");
}

}  // namespace Zorvan
