/*
 * Walks visitors through the screens that list karaoke recordings: the rankings, the search dialog
 * and the view in which a singer manages their own. A test lets a visitor arrive, opens a page,
 * taps objects by their path and compares the rows the list then holds, or the row in the town's
 * database. Rankings and the search leave out recordings of the song that the fixture removes from
 * the master data, while the singer's own list keeps them. A list is filled by an answer from the
 * city, so a test has to wait or step before it reads rows.
 */
#include <algorithm>
#include <set>

#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/archivelists/KaraokeArchiveInfoDialog.h"
#include "app/karaoke/archivelists/KaraokeArchiveListCarouselCell.h"
#include "app/karaoke/archivelists/KaraokeArchiveSongSearchDialog.h"
#include "app/karaoke/archivelists/KaraokeArchiveTabSongSearchSubView.h"
#include "app/karaoke/archivelists/SideMenuKaraokeArchiveManagementView.h"
#include "app/karaoke/catalogue/KaraokeSongSelectView.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/views/ViewManager.h"
#include "engine/input/Input.h"
#include "engine/store/Database.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Toggle.h"
#include "tests/support/PlaceTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// Has no record in the songs table here, though recordings may still carry its id.
constexpr std::int32_t RetiredSong = 3;

class ArchiveListsTest : public PlaceTest {
 protected:
  using RankingRows = KaraokeArchiveRows::Rows;

  // The song goes from the master data only. Its recordings stay in the database, so each list has
  // to cope with an id that leads to no song.
  ArchiveListsTest()
      : PlaceTest([](AllMasterdata& master) {
          auto& songs = master.MasterKaraokeSongs.Edit();
          std::erase_if(songs, [](const auto& song) { return song.Id == RetiredSong; });
        }) {}

  // The side panel's view of songs, on its own, at the recordings.
  void OpenArchivePage(Visitor& person) {
    // The view is kept inactive until Init has given it its parts, and only then is it activated
    // and shown. The callback writes into Chosen, so the view depends on the fixture while it is
    // in use.
    person.In([&] {
      Prefs::FirstTimeShowMeasurementDialog.Set(false);
      auto* sheet = CreateUi("sheet", Canvas::Create("panel", UiLayers::GlobalUi + 1)->Owner());
      RectTransform::Of(sheet)->Stretch(60, 300, 60, 60);
      auto* view = Template::Instantiate<KaraokeSongSelectView>(sheet);
      view->SetActive(false);
      KaraokeRoomParts parts;
      parts.SelectArchive = [this](const ReserveArchiveParam& chosen) { Chosen.push_back(chosen); };
      view->Init(parts);
      view->SetActive(true);
      view->OnShow();
    });
    // The first row appears only when the ranking has been answered; resting before that would
    // leave the tests an empty list.
    person.Tap("archiveModeButton/modeButton");
    person.WaitFor("viewCountSongListItems/KaraokeArchiveListDialogListItem(Clone)");
    AwaitRest(person);
  }
  // Gives a reference to the rows the list itself holds. A test that goes on tapping and compares
  // later takes a copy, as `places` and `all` do.
  static const RankingRows& RowsOf(Visitor& person, const char* list) {
    return person.Find<LoopList<KaraokeArchiveListDialogListItem>>(list)->Rows();
  }

  // Puts a recording straight into the town, past the booth and its upload. All of them bear the
  // same time, so time cannot tell them apart.
  void Keep(Visitor& singer, const std::string& id, std::int32_t song, int privacy = 1,
            double score = 91.5) {
    Out.AddRecording(singer, {.Id = id,
                              .SongId = song,
                              .Score = score,
                              .Privacy = privacy,
                              .At = TestCityTime});
  }
  // Privacy as a number, followed by " score" if the score is shown: privacy 2 with the score
  // gives "2 score", without it "2". The id must exist, since the row is read unchecked.
  std::string KeptState(const std::string& id) {
    std::string state;
    Town().Edit([&](Database& db) {
      const auto row = db.First("SELECT * FROM karaoke_archives WHERE id = ?", id);
      state = std::to_string(row->Int("privacy")) + (row->Number("shows_score") ? " score" : "");
    });
    return state;
  }
  void OpenOwnArchives(Visitor& person) {
    person.Await([] {
      return MainSystem::Instance()
          ->ViewManager->ChangeViewAsync<SideMenuKaraokeArchiveManagementView>();
    });
    person.Step(1);
  }

