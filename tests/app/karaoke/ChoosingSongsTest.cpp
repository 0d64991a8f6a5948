/*
 * Drives the song selection by taps, as a person would, and checks what reaches the room. The
 * fixture puts a view on a canvas of its own and gives it callbacks that only write reservations
 * and microphone tests into two lists, so no room has to exist. The tests then follow the pages
 * forwards and back, close and reopen the panel, and compare those lists with what was tapped. The
 * queue's list view is tested without the fixture's helper, from reservations made by hand.
 */
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/catalogue/KaraokeReservationListView.h"
#include "app/karaoke/catalogue/KaraokeSingleSongSelectView.h"
#include "app/karaoke/catalogue/KaraokeSongListDialog.h"
#include "app/karaoke/catalogue/KaraokeSongSearchDialog.h"
#include "app/karaoke/catalogue/KaraokeSongSelectView.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// The side panel's view of songs, on its own.
class ChoosingSongsTest : public PlaceTest {
 protected:
  // The order matters: the view is switched off before Init, so that it becomes active only with
  // its parts in place, and OnShow follows the activation. The callbacks are set before Init
  // because the view receives Parts there.
  template <class TView>
  TView& Open(Visitor& person) {
    return *person.In([&] {
      Prefs::FirstTimeShowMeasurementDialog.Set(false);
      Canvas* canvas = Canvas::Create("panel", UiLayers::GlobalUi + 1);
      auto* sheet = CreateUi("sheet", canvas->Owner());
      RectTransform::Of(sheet)->Stretch(60, 300, 60, 60);
      auto* view = Template::Instantiate<TView>(sheet);
      view->SetActive(false);
      Parts.ReserveSong = [this](const ReserveSongParam& song) { Reserved.push_back(song); };
      Parts.TestMic = [this](const MicTestParam& test) { Tested.push_back(test); };
      view->Init(Parts);
      view->SetActive(true);
      view->OnShow();
      return view;
    });
  }
  static std::size_t Count(Visitor& person, const char* list) {
    return person.Find<LoopList<KaraokeSongListItem>>(list)->Rows().size();
  }

  KaraokeRoomParts Parts;
  std::vector<ReserveSongParam> Reserved;
  std::vector<MicTestParam> Tested;
};

