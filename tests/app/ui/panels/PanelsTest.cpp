/*
 * Tests panels that open and close over time, moved by an animator, by a slide or by plain delays.
 * The objects are made inactive, set up and then activated or opened, and Step or AwaitRest lets
 * the movement run. Positions show where a panel is, while strings gather the notifications in
 * their order, so one that is doubled or missing shows in a single comparison. Several tests turn
 * a panel back halfway or stop the game's time.
 */
#include "app/ui/panels/SlideInWindowPanel.h"
#include "app/ui/panels/SlidePanel.h"
#include "app/ui/panels/UIPanel.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "app/ui/unused/StateWindowPanel.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class PanelsTest : public AppTest {
 protected:
  // An object that shows only once it is set up.
  SceneObject* Make(Vector2 size) {
    SceneObject* object = CreateUi("Panel", _canvas->Owner());
    // Inactive until its settings are made, because SlidePanel takes its shut place on activation,
    // by its pivot and direction.
    object->SetActive(false);
    RectTransform::Of(object)->SetSize(size);
    return object;
  }
  static Vector2 PlaceOf(SceneObject* object) {
    return RectTransform::Of(object)->AnchoredPosition();
  }

  Canvas* _canvas = Canvas::Create("Screen");
};

TEST_F(PanelsTest, AWindowOpensByAStateOfItsAnimatorAlsoWhileTheGameStandsStill) {
  SceneObject* object = Make({300, 200});
  auto* panel = object->Add<StateWindowPanel>();
  // The state to open has a clip and the closed one has none. The function that supplies clips
  // ignores the key and builds the clip in place.
  object->Add<Animator>()->SetController(AnimatorController::Parse(
      "clip Rise key=@rise\nlayer Base\n  state Closed\n  state Open clip=Rise",
      [](const std::string&) {
        // Two keys with three numbers each: from (0, 0, 0) at the start to (0, 9, 0) after one
        // second. So the panel isn't open after 0.7 seconds but is after 1.2.
        const AnimationTrack track{
            .Kind = TrackKind::Position, .Times = {0, 1}, .Values = {0, 0, 0, 0, 9, 0}};
        return std::make_shared<AnimationClip>("rise", std::vector{track},
                                               std::vector<AnimationEvent>());
      }));
  App& app = App::Current();
  // At a scale of 0 the game's time stands still, and the panel must take just as long as at 1.
  for (const double scale : {1.0, 0.0}) {
    app.Time().TimeScale = scale;
    bool isOpen = false;
    panel->Open(nullptr, [&] { isOpen = true; });
    Step(0.7);
    EXPECT_FALSE(isOpen) << scale;
    Step(0.5);
    EXPECT_TRUE(isOpen) << scale;
    EXPECT_EQ(object->LocalPosition().Y, 9) << scale;
    // The second round has to begin with a closed panel.
    panel->CloseImmediately();
  }
}

// Delays take the place of real animations, so the test sees just the order of events in UIPanel.
// The token goes on to Delay, which lets a canceled hide end early.
class MenuPanel : public UIPanel {
 public:
  double Seconds = 0.5;

 protected:
  Task<> ShowInternalAsync(CancelToken token) override { return Delay(Seconds, token); }
  Task<> HideInternalAsync(CancelToken token) override { return Delay(Seconds, token); }
  Task<> ButtonSelectHideInternalAsync(CancelToken token) override { return Delay(Seconds, token); }
};

TEST_F(PanelsTest, ASlidePanelLeavesAStripOfItselfInSight) {
  using Direction = SlidePanel::MoveDirection;
  // The pivot names the edge behind which the panel hides. Open, it keeps 10 units away from that
  // edge; shut, it is moved out by its size less 10, so 300 - 10 = 290 across and 200 - 10 = 190
  // upwards or downwards.
  struct {
    Direction Way;
    Vector2 Pivot, Open, Shut;
  } cases[] = {{Direction::Horizontal, {1, 0.5f}, {-10, 0}, {290, 0}},
               {Direction::Horizontal, {0, 0.5f}, {10, 0}, {-290, 0}},
               {Direction::Vertical, {0.5f, 0}, {0, 10}, {0, -190}},
               {Direction::Vertical, {0.5f, 1}, {0, -10}, {0, 190}}};
  for (const auto& expected : cases) {
    SceneObject* object = Make({300, 200});
    RectTransform::Of(object)->SetPivot(expected.Pivot);
    RectTransform::Of(object)->SetAnchoredPosition({});
    auto* panel = object->Add<SlidePanel>();
    panel->Direction = expected.Way;
    object->SetActive(true);
    // No frame has passed, so activation itself puts the panel into its shut place. Closing it
    // then has nothing to do and says so.
    EXPECT_EQ(PlaceOf(object), expected.Shut);
    EXPECT_EQ(panel->Close(), IClosable::CloseResult::Skip);
    panel->Open();
    Step(1.1);
    EXPECT_EQ(PlaceOf(object), expected.Open);
  }
}

