/*
 * Plays two evenings in which the city dies over a request that must count once, a gift and a song
 * upload. Each test leads its visitors through the app's screens by the names of controls, arms
 * the death just before the last tap, waits for the error, starts the city again and then counts
 * rows in its database. The helpers are sequences of taps, so each expects the screen that the
 * step before it left open.
 */
#include "app/core/MainSystem.h"
#include "app/karaoke/booth/KaraokeSingleRoomMainView.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/SceneManager.h"
#include "engine/store/Database.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "tests/evening/Arrival.h"
#include "tests/evening/Company.h"
#include "tests/evening/Evening.h"
#include "tour/AtHome.h"
#include "tour/CityOperator.h"
#include "tour/MenuSteps.h"
#include "tour/NpcSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/SingingSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Bouquet = 7001, SongHouse = 20101, Song = 4;
constexpr int Receptionist = 3;

// Taps the first active text that contains the words, at the centre of its rectangle. The screen
// has to be at rest first, or a control still on the move could have left that point by the time
// of the tap.
void TapText(Visitor& visitor, std::string_view words) {
  visitor.WaitForText(words);
  AwaitRest(visitor);
  visitor.In([&] {
    for (Text* text : App::Current().Scenes().FindAll<Text>()) {
      if (text->GetText().find(words) == std::string::npos || !text->IsActive()) continue;
      return visitor.TapAt(text->Rect()->WorldRect().Center());
    }
  });
  AwaitRest(visitor);
}

class StageTest : public Evening {
 protected:
  // The operator lets her perform. She learns of it when she signs in again, which she does because
  // the city is down.
  void LetPerform(Visitor& sora) {
    // Kill comes before the tap on the menu, because that tap has to fail to bring up the error.
    // Cancelling leads to the arrival from which ComeBack goes on, and by then the city must run
    // again.
    CityOperator(*Town).MakePerformer(sora);
    Town.Kill();
    sora.Tap(MenuButton);
    sora.WaitForText("通信エラー");
    sora.Tap("cancelButton");
    sora.WaitForArrival();
    Town.Start();
    ComeBack(sora);
  }
};

void GoOnAir(Visitor& sora) {
  OpenMenu(sora, "SideMenuManagementButton");
  TapAll(sora, {"liverManagementButton", "liveRoomUseButton", "zidezBuildingButton",
                "LiveAreaStyleItemController(Clone)/button", "decideButton", "okButton", "button2",
                "mapButton"});
  sora.Tap("deciceButton");
  sora.WaitForArrival();
  TapAll(sora, {"LiveToggle/toggle"});
}

void GoToTheStream(Visitor& mio) {
  mio.StandAt({1.8f, 0, 2.9f}, 25);
  AwaitRest(mio);
  mio.TapInWorld({2.8f, 2.45f, 4.7f});
  mio.WaitFor("SignageLiverListDialog(Clone)");
  mio.Tap("liverIconsScrollRect/userIcon");
  WaitForProfile(mio);
  TapAll(mio, {"checkLocationButton"});
  mio.Tap("startNaviButton");
  mio.WaitForArrival();
}

void BuyABouquet(Visitor& mio) {
  OpenMenu(mio, "SideMenuShopButton");
  TapAll(mio, {"specialTab", "package7", "enterButton", "confirmButton",
               "ShopMultipleBuyDialog(Clone)/cancelButton", "backButton"});
  CloseMenu(mio);
}

TEST_F(StageTest, APerformerGetsAGiftOnceThoughTheCityDiesOverIt) {
  Visitor& mio = Come("ミオ");
  Visitor& sora = Come("ソラ");
  LetPerform(sora);
  // Both leave home only now, since LetPerform takes Sora through a new sign-in.
  for (Visitor& one : People) LeaveHome(one);
  GoOnAir(sora);
  BuyABouquet(mio);
  Pass(30);
  GoToTheStream(mio);
  sora.StandAt({0.5f, 0, 0.8f}, 180);
  mio.StandAt({0, 0, -2});
  ExpectAllToMeet();

  mio.TapInWorld(sora.Position() + Vector3(0, 1, 0));
  WaitForProfile(mio);
  mio.Tap("giftButton");
  TapText(mio, "花束の舞");
  // Armed before the tap, so that this very request is the one the city dies over.
  Town.DieAfter("/gift/send");
  mio.Tap("presentButton");
  mio.WaitForText("通信エラー");
  Pass(10);
  Town.Start();
  for (Visitor& one : People) GetBack(one);
  ExpectAllToMeet();
  // No bouquet left, one gift stored and a balance of 850 show together that the gift was neither
  // lost nor doubled. The stream row without an end shows that Sora's show outlived the city's
  // death.
  EXPECT_EQ(Owned(mio, Bouquet), 0);
  EXPECT_EQ(Number("SELECT count(*) FROM gifts WHERE character_id = ?", sora.CharacterId), 1);
  EXPECT_EQ(Number("SELECT count(*) FROM streams WHERE ended_at IS NULL AND performer_id = ?",
                   sora.CharacterId),
            1);
  EXPECT_EQ(Balance(mio), 850);
}

TEST_F(StageTest, ARecordedSongIsUploadedOnceThoughTheCityDiesOverIt) {
  Visitor& mio = Come("ミオ");
  mio.GoTo(SongHouse);
  Settle(mio, {MenuButton}, "the Song House");
  TapNpc(mio, Receptionist);
  mio.Tap("aloneButton");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  mio.WaitForArrival();
  Settle(mio, {"modeSelectToggle"}, "the booth");
  TapAll(mio, {"modeSelectToggle", "OkCancelDialog(Clone)/cancelButton",
               "singSongModeButton/modeButton", "searchSongButton"});
  mio.Type("textField", "水色");
  TapAll(mio, {"dialogResults/KaraokeSongCard(Clone)", "reserveButton",
               "OkCancelDialog(Clone)/okButton"});
  // Taken by reference once and used for the recording and again for the take, so this main view
  // has to stay alive until the take is playing.
  const KaraokeSingleRoomMainView& booth = *mio.In([] {
    return MainSystem::Instance()->ViewManager->GetMainView<KaraokeSingleRoomMainView>();
  });
  mio.Until([&] { return booth.SongModel()->IsPlaying(); }, "the recording", 40);
  SingAlong(mio, Song, MachineOf(mio, "Karaoke"));
  PassUntil([&] { return mio.Find("nextButton") != nullptr; }, "the end of the song", 300);
  mio.Tap("nextButton");
  mio.Until([&] { return booth.EditModel()->IsPlaying(); }, "the take", 30);
  mio.Tap("uploadButton");
  Town.DieAfter("/karaoke/archive/admin/upload");
  mio.Tap("KaraokeArchiveSettingDialog(Clone)/saveButton");
  mio.WaitForText("通信エラー");
  Pass(10);
  Town.Start();
  // Presses okButton whenever it can be pressed, until the text appears, so the test doesn't
  // depend on how many dialogs follow the restart.
  mio.Until(
      [&] {
        if (mio.CanPress("okButton")) mio.Press("okButton");
        return mio.IsTextShown("「管理」から");
      },
      "the upload", 60);
  EXPECT_EQ(Number("SELECT count(*) FROM karaoke_archives WHERE character_id = ?", mio.CharacterId),
            1);
}

}  // namespace
}  // namespace Zorvan
