/*
 * Checks the driver that plays an app from outside with keys, fingers and taps. A small player
 * turns this input into walking, turning, tapping and zooming, so the tests can compare what the
 * driver meant with what the app received. The world tests use a walker with a camera on a floor
 * with a wall; the others build a canvas and look at when a tap goes through, waits or fails.
 */
#include <gmock/gmock.h>

#include "engine/core/Tween.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavMeshSurface.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/ButtonOver.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/Widget.h"
#include "tests/engine/physics/BlocksTest.h"

namespace Zorvan {
namespace {

// The least that can be played: keys walk, one finger turns or taps, two zoom.
struct Player : Component {
  void OnEachFrame() override {
    const Input& input = Input::Current();
    const auto axis = [&](Key plus, Key minus) {
      // Opposite keys held together cancel out to 0.
      return 1.0f * input.IsDown(plus) - input.IsDown(minus);
    };
    const Vector3 way{axis(Key::D, Key::A), 0, axis(Key::W, Key::S)};
    // Normalized, so that two keys at once don't walk faster than one. The way is relative to
    // where the owner faces.
    Get<CharacterController>()->SimpleMove(Owner()->TransformDirection(way.Normalized()) * 5);
    const std::vector<Touch>& touches = input.Touches();
    if (touches.size() == 2) {
      // Compares the distance now with that at the start: fingers that began 200 apart and are now
      // 100 apart give 0.5.
      Zoom = (touches[0].Position - touches[1].Position).Length() /
             (touches[0].StartPosition - touches[1].StartPosition).Length();
    } else if (touches.size() == 1) {
      Owner()->Rotate({0, touches[0].Delta.X * 0.11f, 0});
      const auto hit = Physics::Raycast(Camera::Main()->ScreenPointToRay(touches[0].Position));
      // Only the end of a touch counts as a tap, but any one-finger touch that ends over a
      // collider does, also one that was turning the player.
      if (hit && touches[0].Phase == TouchPhase::Ended) Tapped = hit->Collider;
    }
  }

  float Zoom = 1;
  Ref<Collider> Tapped;
};

class AppDriverTest : public BlocksTest {
 protected:
  AppDriverTest() {
    Floor(12);
    // Stands across the straight way from the start to {0, 0, 4}.
    Block({-1.5f, 1, 2}, {9, 2, 0.2f});
    auto* body = Walker->Add<CharacterController>();
    body->Center = {0, 1, 0};
    body->Radius = 0.22f;
    SceneObject* eye = SceneObject::Create("eye", Walker);
    eye->Tag = Camera::MainTag;
    eye->SetLocalPosition({0, 1, 0});
    eye->Add<Camera>();
  }