  // Gathers what the side panel hands to SelectArchive, in the order of the choices.
  std::vector<ReserveArchiveParam> Chosen;
};

TEST_F(ArchiveListsTest, ARecordingIsFoundInTheRankingAndPutOn) {
  Visitor& mio = Arrive();
  OpenArchivePage(mio);
  using Leaders = Carousel<KaraokeArchiveListCarouselCell>;
  const auto& leaders = mio.Find<Leaders>("carouselView")->Rows();
  ASSERT_EQ(leaders.size(), 3u);
  EXPECT_EQ(leaders[0].CountText(), "95.214");
  // A copy, because the toggle below refills this same list.
  const RankingRows places = RowsOf(mio, "viewCountSongListItems");
  ASSERT_EQ(places.size(), 6u);
  // The carousel and the short list are two views of one ranking, so they must agree on the first
  // place.
  EXPECT_EQ(places[0], leaders[0]);

  mio.Tap("viewToggle");
  mio.Step(1);
  EXPECT_EQ(RowsOf(mio, "viewCountSongListItems")[0].CountText(), "31");
  mio.Tap("viewCountMoreButton");
  AwaitRest(mio);
  // The short list stops at six places; the dialog behind the button holds the whole ranking.
  const RankingRows all = RowsOf(mio, "loopList");
  EXPECT_EQ(all.size(), 13u) << "but not the song that is gone";
  mio.Tap("loopList/KaraokeArchiveListDialogListItem(Clone)");
  mio.Step(1);
  EXPECT_EQ(mio.TextOf("archiveViewsText"), "視聴回数: 31");
  mio.PressBack();
  mio.Step(1);
  // Looking at a recording and going back must not put it on. Only the reserve button does, which
  // the second visit to the same row shows.
  EXPECT_TRUE(Chosen.empty());
  mio.Tap("loopList/KaraokeArchiveListDialogListItem(Clone)");
  mio.Tap("KaraokeArchiveInfoDialog(Clone)/reserveButton");
  mio.Step(1);
  ASSERT_EQ(Chosen.size(), 1u);
  EXPECT_EQ(Chosen[0].ArchiveRecordId, all[0].KaraokeArchiveRecordId);
  EXPECT_EQ(Chosen[0].MasterKaraokeSongId, all[0].KaraokeSong->Id);
  EXPECT_EQ(Chosen[0].SingerCharacterId, all[0].CharacterId);
  // The info dialog has closed itself after the choice, and the ranking beneath it can be used
  // again.
  EXPECT_TRUE(mio.CanPress("KaraokeArchiveListDialog(Clone)/closeButton"));
}

TEST_F(ArchiveListsTest, TheOlderPageShowsWhatIsWatchedAndLiked) {
  Visitor& mio = Arrive();
  OpenArchivePage(mio);
  auto* panel = mio.Find<KaraokeSubViewPanel>("subViewPanel");
  // The switch runs on by itself while the steps below pass; nothing waits for its end.
  mio.In([&] { panel->ShowViewTypeAsync(KaraokeContentSubViewType::Archive).Forget(); });
  mio.Step(2);
  EXPECT_EQ(RowsOf(mio, "viewCountSongListItems").size(), 3u);
  EXPECT_EQ(RowsOf(mio, "highlyRatedCountSongListItems")[0].CountText(), "14");
  mio.Tap("highlyRatedCountMoreButton");
  mio.WaitForText("高評価数ランキング");
}

TEST_F(ArchiveListsTest, ALateAnswerDoesNotFillAnotherRanking) {
  Visitor& mio = Arrive();
  OpenArchivePage(mio);
  // Only the first request, that for the views, is held back for two seconds. The favourites are
  // asked for meanwhile, and the four seconds below last beyond the late answer, which must then
  // be dropped.
  Town().Script().Once("/karaoke/archive/ranking/get", CityScript::Late(2));
  mio.Tap("viewToggle");
  mio.Tap("favoriteToggle");
  mio.Step(4);
  for (const auto& row : RowsOf(mio, "viewCountSongListItems"))
    EXPECT_EQ(row.ViewType, KaraokeSongListViewType::Favorite);
}