TEST_F(PanelsTest, ASlideTurnsBackFromWhereverThePanelIs) {
  SceneObject* object = Make({300, 200});
  RectTransform::Of(object)->SetPivot({0, 0.5f});
  auto* panel = object->Add<SlidePanel>();
  panel->Direction = SlidePanel::MoveDirection::Horizontal;
  std::string ends;
  panel->OnFinish = [&](bool isOpen) { ends += isOpen ? "open " : "shut "; };
  object->SetActive(true);
  panel->Open();
  Step(0.5);
  // Halfway from -290 to 10.
  EXPECT_NEAR(PlaceOf(object).X, -140, 6);
  EXPECT_EQ(panel->Close(), IClosable::CloseResult::Closed);
  Step(0.5);
  // The way back starts at -140 and not at the open place: half of the way from there to -290 is
  // -215. The tolerance allows for the length of a frame.
  EXPECT_NEAR(PlaceOf(object).X, -215, 6);
  // The opening that was turned back doesn't report an end.
  EXPECT_SOON(*this, ends == "shut ");
}

TEST_F(PanelsTest, APanelTellsOnceWhenItHasShownAndHidden) {
  SceneObject* object = Make({300, 200});
  auto* panel = object->Add<MenuPanel>();
  std::string told;
  panel->ShownObservable().Subscribe([&] { told += "shown "; });
  panel->HiddenObservable().Subscribe([&] { told += "hidden "; });
  panel->OneTimeOnHidden([&](UIPanel*) { told += "once "; });
  for (int i = 0; i < 2; ++i) {
    panel->ShowAsync().Forget();
    // A second call during the first must not lead to a second notification. The same goes for
    // hiding below.
    panel->ShowAsync().Forget();
    AwaitRest(*this);
    panel->HideAsync().Forget();
    panel->HideAsync().Forget();
    AwaitRest(*this);
  }
  // The one-time callback runs after the observers of the first hide and is gone by the second.
  EXPECT_EQ(told, "shown hidden once shown hidden ");

  panel->IsSideMenuPanel = true;
  panel->ShowAsync().Forget();
  AwaitRest(*this);
  // A side menu stays when one of its buttons is chosen. One second is twice the delay, so a hide
  // would have ended by then.
  panel->ButtonSelectHideAsync().Forget();
  Step(1);
  EXPECT_TRUE(panel->IsShowingObservable().Value());

  // A hide that was broken off doesn't block the next one.
  CancelSource source;
  panel->HideAsync(source.Token()).Forget();
  source.Cancel();
  panel->HideAsync().Forget();
  EXPECT_SOON(*this, !object->IsActive());
}

TEST_F(PanelsTest, ADockedPanelSlidesOverItsEdge) {
  SceneObject* object = Make({300, 120});
  auto* rect = RectTransform::Of(object);
  rect->SetAnchors({0, 1}, {1, 1});
  rect->SetAnchoredPosition({});
  auto* slide = object->Add<UIDockingSlideAnimation>();
  object->SetActive(true);
  slide->SlideInAsync().Forget();
  // Shown, the panel lies its own height of 120 below the place where it is hidden.
  EXPECT_SOON(*this, PlaceOf(object) == Vector2(0, -120));
  slide->SlideOutAsync().Forget();
  Step(0.4);
  EXPECT_EQ(PlaceOf(object), Vector2(0, 0));
  // Only the latest counts.
  slide->SlideOutAsync().Forget();
  slide->SlideInAsync().Forget();
  Step(0.5);
  EXPECT_EQ(PlaceOf(object), Vector2(0, -120));
}

TEST_F(PanelsTest, AWindowTakesTouchesOnlyWhileItIsOpenAndWorksWhileTheGameStandsStill) {
  GetApp().Time().TimeScale = 0;
  SceneObject* object = Make({800, 600});
  auto* panel = object->Add<SlideInWindowPanel>();
  std::string told;
  panel->OnPreOpen.AddListener([&] { told += "opens "; });
  panel->OnOpened.AddListener([&] { told += "open "; });
  panel->OnPreClose.AddListener([&] { told += "closes "; });
  panel->OnClosed.AddListener([&] { told += "closed "; });

  panel->Open();
  // Read before any frame: the window starts its own width to the right, so it doesn't flash up in
  // its final place.
  EXPECT_EQ(panel->Window()->AnchoredPosition(), Vector2(800, 0));
  EXPECT_SOON(*this, told == "opens open ");
  EXPECT_EQ(panel->Window()->AnchoredPosition(), Vector2(0, 0));
  EXPECT_TRUE(panel->Group()->Interactable);
  panel->Close();
  // Touches are refused from the call on and not just when the slide has ended.
  EXPECT_FALSE(panel->Group()->Interactable);
  EXPECT_SOON(*this, told == "opens open closes closed ");
  EXPECT_FALSE(object->IsActive());

  told.clear();
  panel->Open();
  Step(0.1);
  panel->Close();
  // A window closed on its way in skips the notice that it is open, but still tells of both steps
  // of closing.
  EXPECT_SOON(*this, told == "opens closes closed ");
}

}  // namespace
}  // namespace Zorvan
