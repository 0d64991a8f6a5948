/*
 * Checks what happens between the press of a button and its action. A press starts a bounce and
 * the action follows when that ends, so the tests step the clock to look before, during and after
 * it. They change something in between, such as locking the button, closing the form or destroying
 * the object, and check whether the action still runs. Further tests cover the tap guards, the
 * slide away and the scales at which motions end.
 */
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/buttons/ButtonMultiTapBlocker.h"
#include "app/ui/buttons/RepeatButtonTapGuard.h"
#include "app/ui/buttons/SlideAwayClick.h"
#include "app/ui/unused/CustomButtonBase.h"
#include "app/ui/unused/PressAnimationButton.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/window/Screen.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class ButtonsTest : public AppTest {
 protected:
  ButtonsTest() {
    // Replaces the player of the shared ControlSound, so that sound keys are recorded in _sounds
    // in the order they are asked for.
    ControlSound::Current().Player = [this](const std::string& key, float) {
      _sounds.push_back(key);
    };
  }
  template <class T>
  T* Make(const std::string& name, Vector2 place = {}) {
    T* button = CreateWidget<T>(name, _canvas->Owner());
    RectTransform::Of(button->Owner())->SetAnchoredPosition(place);
    return button;
  }

  Canvas* _canvas = Canvas::Create("Screen");
  std::vector<std::string> _sounds;
};

TEST_F(ButtonsTest, AButtonIsBoundToOneActionAtATime) {
  auto* button = Make<OkButton>("ok");
  int first = 0, second = 0;
  button->Init([&] { ++first; }, "Buy");
  // A second Init replaces the first action instead of adding to it. It passes no label, so "Buy"
  // stays.
  button->Init([&] { ++second; });
  Press("ok");
  Press("ok");  // lost during the bounce
  Step(0.3);
  EXPECT_EQ(first, 0);
  EXPECT_EQ(second, 1);
  EXPECT_EQ(_sounds, std::vector<std::string>{Se::Ok});
  EXPECT_EQ(TextOf("ok"), "Buy");
  Press("ok");
  Step(0.3);
  EXPECT_EQ(second, 2);
}

TEST_F(ButtonsTest, APressThatComesAfterAnotherHasClosedTheFormIsLost) {
  auto* form = _canvas->Owner()->Add<CanvasGroup>();
  std::string done;
  Make<Button>("save", {0, 300})->AddClickWithAnimation([&] {
    // Runs at the end of the bounce of "save". By then "cancel" has been pressed and is still
    // bouncing, so its action must be dropped.
    done += "saves ";
    form->BlocksTouches = false;
  });
  Make<Button>("cancel")->AddClickWithAnimation([&] { done += "cancels "; });
  Press("save");
  Step(0.1);
  Press("cancel");
  Step(0.5);
  EXPECT_EQ(done, "saves ");
  form->BlocksTouches = true;
  Press("cancel");
  // What closes by itself loses no press.
  form->BlocksTouches = false;
  Step(0.5);
  EXPECT_EQ(done, "saves cancels ");
}

TEST_F(ButtonsTest, AButtonThatWasLockedDuringItsBounceDoesNotClick) {
  auto* button = Make<PressAnimationButton>("button");
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks; });
  Press("button");
  EXPECT_EQ(clicks, 0);
  Step(0.3);
  EXPECT_EQ(clicks, 1);
  Press("button");
  // The lock comes after the press but before the bounce ends, so the count must stay at 1.
  button->SetInteractable(false);
  Step(0.3);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonsTest, OfTheGlobalControlsOneActsAtATime) {
  std::string acted;
  for (const char* name : {"a", "b"}) {
    auto* button = Make<Button>(name, {0, *name == 'a' ? 0.f : 300.f});
    auto* blocker = button->Owner()->Add<ButtonMultiTapBlocker>();
    // The returned Delay keeps the control busy for a second after it has acted, and during that
    // time the other control must not act.
    blocker->OnClickInternal = [&acted, name] {
      acted += name;
      return Delay(1);
    };
  }
  Step();
  Press("a");
  Step(0.3);
  // Pressed at 0.3 s, while the delay of "a" is running, so this press is lost rather than kept
  // for later. The next one, at 1.8 s, comes after that delay and counts.
  Press("b");
  Step(0.5);
  EXPECT_EQ(acted, "a");
  Step(1);
  Press("b");
  Step(0.3);
  EXPECT_EQ(acted, "ab");

  // One whose screen closes during its bounce has nothing left to work on.
  Step(1.5);
  Press("a");
  Destroy(Find("a"));
  Step(0.5);
  EXPECT_EQ(acted, "ab");
}

TEST_F(ButtonsTest, TapsThatFollowTooFastDontCount) {
  struct {
    double After;
    bool Counts;
  } taps[] = {{0.05, false}, {0.1, true}, {0.05, false}, {0.04, false}, {0.03, true}};
  // Time is measured from the last tap that counted, and a refused tap does not restart it. After
  // the second tap the next ones come at 0.05, 0.09 and 0.12 s, and only the last is late enough.
  for (const auto& tap : taps) {
    Step(tap.After);
    EXPECT_EQ(RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt(), tap.Counts);
  }
}

TEST_F(ButtonsTest, AButtonThatSlidAwayIsInItsPlaceWhenItComesBack) {
  auto* button = Make<Button>("button", {40, 50});
  int acted = 0;
  AddClickWithSlideAway(button, 100, [&] { ++acted; });
  Press("button");
  EXPECT_SOON(*this, RectTransform::Of(button->Owner())->AnchoredPosition().X < 0);
  // The screen changes its size in the middle of the slide. The button must still finish, act
  // once, and be back at (40, 50) while inactive.
  Screen::Current().Resize(1920, 1080);
  EXPECT_SOON(*this, acted == 1);
  EXPECT_FALSE(button->Owner()->IsActive());
  EXPECT_EQ(RectTransform::Of(button->Owner())->AnchoredPosition(), Vector2(40, 50));
}

TEST_F(ButtonsTest, MotionsEndAtTheRightScale) {
  SceneObject* object = Make<Button>("button")->Owner();
  object->SetLocalScale(Vector3::One() * 2);
  UiAnimation::DialogPopUpAnimation(object);
  // Motions work relative to the object's own scale: the pop-up starts at 0.6 of 2, which is 1.2,
  // and the click dips to about 0.8 of 2, which is 1.6. Both end at 2 again.
  EXPECT_FLOAT_EQ(object->LocalScale().X, 1.2f);
  Step(0.6);
  EXPECT_FLOAT_EQ(object->LocalScale().X, 2);
  UiAnimation::ClickAnimationAsync(object).Forget();
  Step(0.1);
  EXPECT_NEAR(object->LocalScale().X, 1.6f, 0.05);
  Step(0.2);
  EXPECT_FLOAT_EQ(object->LocalScale().X, 2);
  // This variant ends at scale 1, whatever scale the object had before.
  UiAnimation::DialogPopUpAnimationUnit(object);
  Step(0.6);
  EXPECT_FLOAT_EQ(object->LocalScale().X, 1);
}

}  // namespace
}  // namespace Zorvan
