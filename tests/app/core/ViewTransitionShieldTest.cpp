/*
 * Follows the shield's cover as it fades in and out, and when either is cancelled. Both
 * transitions work on the Alpha of one CanvasGroup, whose object is active only while the cover is
 * needed.
 */
#include "app/core/scene/ViewTransitionShield.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class ViewTransitionShieldTest : public AppTest {
 protected:
  ViewTransitionShieldTest() {
    SceneObject* canvas = Canvas::Create("canvas")->Owner();
    // The canvas stays inactive until Group is set, so that the shield is not activated without
    // it.
    canvas->SetActive(false);
    _shield = canvas->Add<ViewTransitionShield>();
    _shield->Group = CreateUi("cover", canvas)->Add<CanvasGroup>();
    canvas->SetActive(true);
  }
  bool IsThere() const { return _shield->Group->Owner()->IsActive(); }

  ViewTransitionShield* _shield;
};

TEST_F(ViewTransitionShieldTest, CoversAndUncoversGradually) {
  EXPECT_FALSE(IsThere());
  const Task<> in = _shield->TransitionInAsync({});
  Step(0.1);
  EXPECT_GT(_shield->Group->Alpha, 0);
  EXPECT_LT(_shield->Group->Alpha, 1);
  EXPECT_SOON(*this, in.Status() == TaskStatus::Succeeded);
  EXPECT_EQ(_shield->Group->Alpha, 1);
  const Task<> out = _shield->TransitionOutAsync({});
  Step(0.1);
  EXPECT_TRUE(IsThere());
  EXPECT_SOON(*this, out.Status() == TaskStatus::Succeeded);
  EXPECT_FALSE(IsThere());
}

TEST_F(ViewTransitionShieldTest, CancelledItStaysOnTheWayInAndLeavesOnTheWayOut) {
  CancelSource source;
  const Task<> in = _shield->TransitionInAsync(source.Token());
  Step(0.1);
  source.Cancel();
  Step();
  EXPECT_EQ(in.Status(), TaskStatus::Canceled);
  EXPECT_TRUE(IsThere());
  // The token is already cancelled, yet this way ends as Succeeded, not Canceled, and removes the
  // cover within one step. Otherwise a cancelled change would leave the screen covered.
  const Task<> out = _shield->TransitionOutAsync(source.Token());
  Step();
  EXPECT_EQ(out.Status(), TaskStatus::Succeeded);
  EXPECT_FALSE(IsThere());
}

}  // namespace
}  // namespace Zorvan
