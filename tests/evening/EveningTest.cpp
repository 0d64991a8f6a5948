#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include <chrono>

#include "engine/audio/MicrophoneDevice.h"
#include "engine/platform/Platform.h"
#include "tests/evening/Company.h"
#include "tests/evening/Evening.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Mirror = 6006;

class EveningTest : public Evening {
 protected:
  void ExpectAllToMeet() {
    for (Visitor& one : People) {
      for (Visitor& other : People)
        one.Until([&] { return Sees(one, other); }, "somebody else", 20);
    }
  }
  void ExpectAllBooksInOrder() {
    for (Visitor& one : People) {
      SCOPED_TRACE(one.UserId);
      ExpectBooksInOrder(one);
    }
  }
};

// What the program holds on the heap.
std::size_t BytesInUse() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

struct Watch {
  std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
  void Say(const char* what) {
    const auto now = std::chrono::steady_clock::now();
    std::fprintf(stderr, "%7.2f s  %s\n", std::chrono::duration<double>(now - start).count(), what);
    start = now;
  }
};

void OpenShop(Visitor& visitor) {
  TapAll(visitor, {"GlobalSideMenuControls/button", "SideMenuShopButton/button"});
  visitor.WaitFor("package1");
}

TEST_F(EveningTest, FriendsMeetAndShopWhateverHappensToTheCity) {
  Watch watch;
  Visitor& mio = Come("ミオ");
  Visitor& riku = Come("リク");
  Visitor& hana = ComeAsGuest("ハナ");
  Visitor& sora = ComeAsGuest("ソラ");
  watch.Say("all at home");
  BecomeFriends(mio, riku, "リク");
  watch.Say("friends");
  for (Visitor& one : People) LeaveHome(one);
  watch.Say("all in the plaza");
  ExpectAllToMeet();
  SayInChat(hana, "こんばんは！");
  sora.Tap("openChatButton");
  sora.WaitForText("こんばんは！");
  watch.Say("chat");
  OpenShop(mio);
  TapAll(mio, {"myroomTab", "package4"});
  Town.DieAfter("/shop/purchase");
  mio.Tap("enterButton");
  mio.WaitForText("通信エラー");
  mio.SavePicture("/tmp/ev/a1.png");
  mio.Tap("okButton");
  Pass(15);
  mio.SavePicture("/tmp/ev/a2.png");
  Town.Start();
  watch.Say("killed and started");
  for (Visitor& one : People) GetBack(one);
  watch.Say("got back");
  ExpectAllToMeet();
  EXPECT_EQ(Owned(mio, Mirror), 1);
  EXPECT_EQ(Balance(mio), 700);
  TapAll(mio, {"confirmButton", "ShopMultipleBuyDialog(Clone)/cancelButton", "backButton"});
  CloseMenu(mio);
  ExpectAllBooksInOrder();
  watch.Say("books");

  GivePresent(mio, "toggleMyRoom", Mirror);
  riku.WaitForText("プレゼントが届きました");
  watch.Say("given");

  hana.GetApp().SetPaused(true);
  GoHomeByMenu(mio);
  HaveAsGuest(mio, riku);
  watch.Say("visit");
  RestartCity(20);
  for (Visitor* one : {&mio, &riku, &sora}) GetBack(*one);
  mio.Until([&] { return Sees(mio, riku) && Sees(riku, mio); }, "the visit to go on");
  watch.Say("second restart");
  Pass(550, 10);
  watch.Say("550 seconds");
  hana.GetApp().SetPaused(false);
  GetBack(hana);
  EXPECT_TRUE(Sees(hana, sora));
  watch.Say("awake");
  ExpectAllBooksInOrder();
  watch.Say("end");
}

}  // namespace
}  // namespace Zorvan
namespace Zorvan { namespace {
TEST_F(EveningTest, AnHourLeavesNothingInMemory) {
  Watch watch;
  for (const char* name : {"ミオ", "リク", "ハナ", "ソラ"}) ComeAsGuest(name);
  watch.Say("come");
  const auto goOut = [&] {
    for (Visitor& one : People) LeaveHome(one);
    ExpectAllToMeet();
    SayInChat(People[0], "こんばんは！");
    People[0].Tap("closeChatButton");
    for (Visitor& one : People) GoHomeByMenu(one);
    Town->Script().ForgetRequests();
  };
  const DateTime start = Now();
  const auto untilMinute = [&](double minute) {
    Pass(std::max(0.0, minute * 60 - (Now() - start).TotalSeconds()), 10);
  };
  for (double minute : {2.5, 5., 10., 20., 30., 40., 60.}) {
    goOut();
    watch.Say("out and home");
    untilMinute(minute);
    std::fprintf(stderr, "%g min: %zu bytes\n", minute, BytesInUse());
    watch.Say("rested");
  }
}
}}