TEST_F(ArchiveListsTest, SearchesSongsSingersAndWhoSang) {
  Visitor& mio = Arrive();
  mio.In([&] { KaraokeArchiveSongSearchDialog::OpenAsync().Forget(); });
  AwaitRest(mio);
  const char* const prompt = "歌手名、楽曲名、投稿者名などの検索ワードを入力してください";
  mio.WaitForText(prompt);
  // Press and release are each followed by a step, so that the screen sees the key go down before
  // it comes up.
  const auto press = [&](Key key, bool withControl = false) {
    mio.In([&] { Input::Current().FeedKey(key, true, false, withControl); });
    mio.Step();
    mio.In([&] { Input::Current().FeedKey(key, false); });
    mio.Step();
  };
  // Control+A and Backspace empty the field first; otherwise the new word would be added to the
  // last one.
  const auto search = [&](const std::string& word) {
    mio.Tap("KaraokeArchiveSongSearchDialog(Clone)/textField");
    press(Key::A, true);
    press(Key::Backspace);
    mio.Type("KaraokeArchiveSongSearchDialog(Clone)/textField", word);
    press(Key::Enter);
    mio.Step(1);
  };
  search("みずき");
  EXPECT_EQ(RowsOf(mio, "rowList").size(), 3u) << "what she sang, on the tab for anything";
  // The counts on the tabs come with the same search: all three hits are by uploader and none is
  // by title, so the title tab opens empty.
  EXPECT_EQ(mio.TextOf("uploaderTab/count"), "3");
  EXPECT_EQ(mio.TextOf("titleTab/count"), "0");
  mio.Tap("titleTab");
  mio.WaitForText("アーカイブが見つかりませんでした");
  // An empty word after a search without hits brings back the prompt and clears the counts, which
  // become blank and not "0".
  search("");
  mio.WaitForText(prompt);
  EXPECT_EQ(mio.TextOf("uploaderTab/count"), "");
  // The title tab is still the chosen one, so this word has to match a title.
  search("水色");
  ASSERT_EQ(RowsOf(mio, "rowList").size(), 1u);
  EXPECT_EQ(RowsOf(mio, "rowList")[0].KaraokeSong->Title, "水色シグナル");
  // After a search with a hit, an empty word leaves the row in the list.
  search("");
  EXPECT_EQ(RowsOf(mio, "rowList").size(), 1u);
}

TEST_F(ArchiveListsTest, ALongSearchGoesOnWhereItsPageEnded) {
  Visitor& mio = Arrive();
  // Every tenth recording is of the song that is gone: 13 of 130, which leaves 117 to be found.
  for (int i = 0; i < 130; ++i) Keep(mio, "own" + std::to_string(i), i % 10 ? 4 : RetiredSong);
  mio.In([&] {
    KaraokeArchiveSongSearchDialog::OpenAsync(
        {.DefaultSearchWord = "ミオ", .DefaultTab = KaraokeSongSearchTabType::SubmitterName})
        .Forget();
  });
  mio.Step(1);
  auto* list = mio.Find<LoopList<KaraokeArchiveListDialogListItem>>("rowList");
  // Reaching the last row held makes the list ask for what follows. The next page has to be
  // counted from what the city sent and not from the rows shown, as some of those were left out.
  mio.In([&] { list->ScrollTo(static_cast<int>(list->Rows().size()) - 1); });
  AwaitRest(mio);
  std::set<std::string> ids;
  // A set drops repeated ids. If it is as large as the list, no recording came twice.
  for (const auto& row : list->Rows()) ids.insert(row.KaraokeArchiveRecordId);
  EXPECT_EQ(ids.size(), 117u);
  EXPECT_EQ(list->Rows().size(), 117u) << "none twice, and without the song that is gone";
}