TEST_F(ChoosingSongsTest, ASongIsFoundByAWordAndReservedInAnotherKey) {
  Visitor& mio = Arrive();
  KaraokeSongSelectView& view = Open<KaraokeSongSelectView>(mio);
  // True means that the view itself went back a page, false that it had none left and the panel
  // may go.
  const auto goBack = [&] { return mio.In([&] { return view.GoBackWithin(); }); };
  mio.Tap("freeModeButton/modeButton");
  mio.WaitFor("popularSongScroll/KaraokeSongListItem(Clone)");
  EXPECT_SOON(mio, Count(mio, "popularSongScroll") > 10);
  mio.Type("textField", "白波");
  EXPECT_EQ(Count(mio, "songResults/rowList"), 2u) << "the song and its singer";
  mio.Tap("songResults/KaraokeSongListItem(Clone)");
  EXPECT_SOON(mio, mio.TextOf("songNameText") == "水色シグナル");

  mio.Tap("lyricsButton");
  mio.WaitFor("messageText");
  // The size counts bytes, and a Japanese character takes three in UTF-8, so more than 300 bytes
  // is roughly 100 characters; a short text in the same field does not end the wait.
  mio.Until([&] { return mio.TextOf("messageText").size() > 300; }, "the words");
  AwaitRest(mio);
  EXPECT_TRUE(goBack());
  mio.WaitUntilReady("songInfoView/reserveButton");
  mio.Tap("songKeyController/plusButton");
  mio.Tap("songInfoView/reserveButton");
  mio.Tap("OkCancelDialog(Clone)/cancelButton");
  mio.Step(1);
  // Cancelling must leave nothing behind, so that the single reservation below can only come from
  // the second question.
  EXPECT_TRUE(Reserved.empty());
  mio.Tap("songInfoView/reserveButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  AwaitRest(mio);
  ASSERT_EQ(Reserved.size(), 1u);
  EXPECT_EQ(Reserved[0].KaraokeSong->Id, 4);
  // One tap on plus, made before the cancelled question, is still in force: the key stays 1 and is
  // neither lost nor raised again.
  EXPECT_EQ(Reserved[0].Key, 1);
  EXPECT_FALSE(Reserved[0].IsRankingMode);

  // From the words there are three pages to go back, and the fourth call returns false. The second
  // call comes 0.1 s after the first, while the page may still be moving, and the title must
  // nevertheless settle on the one read here.
  const std::string title = mio.TextOf("karaokeTitle/titleText");
  mio.Tap("lyricsButton");
  AwaitRest(mio);
  EXPECT_NE(mio.TextOf("karaokeTitle/titleText"), title);
  EXPECT_TRUE(goBack());
  mio.Step(0.1);
  EXPECT_TRUE(goBack());
  AwaitRest(mio);
  EXPECT_EQ(mio.TextOf("karaokeTitle/titleText"), title) << "however fast one goes back";
  EXPECT_TRUE(goBack());
  AwaitRest(mio);
  EXPECT_FALSE(goBack()) << "then the panel goes";
  EXPECT_TRUE(mio.CanPress("rankingModeButton/modeButton")) << "back through the pages";
}

TEST_F(ChoosingSongsTest, ATestOfTheMicrophoneEndsWhereItBegan) {
  Visitor& mio = Arrive();
  KaraokeSongSelectView& view = Open<KaraokeSongSelectView>(mio);
  mio.Tap("rankingModeButton/modeButton");
  mio.WaitFor("karaokeRankingList/KaraokeRankingListItem(Clone)");
  mio.Tap("songListButton");
  mio.Tap("songListScroll/KaraokeSongListItem(Clone)");
  mio.Tap("micTestButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  AwaitRest(mio);
  ASSERT_EQ(Tested.size(), 1u);
  EXPECT_TRUE(Tested[0].IsRankingMode);
  // Imitates the panel being closed and shown again, which is what happens around a microphone
  // test or a reservation.
  const auto showAgain = [&] {
    mio.In([&] {
      view.SetActive(false);
      view.SetActive(true);
      view.OnShow();
    });
    AwaitRest(mio);
  };
  // After a microphone test the same song's page must still be there, so its reserve button can be
  // tapped directly. After the reservation the next showing starts from the choice of modes
  // instead.
  showAgain();
  mio.Tap("songInfoView/originalKeyReserveButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  AwaitRest(mio);
  ASSERT_EQ(Reserved.size(), 1u);
  showAgain();
  EXPECT_TRUE(mio.CanPress("rankingModeButton/modeButton"));
}

TEST_F(ChoosingSongsTest, APanelMayCloseWhileItsPageComes) {
  Visitor& mio = Arrive();
  KaraokeSongSelectView& view = Open<KaraokeSongSelectView>(mio);
  mio.Tap("archiveModeButton/modeButton");
  // No wait lies between the tap and this, so the panel closes while the archive page is on its
  // way. Shown again, it must offer the modes and open that page on a second try.
  mio.In([&] { view.SetActive(false); });
  mio.Step(1);
  mio.In([&] {
    view.SetActive(true);
    view.OnShow();
  });
  mio.WaitUntilReady("rankingModeButton/modeButton");
  mio.Tap("archiveModeButton/modeButton");
  mio.WaitFor("viewCountSongListItems");
}

TEST_F(ChoosingSongsTest, TheSearchRemembersWhereItsSongWasFound) {
  Visitor& mio = Arrive();
  KaraokeSingleSongSelectView& view = Open<KaraokeSingleSongSelectView>(mio);
  mio.Tap("singSongModeButton/modeButton");
  AwaitRest(mio);
  EXPECT_FALSE(mio.CanPress("historySongsMoreButton"));
  mio.Tap("searchSongButton");
  mio.Tap("filterButton");
  mio.WaitForText("童謡");
  mio.Tap("KaraokeFilterListItem(Clone)/filterToggle");
  // The filter is chosen and then reset before it is applied, so the search that follows must not
  // be narrowed by it.
  mio.Tap("resetButton");
  mio.Tap("applyButton");
  mio.Type("KaraokeSongSearchDialog(Clone)/textField", "ほし");
  mio.Tap("KaraokeSongSearchDialog(Clone)/singerTab");
  mio.Tap("KaraokeSongCard(Clone)");
  AwaitRest(mio);
  EXPECT_EQ(mio.TextOf("songNameText"), "星をかぞえて");
  // Leaving the song must bring back the search dialog with both the typed word and the singer
  // tab, not an empty one.
  mio.In([&] { view.GoBackWithin(); });
  mio.WaitFor("KaraokeSongSearchDialog(Clone)/closeButton");
  EXPECT_EQ(mio.Find<InputField>("KaraokeSongSearchDialog(Clone)/textField")->GetText(), "ほし");
  EXPECT_TRUE(mio.Find<TabToggle>("KaraokeSongSearchDialog(Clone)/singerTab")->IsOn());
}

TEST_F(ChoosingSongsTest, TheQueueNamesWhoSings) {
  Visitor& mio = Arrive();
  auto* view = mio.In([&] {
    return Template::Instantiate<KaraokeReservationListView>(
        "reservationListView", Canvas::Create("panel", UiLayers::GlobalUi + 1)->Owner());
  });
  ReservationInfo own{
      .CharacterId = mio.CharacterId, .ReservationCharacterId = mio.CharacterId, .SongId = 4};
  // No song has this number, so the entry must drop out: three go in, the text counts two, and the
  // recorded one moves up to rank 2.
  ReservationInfo gone{.CharacterId = mio.CharacterId, .SongId = 9999};
  ReservationInfo recorded{
      .CharacterId = mio.CharacterId, .SongId = 5, .Type = ReservationType::Archived};
  mio.In([&] { view->SetReservationInfo({own, gone, recorded}); });
  mio.WaitFor("KaraokeReservationListItem(Clone)");
  EXPECT_EQ(mio.TextOf("reservationInfoText"), "全2件　予約済み");
  // The list was given copies, yet the name it looked up can be read here, because a reservation
  // and its copies share CharacterName.
  EXPECT_EQ(own.CharacterName->Value(), "ミオ");
  const auto& rows = mio.Find<LoopList<KaraokeReservationListItem>>("scroll")->Rows();
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_TRUE(rows[0].IsOwn);
  EXPECT_EQ(rows[1].Rank, 2);
  EXPECT_TRUE(rows[1].IsArchive);
  mio.In([&] { view->SetReservationInfo({}); });
  mio.WaitForText("予約された曲はありません");
}

}  // namespace
}  // namespace Zorvan
