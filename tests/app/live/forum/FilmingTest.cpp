/*
 * Lets visitors hide the interface and film the forum's stage, and checks who finds the two
 * buttons and how the view and the interface come back. Visitors enter through ForumTest, tap
 * controls by their path and wait for the screen to rest before the checks that follow a change of
 * view. What they see is measured by the menu button, by the place of the main camera and by
 * whether their own avatar is visible. Authority comes in two ways: by signing in as a game
 * master, or by a role that is given while the visitor is already inside.
 */
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/live/forum/ForumCameraController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/render/Camera.h"
#include "engine/ui/InputField.h"
#include "tests/app/live/forum/ForumTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// For those who look after an event.
class FilmingTest : public ForumTest {
 protected:
  static constexpr const char* Hide = "hideUIButton/button";
  static constexpr const char* Film = "cameraModeOnButton/button";

  // The empty movement leaves the view where it is. The tests use this to bring back an interface
  // that was hidden.
  static void HoldFingerDown(Visitor& who) { who.LookAround({}, 2); }
  // The menu button stands for the whole interface.
  static bool SeesTheInterface(Visitor& who) { return who.CanPress(MenuButton); }
  // Needs a visitor who is in a session, since front() on an empty list of local members is
  // undefined.
  static bool IsInThePicture(Visitor& who) {
    return Sessions(who).MemberManager().LocalMembers().front()->Character()->IsAvatarVisible();
  }
  static Vector3 Eye(Visitor& who) {
    return who.In([] { return Camera::Main()->Owner()->Position(); });
  }
};

TEST_F(FilmingTest, OnlyThoseWhoLookAfterAnEventFindItsButtons) {
  Visitor& mio = Enter();
  EXPECT_FALSE(mio.Find(Hide) || mio.Find(Film));
  // The role arrives after she entered, so the buttons must turn up without a new visit; that may
  // take a moment.
  mio.In([] { SignedIn::Character().AssignAuthority(SystemAuthority::AreaModerator); });
  EXPECT_SOON(mio, mio.CanPress(Hide) && mio.CanPress(Film));
}

TEST_F(FilmingTest, APromotionLeavesTheOpenChatAndThePhotoCameraAlone) {
  Visitor& mio = Enter();
  const auto promote = [&](bool isPromoted) {
    mio.In([=] {
      CharacterData& self = SignedIn::Character();
      isPromoted ? self.AssignAuthority(SystemAuthority::AreaModerator)
                 : self.RemoveAuthority(SystemAuthority::AreaModerator);
      // As at the hour of an event.
      GlobalUIManager& ui = GlobalUIManager::Current();
      // The microphone is taken out first and added again on promotion, so the other control types
      // stay as they were.
      const ControlType others = Remove(ui.CurrentControlType(), ControlType::Microphone);
      ui.SetShareControlType(App::Current().Scenes().FindFirst<ForumScene>(),
                             isPromoted ? others | ControlType::Microphone : others);
    });
    // Losing the role is followed by a dialog, which has to be closed before the next tap.
    if (!isPromoted) mio.Tap("OkCancelDialog(Clone)/okButton");
    mio.Step(0.5);
  };
  mio.Tap("LiveChatToggle/button");
  mio.WaitFor("chatInput");
  EXPECT_TRUE(mio.Find<InputField>("chatInput")->IsEditing()) << "else the first letters walk";
  promote(true);
  EXPECT_TRUE(mio.Find("chatInput") && mio.CanPress(Hide));
  mio.Tap("CameraButton/button");
  mio.WaitFor("captureButton");
  AwaitRest(mio);
  // She is a moderator when the camera opens, so the role is first taken and then given back.
  // Neither may bring a button onto the photo camera's screen.
  for (const bool isPromoted : {false, true}) {
    promote(isPromoted);
    EXPECT_FALSE(mio.Find(Hide) || mio.Find(Film) || SeesTheInterface(mio));
  }
  mio.Tap("backButton");
  mio.WaitUntilReady(Hide);
  EXPECT_TRUE(SeesTheInterface(mio));
  EXPECT_TRUE(mio.Find("LiveMicrophone")) << "given back under the camera";
}

TEST_F(FilmingTest, AHiddenInterfaceComesBack) {
  Visitor& master = Enter({.IsGameMaster = true});
  for (const bool hasCameras : {true, false}) {
    if (!hasCameras) {
      master.In(
          [] { Destroy(App::Current().Scenes().FindFirst<ForumCameraController>(true)->Owner()); });
      master.GoTo(TestPlace);
      GoIn(master);
    }
    master.Tap(Hide);
    // With cameras the first tap is followed by a question; without them there is none to answer.
    if (hasCameras) master.Tap("OkCancelDialog(Clone)/okButton");
    AwaitRest(master);
    EXPECT_FALSE(SeesTheInterface(master));
    HoldFingerDown(master);
    EXPECT_TRUE(SeesTheInterface(master));
    master.Tap(Hide);
    AwaitRest(master);
    master.PressBack();
    EXPECT_SOON(master, SeesTheInterface(master));
  }
}

TEST_F(FilmingTest, TheStageIsSeenThroughItsCameras) {
  Visitor& master = Enter({.IsGameMaster = true});
  const Vector3 own = Eye(master);
  master.Tap(Film);
  AwaitRest(master);
  std::vector<Vector3> views;
  // A view is noted before the tap, so views[4] is what she sees after four switches, and it
  // equals views[0]. The fifth tap leaves her one camera further on.
  for (int i = 0; i < 5; ++i) {
    views.push_back(Eye(master));
    master.Tap("cameraSwitchButton/button");
    AwaitRest(master);
  }
  EXPECT_NE(views[0], own);
  EXPECT_NE(views[0], views[1]);
  EXPECT_EQ(views[0], views[4]);
  EXPECT_FALSE(master.Find(Hide));

  OpenMenu(master, "SideMenuSettingButton");
  master.WaitForText("タイトルへ戻る");
  // Goes back until the menu button can be pressed again, three times at most. Stopping there
  // keeps a further press from reaching the forum itself.
  for (int i = 0; i < 3 && !SeesTheInterface(master); ++i) {
    master.PressBack();
    AwaitRest(master);
  }
  EXPECT_TRUE(master.CanPress("cameraModeOffButton/button"));
  EXPECT_FALSE(master.Find(Hide));

  // A lost connection brings a new body.
  Visitor& riku = Enter({.Name = "リク"});
  WaitToSee(riku, master);
  Weather(master).IsCut = true;
  riku.Until([&] { return !Known(riku, master); }, "the camera's owner to be gone", 30);
  Weather(master).IsCut = false;
  WaitToSee(riku, master);
  master.Step(1);
  // The new body has to be hidden as the old one was, because she is still filming.
  EXPECT_FALSE(IsInThePicture(master));

  master.Tap("cameraModeHideUIButton/button");
  master.Tap("OkCancelDialog(Clone)/okButton");
  AwaitRest(master);
  // The button that ends the filming is hidden too, so the finger must bring the interface back
  // before it can be tapped.
  EXPECT_FALSE(master.CanPress("cameraModeOffButton/button"));
  HoldFingerDown(master);
  master.Tap("cameraModeOffButton/button");
  AwaitRest(master);
  // Her own camera need not return to the exact spot, so half a unit is allowed here, while the
  // stage's views are compared exactly.
  EXPECT_LT(Vector3::Distance(Eye(master), own), 0.5f);
  EXPECT_TRUE(master.CanPress(Film) && SeesTheInterface(master) && IsInThePicture(master));
}

}  // namespace
}  // namespace Zorvan