  SceneObject* Walker = SceneObject::Create("walker");
  // Must stay below Walker, from which it is made. The controller it reads on each frame is added
  // in the constructor, before any test steps.
  Player* Hands = Walker->Add<Player>();
};

TEST_F(AppDriverTest, WalksRoundWhatItKnowsOfAndGivesUpAtTheRest) {
  // Starts at an odd angle, so the way can't be walked with one key held. Without a surface the
  // driver knows no way round the wall and throws; with it the same call arrives.
  Walker->SetEulerAngles({0, 117, 0});
  EXPECT_THROW(WalkTo(Walker, {0, 0, 4}), DriveError);
  World->Add<NavMeshSurface>();
  WalkTo(Walker, {0, 0, 4});
  Step(1);
  EXPECT_TRUE(IsNear(Walker->Position(), {0, 0, 4}, 0.31f));
}

TEST_F(AppDriverTest, TurnsToAThingTapsItAndPinches) {
  // Lies behind the walker, which faces along Z at first, so it can't be tapped before a turn.
  Collider* thing = Block({-2, 1.5f, -4}, Vector3::One());
  EXPECT_THROW(TapInWorld(thing->Owner()), DriveError);
  LookTowards(thing->Owner()->Position());
  // The turn may itself have ended over something, so only the tap below may set this.
  Hands->Tapped = nullptr;
  TapInWorld(thing->Owner());
  EXPECT_EQ(Hands->Tapped, thing);
  Pinch(0.5f);
  EXPECT_NEAR(Hands->Zoom, 0.5, 0.01);
}

TEST_F(AppDriverTest, PressesOnlyWhatTakesTheTap) {
  SceneObject* list = CreateUi("list", Canvas::Create("Canvas")->Owner());
  list->Add<Graphic>();
  SceneObject* tile = CreateUi("tile", list);
  tile->Add<Button>();
  auto* words = CreateUi("words", tile)->Add<Text>();
  // Lets the tap pass through the words to what lies beneath. They can be pressed once the tile
  // around them takes the tap.
  words->RaycastTarget = false;
  Step();
  EXPECT_FALSE(CanPress("tile") || CanPress("words"));
  EXPECT_THROW(Press("tile"), DriveError) << "the tap would go to the list";
  ButtonOver(tile);
  EXPECT_TRUE(CanPress("tile") && CanPress("words"));
}

TEST_F(AppDriverTest, TapsAndTypesOnceSomebodyWouldAndTellsWhatWasInTheWay) {
  SceneObject* canvas = Canvas::Create("Canvas")->Owner();
  SceneObject* form = CreateUi("form", canvas);
  auto* field = CreateWidget<InputField>("field", form);
  SceneObject* button = CreateUi("button", form);
  float way = 0, tappedAfter = 0;
  ButtonOver(button)->OnClick.AddListener([&] { tappedAfter = way; });
  form->SetActive(false);
  // The form shows only in the second half of two seconds, and the button slides until the end.
  // Typing has to wait for the first, tapping for the second, so the tap must find way at about 1.
  Animate(form, 2, [&](float part) {
    way = part;
    form->SetActive(part > 0.5f);
    button->Get<RectTransform>()->SetAnchoredPosition({300 * part, 200});
  });
  Type("field", "あ");
  EXPECT_EQ(field->GetText(), "あ");
  Tap("button");
  EXPECT_NEAR(tappedAfter, 1, 0.01) << "it still slid";

  // Leaves no time to wait, so the tap under the curtain fails with its reason instead of hoping
  // that the curtain goes.
  Patience = {};
  SceneObject* curtain = CreateUi("curtain", canvas);
  curtain->Get<RectTransform>()->Stretch();
  curtain->Add<Graphic>();
  try {
    Tap("button");
    FAIL() << "the curtain would take the tap";
  } catch (const DriveError& error) {
    EXPECT_THAT(error.what(), testing::HasSubstr("\"button\": \"curtain\" lies over it"));
  }
}

TEST_F(AppDriverTest, TapsAgainOnlyWhenTheButtonHasBouncedBack) {
  int acts = 0;
  auto* button = CreateWidget<Button>("button", Canvas::Create("Canvas")->Owner());
  button->AddClickWithAnimation([&] { ++acts; });
  // Each tap has to wait until the button takes clicks again; a tap during the bounce would be
  // lost and the count would stay below 3.
  for (int i = 0; i < 3; ++i) Tap("button");
  WaitUntilReady("button");
  EXPECT_EQ(acts, 3);
}

TEST_F(AppDriverTest, AppsStepTogetherAndEachDriverWorksOnItsOwn) {
  {
    AppDriver other;
    StepWith(other);
    // Only this driver is told to walk, yet the other app makes the same frames, which the equal
    // frame numbers show.
    WalkTo(Walker, {3, 0, -3});
    other.Step(1);
    EXPECT_EQ(other.GetApp().Time().FrameNumber(), GetApp().Time().FrameNumber());
    // While the other driver lives, a bare call asks its app, which has no camera. In runs the
    // call in the app of this driver.
    EXPECT_FALSE(Camera::Main());
    EXPECT_TRUE(In([] { return Camera::Main(); }));
  }
  Step();
  EXPECT_TRUE(IsNear(Walker->Position(), {3, 0, -3}, 0.31f));
}

}  // namespace
}  // namespace Zorvan