TEST_F(ArchiveListsTest, OnesOwnAreHiddenAndShownAgain) {
  Visitor& mio = Arrive();
  Keep(mio, "own", 4);
  Keep(mio, "retired", RetiredSong);
  // Privacy 3 and no score: the state in which the singer may change nothing.
  Keep(mio, "stopped", 5, 3, 0);
  OpenOwnArchives(mio);
  auto* list = mio.Find<LoopList<SideMenuKaraokeArchiveManagementViewObject>>("archiveList");
  ASSERT_EQ(list->Rows().size(), 3u);
  // Looks the row up anew on each call, so that no index is kept while the list changes. An
  // unknown id gives the number of rows, which is no valid index.
  const auto rowOf = [&](const std::string& id) {
    return static_cast<int>(
        std::ranges::find_if(list->Rows(),
                             [&](const auto& row) { return row.KaraokeArchiveRecordId == id; }) -
        list->Rows().begin());
  };
  const auto open = [&](const std::string& id) {
    mio.Press(list->ItemOf(rowOf(id))->Owner());
    mio.WaitFor("SideMenuKaraokeArchiveDetailDialog(Clone)/closeButton");
    AwaitRest(mio);
  };
  const auto close = [&] {
    mio.Tap("SideMenuKaraokeArchiveDetailDialog(Clone)/closeButton");
    AwaitRest(mio);
  };
  open("own");
  EXPECT_EQ(mio.TextOf("scoreRankingText"), "得点：4位　91.500点");
  mio.Tap("publicToggle");
  mio.Step(1);
  // Hiding changes the privacy from 1 to 2 and leaves the score shown.
  EXPECT_EQ(KeptState("own"), "2 score");
  mio.Tap("scoringToggle");
  mio.Step(1);
  EXPECT_EQ(KeptState("own"), "2") << "not what it was when the dialog opened";
  // The city refuses the next edit only. The toggle must then fall back to what the city still
  // has, which is hidden.
  Town().Script().Once("/karaoke/archive/admin/edit",
                       CityScript::Json(KaraokeArchiveAdminEditResponse{
                           .ResponseCode = KaraokeArchiveAdminEditResponseCode::NOT_FOUND}));
  mio.Tap("publicToggle");
  mio.WaitFor("OkCancelDialog(Clone)/okButton");
  EXPECT_FALSE(mio.Find<Toggle>("publicToggle")->IsOn()) << "it is still hidden";
  mio.Tap("OkCancelDialog(Clone)/okButton");
  close();
  // The list beneath has taken over the change that succeeded, without being opened again.
  EXPECT_EQ(list->Rows()[rowOf("own")].PrivacyStatus, EnumKaraokeArchivePrivacyStatus::PRIVATE);

  open("retired");
  // Without a song record there is no title, so a dash stands in its place.
  EXPECT_EQ(mio.TextOf("SideMenuKaraokeArchiveDetailDialog(Clone)/titleText"), "—");
  close();
  open("stopped");
  // The public toggle is missing altogether, while the one for the score is there but cannot be
  // pressed.
  EXPECT_FALSE(mio.Find("publicToggle"));
  EXPECT_FALSE(mio.CanPress("scoringToggle"));
  close();
}

TEST_F(ArchiveListsTest, TheManagementReopensAtItsTab) {
  Visitor& mio = Arrive();
  OpenOwnArchives(mio);
  // She has no recordings yet, so the list tells her where to make one.
  mio.WaitForText("「ひとりで歌う」で録音できます。");
  mio.Tap("aggregationToggle");
  mio.Step(1);
  EXPECT_TRUE(mio.Find("totalViewText"));
  mio.PressBack();
  AwaitRest(mio);
  OpenOwnArchives(mio);
  // The chosen tab outlives the view: it is closed with the back key and opened afresh, yet the
  // list of recordings is not what appears.
  EXPECT_TRUE(mio.Find("totalViewText"));
  EXPECT_FALSE(mio.Find("archiveList"));
}

TEST_F(ArchiveListsTest, FiguresHaveTwoDigits) {
  // Zero stays a single digit, 7 is padded to "07", 10 is left as it is, and thousands are parted
  // by a comma.
  const std::pair<std::int64_t, const char*> cases[] = {
      {0, "0"}, {7, "07"}, {10, "10"}, {1234, "1,234"}};
  for (const auto& [value, text] : cases)
    EXPECT_EQ(KaraokeArchiveInfoDialog::FormatNumText(value), text);
}

}  // namespace
}  // namespace Zorvan
