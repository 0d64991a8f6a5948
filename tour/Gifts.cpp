/*
 * Follows three gifts from Mio to the performer Riku: flowers with a message, a bouquet that is
 * seen at once and a photo that he answers with a picture. Around them it shows his income and
 * visitor lists, first empty and later filled, and the presents in both rooms. The two apps take
 * turns, and a step in one often waits for what the other has done. Gifts has to keep its order,
 * since the empty lists come before the giving and the rooms need presents already received.
 */
#include "app/live/gifts/SideMenuGiftManagementView.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Painter.h"
#include "engine/platform/Platform.h"
#include "engine/store/Database.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio gives, Riku performs.
namespace {

// Lounge is the room that Riku holds, LoungeDoor the place where visitors arrive.
constexpr std::int32_t Lounge = 120, LoungeDoor = 12001;
constexpr std::int32_t BouquetDance = 7001, SouvenirPhoto = 7002, Flowers = 7003;

// Taps a control that is known by its words and not by its name. It takes the first active text
// that contains them, so the words must be distinctive on that screen.
void TapText(Visitor& visitor, std::string_view words) {
  visitor.WaitForText(words);
  // The tap goes to a position, which must not move any more by the time it is read.
  AwaitRest(visitor);
  visitor.In([&] {
    for (Text* text : App::Current().Scenes().FindAll<Text>()) {
      if (text->GetText().find(words) == std::string::npos || !text->IsActive()) continue;
      // The return ends the search, so one tap is made even if several texts match.
      return visitor.TapAt(text->Rect()->WorldRect().Center());
    }
  });
}

// Lets the screen settle, goes back and waits until the named control of the screen below takes
// taps.
void BackTo(Visitor& visitor, std::string_view control) {
  AwaitRest(visitor);
  visitor.PressBack();
  visitor.WaitUntilReady(control);
}

// From the performer's profile to the item box, where only gifts can be chosen.
void Choose(Tour& tour, Visitor& mio, Visitor& riku, std::string_view item) {
  OpenProfile(mio, riku);
  mio.Tap("giftButton");
  // The items in the box are told apart by the names that they show.
  TapText(mio, item);
}

void GiveFlowers(Tour& tour, Visitor& mio, Visitor& riku) {
  Choose(tour, mio, riku, "お祝いの花");
  tour.Show("choose-a-gift", mio);
  mio.Tap("presentButton");
  mio.WaitFor("inputField");
  mio.Tap("inputField");
  // The message has four lines, and wide spaces push the signature to the right, so the layout has
  // something to keep.
  mio.Type("inputField", "祝 初配信！\nすてきな歌（うた）を、\nありがとう〜♪\n　　　ミオより");
  tour.Show("write-a-message", mio);
  mio.Tap("decideButton");
  mio.WaitFor("FlowerStandMessageLayoutDialog(Clone)/plusButton");
  // Twelve taps change the layout enough to be seen in the picture.
  for (int i = 0; i < 12; ++i) mio.Tap("plusButton");
  tour.Show("lay-it-out", mio);
  mio.Tap("FlowerStandMessageLayoutDialog(Clone)/decideButton");
  tour.Show("the-finished-flowers", mio);
  // Two dialogs in a row have a decideButton, so the name of the dialog says which one is meant.
  mio.Tap("FlowerStandMessageConfirmDialog(Clone)/decideButton");
  mio.WaitForText("ギフトを贈りました");
  mio.Tap("okButton");
}

void GiveABouquet(Tour& tour, Visitor& mio, Visitor& riku) {
  Choose(tour, mio, riku, "花束の舞");
  mio.Tap("presentButton");
  // Both pictures are taken between the giving and its message, so the same gift is seen from the
  // two apps.
  tour.Show("a-gift-is-seen-by-its-giver", mio);
  tour.Show("and-by-the-performer", riku);
  mio.WaitForText("ギフトを贈りました");
  mio.Tap("okButton");
}

void Answer(Tour& tour, Visitor& mio, Visitor& riku) {
  // The list is pictured turned first and then closed, turned back and opened again for the
  // upright picture and the answer.
  Turn(riku);
  riku.Tap("LiverGiftButton/button");
  AwaitRest(riku);
  // On an upright screen the list lies over the buttons that it leaves free here.
  tour.ShowNow("received-turned", riku);
  riku.Tap("LiverGiftView(Clone)/backButton");
  AwaitRest(riku);
  Turn(riku);
  riku.Tap("LiverGiftButton/button");
  tour.Show("received", riku);
  // The entry in the list is found by the name of its giver.
  TapText(riku, "ミオ");
  tour.Show("answer", riku);
  riku.Tap("emotePlayButton");
  tour.Show("thanked-with-an-emote", mio);
  // The emote alone does not finish the answer; the question that follows it has to be confirmed.
  riku.WaitForText("対応を完了しますか");
  riku.Tap("okButton");
}

void AnswerByPhoto(Tour& tour, Visitor& mio, Visitor& riku) {
  Choose(tour, mio, riku, "記念写真");
  mio.Tap("presentButton");
  mio.WaitForText("ギフトを贈りました");
  mio.Tap("okButton");

  riku.Tap("CameraButton/button");
  // The photo is taken before the gift is answered, so that the album has one to choose.
  TakePhoto(riku);
  riku.Tap("CameraView(Clone)/backButton");
  OpenMenu(riku, "SideMenuManagementButton");
  riku.Tap("giftManagementButton");
  tour.Show("all-gifts", riku);
  TapText(riku, "アップロード");
  riku.Tap("AlbumScrollCell(Clone)");
  riku.WaitForText("写真を投稿しました");
  tour.Show("a-photo-for-the-giver", riku);
  riku.Tap("okButton");
  // One step back to the management, one more to the side menu, where LookBack goes on.
  BackTo(riku, "giftManagementButton");
  BackTo(riku, "SideMenuSettingButton/button");
}

void PutUpAPoster(Tour& tour, Visitor& riku) {
  const std::string path = tour.Folder() + "/poster-of-riku.jpg.png";
  // Paints the poster and names it as the picked picture of Riku's device, all within his app. The
  // path must be set before selectButton asks the gallery for a picture.
  riku.In([&] {
    Painter painter(393, 512);
    painter.FillGradient({0, 0, 393, 512}, Color::Rgb(0x3c2f7c), Color::Rgb(0xff8ca8));
    painter.Circle({300, 96}, 46, Color::Rgb(0xffe9a0));
    painter.DrawIcon("mic", {96, 150, 200, 200}, Color::White());
    TextLayout("弾き語りの夜", {.Size = 52, .Weight = FontWeight::Bold}).Draw(painter, {40, 400},
                                                                          Color::White());
    painter.SavePng(path);
    Platform::Current().Device().Gallery->PickedPath = path;
  });
  riku.Tap("adImageRegistrationButton");
  riku.Tap("LiverAdImageUploadDialog(Clone)/selectButton");
  tour.Show("a-poster", riku);
  riku.Tap("LiverAdImageConfirmationDialog(Clone)/okButton");
  tour.Show("it-hangs", riku);
  riku.Tap("LiverAdImageUploadDialog(Clone)/closeButton");
  // The file lies in the tour's own folder and is removed once the dialogs are done with it.
  std::remove(path.c_str());
}

// Some evenings of the weeks before.
void RememberStreams(Tour& tour, const Visitor& performer) {
  // The number gives the days back, the title and the last value. 8 is even, so it gives ゆる雑談, 8
  // days and 56 minutes ago, with 64. 3 stands twice for two streams on one day, and 33 and 36
  // reach back beyond a month.
  for (const int day : {1, 3, 3, 8, 15, 33, 36}) {
    tour.Out().AddStream(performer, day % 2 ? "弾き語りの夜" : "ゆる雑談",
                         tour.Out().Now().AddDays(-day).AddMinutes(-day * 7), 40 + day * 3);
  }
}

void OpenIncome(Visitor& riku) {
  OpenMenu(riku, "SideMenuSettingButton");
  riku.Tap("incomeHistoryButton");
}

// Undoes OpenIncome in three steps: the settings, the side menu and the closed menu.
void CloseIncome(Visitor& riku) {
  BackTo(riku, "incomeHistoryButton");
  BackTo(riku, "SideMenuSettingButton/button");
  BackTo(riku, MenuButton);
}

void LookForGifts(Tour& tour, Visitor& riku) {
  // Has to run before the first gift, or the lists would no longer be empty.
  OpenIncome(riku);
  tour.Show("no-income-yet", riku);
  riku.Tap("superChatToggle");
  tour.Show("no-paid-chat-yet", riku);
  CloseIncome(riku);
}

void LookBack(Tour& tour, Visitor& riku) {
  // The past streams are added before the view with the totals is opened, so that they are counted
  // in it.
  RememberStreams(tour, riku);
  riku.Tap("SideMenuOfficialUserVisitorInfoButton/button");
  riku.Tap("toggleSummary");
  tour.Show("totals", riku);
  riku.Tap("toggleUser");
  tour.Show("visitors", riku);
  riku.Tap("buttonLog");
  tour.Show("a-visitor", riku);
  riku.Tap("buttonClose");
  riku.Tap("toggleManagement");
  PutUpAPoster(tour, riku);
  // The list is scrolled from the code, to bring liverHistoricalButton within reach of the tap.
  riku.In([&] {
    riku.Find("settings")->Get<ScrollView>()->SetVerticalPosition(0);
  });
  riku.Tap("liverHistoricalButton");
  tour.Show("streams-of-the-month", riku);
  riku.Tap("detailButton");
  tour.Show("streams-of-a-day", riku);
  riku.Tap("LiverHistoricalRecordDialog(Clone)/closeButton");
  BackTo(riku, "toggleUser");
  BackTo(riku, MenuButton);
  OpenIncome(riku);
  tour.Show("income", riku);
  riku.Tap("superChatToggle");
  tour.Show("income-with-messages", riku);
  riku.Tap("IncomeHistorySuperChatScrollItem(Clone)/button");
  tour.Show("a-message", riku);
  riku.Tap("SuperChatDetail(Clone)/closeButton");
  CloseIncome(riku);
}

// The room is furnished when its owner first comes home.
void PutInRoom(Tour& tour, Visitor& owner, std::int32_t masterItemId, Vector3 place, int turn) {
  GoHome(owner);
  // The present is written into the room on the servers. The type is borrowed from a row that
  // exists, so there must be one, which the first homecoming provides. An owner without the item
  // gets no row, and one who has it twice gets two. turn is the turn about the upright axis.
  tour.Servers().Edit([&](Database& db) {
    db.Run("INSERT INTO room_objects (room_id, item_id, type, x, y, z, turn_x, turn_y, turn_z, "
           "direction) SELECT rooms.room_id, items.item_id, (SELECT type FROM room_objects LIMIT 1), "
           "?, ?, ?, 0, ?, 0, 0 FROM rooms JOIN items USING (character_id) "
           "WHERE character_id = ? AND master_item_id = ?",
           double{place.X}, double{place.Y}, double{place.Z}, turn, owner.CharacterId,
           masterItemId);
  });
  // The owner leaves and comes home again, so that the room is loaded with the new row.
  owner.GoTo(LoungeDoor);
  GoHome(owner);
}

void ShowPresentsAtHome(Tour& tour, Visitor& mio, Visitor& riku) {
  // The flowers stand in Riku's room and the photo hangs in Mio's, each with the one who received
  // it.
  PutInRoom(tour, riku, 7013, {-0.35f, 0, 2.1f}, 180);
  riku.StandAt({-1.4f, 0, -0.2f}, 0);
  tour.Show("flowers-at-home", riku);
  PutInRoom(tour, mio, 7012, {3, 1.7f, 1.5f}, 270);
  mio.StandAt({1.1f, 0, 1}, 95);
  tour.Show("the-photo-in-its-frame", mio);
}

}  // namespace

void Gifts(Tour& tour) {
  // A copy, so that being a performer holds for this chapter alone.
  VisitorProfile singer = Riku;
  singer.IsPerformer = true;
  Visitor& riku = tour.Arrive(LoungeDoor, singer);
  tour.Out().HoldRoom(riku, Lounge, "弾き語りの夜");
  Visitor& mio = tour.Out().Arrive(LoungeDoor, Mio);
  // Mio owns the three gifts before she opens the item box, where Choose looks for them by name.
  for (const std::int32_t gift : {BouquetDance, SouvenirPhoto, Flowers}) tour.Out().Give(mio, gift);
  mio.StandAt({0, 0, -2});
  riku.StandAt({1.1f, 0, 0.8f}, 178);

  LookForGifts(tour, riku);
  GiveFlowers(tour, mio, riku);
  GiveABouquet(tour, mio, riku);
  Answer(tour, mio, riku);
  AnswerByPhoto(tour, mio, riku);
  LookBack(tour, riku);
  ShowPresentsAtHome(tour, mio, riku);
}

}  // namespace Zorvan
