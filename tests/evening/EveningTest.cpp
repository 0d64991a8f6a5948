/*
 * Plays long evenings with four people, one full of breakdowns and one an hour long. The first
 * test kills the city, cuts one phone's network and lets another app sleep, and after each trouble
 * brings people back with GetBack before it relies on them. What must have happened exactly once
 * is then counted in the database. The second repeats the same round of going out and home, and
 * compares the memory in use.
 */
#include "engine/realtime/transport/MemoryNetwork.h"
#include "tests/evening/Company.h"
#include "tests/evening/Evening.h"
#include "tests/support/BytesInUse.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"

namespace Zorvan {
namespace {

// The query on room_objects at the end of the first test spells this number out, so the two change
// together.
constexpr std::int32_t Mirror = 6006;

void OpenShop(Visitor& visitor) {
  OpenMenu(visitor, "SideMenuShopButton");
  visitor.WaitFor("package1");
}

void SetCut(Visitor& visitor, bool isCut) {
  // Inside In the current network is this visitor's own, so the others stay connected.
  visitor.In([&] { MemoryNetwork::Current().Weather().IsCut = isCut; });
}

class EveningTest : public Evening {
 protected:
  // The city dies when it has taken the money, and before it could say so.
  void BuyMirrorWhileTheCityDies(Visitor& mio) {
    OpenShop(mio);
    TapAll(mio, {"myroomTab", "package4"});
    // Set once the shop is open, so the next purchase is what kills the city. Start follows later
    // without a Kill, for the city is already down.
    Town.DieAfter("/shop/purchase");
    mio.Tap("enterButton");
    mio.WaitForText("通信エラー");
    mio.Tap("okButton");
    Pass(15);
    Town.Start();
    // Everybody lost the relay with the city, not just the buyer.
    for (Visitor& one : People) GetBack(one);
    ExpectAllToMeet();
    // One mirror and 700 coins left mean that the purchase was neither lost nor carried out twice.
    EXPECT_EQ(Owned(mio, Mirror), 1);
    EXPECT_EQ(Balance(mio), 700);
    TapAll(mio, {"confirmButton", "ShopMultipleBuyDialog(Clone)/cancelButton", "backButton"});
    CloseMenu(mio);
  }
};

TEST_F(EveningTest, FriendsMeetShopAndVisitWhateverHappensToTheCity) {
  Visitor& mio = Come("ミオ");
  Visitor& riku = Come("リク");
  Visitor& hana = ComeAsGuest("ハナ");
  Visitor& sora = ComeAsGuest("ソラ");
  BecomeFriends(mio, riku, "リク");
  IntroduceOneself(riku, "散歩が好き");
  for (Visitor& one : People) LeaveHome(one);
  ExpectAllToMeet();
  SayInChat(hana, "こんばんは！");
  sora.Tap("openChatButton");
  sora.WaitForText("こんばんは！");
  BuyMirrorWhileTheCityDies(mio);
  ExpectAllBooksInOrder();

  SetCut(sora, true);
  GivePresent(mio, "toggleMyRoom", Mirror);
  riku.WaitForText("プレゼントが届きました");
  // The mirror leaves the giver when it is sent, before Riku has opened the present.
  EXPECT_EQ(Owned(mio, Mirror), 0);
  Pass(10);
  hana.Until([&] { return !Sees(hana, sora); }, "the one without a network to be gone", 20);
  SetCut(sora, false);
  GetBack(sora);
  ExpectAllToMeet();

  hana.GetApp().SetPaused(true);
  for (Visitor* one : {&mio, &riku}) GoHomeByMenu(*one);
  ReceivePresents(riku);
  PutInRoom(riku, "mirror");
  HaveAsGuest(mio, riku);
  RestartCity(20);
  // Hana is left out because that app is still paused; it gets back after ten more minutes.
  for (Visitor* one : {&mio, &riku, &sora}) GetBack(*one);
  mio.Until([&] { return Sees(mio, riku) && Sees(riku, mio); }, "the visit to go on");
  Pass(600, 10);
  hana.GetApp().SetPaused(false);
  GetBack(hana);
  hana.Until([&] { return Sees(hana, sora) && Sees(sora, hana); }, "the one who slept");
  ExpectAllBooksInOrder();
  for (Visitor* one : {&mio, &riku}) {
    // A friendship has a row for each side, so each of the two finds one.
    EXPECT_EQ(Number("SELECT count(*) FROM friends WHERE character_id = ?", one->CharacterId), 1);
  }
  EXPECT_EQ(Number("SELECT profile = '散歩が好き' FROM characters WHERE character_id = ?",
                   riku.CharacterId),
            1);
  EXPECT_EQ(Number("SELECT count(*) FROM presents WHERE from_id = ?", mio.CharacterId), 1);
  EXPECT_EQ(Number("SELECT count(*) FROM room_objects JOIN items USING (item_id) "
                   "WHERE master_item_id = 6006 AND character_id = ?",
                   riku.CharacterId),
            1);
}

TEST_F(EveningTest, AfterAnHourMemoryIsWhereItWasAfterFiveMinutes) {
  for (const char* name : {"ミオ", "リク", "ハナ", "ソラ"}) ComeAsGuest(name);
  const DateTime start = Now();
  const auto memoryAfter = [&](double minutes) {
    for (Visitor& one : People) LeaveHome(one);
    ExpectAllToMeet();
    SayInChat(People[0], "こんばんは！");
    People[0].Tap("closeChatButton");
    // Minutes count from the common start. For 5 this passes time up to minute 3 and leaves two
    // minutes for the way home; the later Pass fills up what remains of the five.
    Pass((minutes - 2) * 60 - (Now() - start).TotalSeconds(), 10);
    for (Visitor& one : People) {
      // Frames as long as these may cost somebody the connection.
      GetBack(one);
      GoHomeByMenu(one);
    }
    Pass(minutes * 60 - (Now() - start).TotalSeconds(), 10);
    // Notes for tests; a city in use drops them too, later.
    Town->Script().ForgetRequests();
    return BytesInUse();
  };
  // The first round counts as warming up: what is loaded once is in both numbers. The second may
  // exceed it by less than 2 << 20 bytes, which is 2 MiB.
  const std::size_t before = memoryAfter(5);
  EXPECT_LT(memoryAfter(60), before + (2 << 20));
}

}  // namespace
}  // namespace Zorvan
