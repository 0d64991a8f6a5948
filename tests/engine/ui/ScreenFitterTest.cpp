/*
 * Checks that a form laid out for 1080 × 1920 stays usable on a screen with less room, be it
 * turned or partly covered by the keyboard. The fixture stretches one root over the canvas and
 * puts a ScreenFitter on it; the tests pin widgets to that root, change the screen or the keyboard
 * height, run a frame and read the world rectangles. Expected values come from the height the
 * content needs, a little air included, against the height there is.
 */
#include "engine/ui/ScreenFitter.h"

#include "engine/input/ScreenKeyboard.h"
#include "engine/ui/Button.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollFit.h"
#include "engine/ui/ScrollView.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

class ScreenFitterTest : public UiTest {
 protected:
  ScreenFitterTest() : _root(CreateUi("Root", _canvas)) {
    RectTransform::Of(_root)->Stretch();
    ScreenFitter::Add(_root, {1080, 1920});
  }

  SceneObject* AddButton(const char* name, Vector2 corner, Vector2 offset, Vector2 size) {
    auto* button = CreateWidget<Button>(name, _root);
    // One corner serves as the anchor in the root and as the widget's own fixed point, so {0.5f,
    // 1} with an offset of -100 puts the upper edge 100 below the top.
    RectTransform::Of(button->Owner())->Pin(corner, offset, size);
    return button->Owner();
  }
  void Resize(int width, int height) {
    Screen::Current().Resize(width, height);
    Step();
  }
  static Rect Seen(SceneObject* object) { return RectTransform::Of(object)->WorldRect(); }

  // For a sheet 1500 high, with some air around it, on a screen 1080 high.
  static constexpr float Fitting = 1080.f / 1548;

  SceneObject* _root;
};

TEST_F(ScreenFitterTest, AFormIsShownSmallerWhereItHasNoRoomAndOnlyThere) {
  SceneObject* sheet = AddButton("Sheet", {0.5f, 0.5f}, {}, {800, 1500});
  Step();
  EXPECT_EQ(Seen(sheet), Rect(140, 210, 800, 1500));
  Resize(1920, 1080);
  // The sheet needs 1548 with its air and gets 1080, so it is shown about 1047 high. The root
  // itself must still span the whole width, or things pinned to the sides would come away from
  // them.
  EXPECT_NEAR(Seen(sheet).Height, 1500 * Fitting, 1);
  EXPECT_NEAR(Seen(sheet).Center().X, 960, 1);
  EXPECT_NEAR(Seen(_root).Width, 1920, 1) << "it fills the screen all the same";
  Resize(1080, 1920);
  EXPECT_EQ(Seen(sheet), Rect(140, 210, 800, 1500));
}

TEST_F(ScreenFitterTest, WhatLiesBesideSomethingStaysThere) {
  SceneObject* above = AddButton("Above", {0.5f, 1}, {0, -100}, {900, 700});
  SceneObject* below = AddButton("Below", {0.5f, 0}, {0, 100}, {900, 700});
  // This one has always lain over the others.
  SceneObject* over = AddButton("Over", {0.5f, 0.5f}, {}, {300, 1000});
  SceneObject* aside = AddButton("Aside", {0, 0.5f}, {0, 0}, {80, 80});
  Resize(1920, 1080);
  EXPECT_GE(Seen(above).Y, Seen(below).MaxY() - 1);
  // The margins of 100 and the two heights of 700 make 1600, and with 24 of air 1624. Both shrink
  // by 1080 / 1624, to about 466, so that they still don't overlap.
  EXPECT_NEAR(Seen(above).Height, 700 * 1080.f / 1624, 1);
  EXPECT_GE(Seen(over).Y, 0);
  EXPECT_NEAR(Seen(aside).X, 0, 1);
}

TEST_F(ScreenFitterTest, WhatScrollsGivesWayFirst) {
  auto* card = CreateUi("Card", _root)->Add<VerticalLayoutGroup>()->Owner();
  RectTransform::Of(card)->Pin({0.5f, 0.5f}, {}, {800, 100});
  auto* fitter = card->Add<ContentSizeFitter>();
  fitter->Vertical = SizeFit::Preferred;
  fitter->MarginInParent = 40;
  auto* scroll = CreateWidget<ScrollView>("Scroll", card);
  scroll->Owner()->Add<ScrollFit>();
  RectTransform::Of(CreateUi("Long", scroll->Content()->Owner()))->SetSize({700, 1500});
  Resize(1920, 1080);
  Step();
  // The card gives up height down to 1080 - 2 × 40 = 1000. A width of still 800 shows that the
  // scroll view took up the shortage and nothing was scaled.
  EXPECT_EQ(Seen(card).Size(), Vector2(800, 1000));
}

TEST_F(ScreenFitterTest, TheKeyboardRaisesOnlyTheFormThatSomebodyTypesInto) {
  auto* field = CreateWidget<InputField>("Field", _root);
  RectTransform::Of(field->Owner())->Pin({0.5f, 0}, {0, 300}, {600, 100});
  const auto bottomAbove = [&](float keyboard) {
    ScreenKeyboard::Current().Height().Set(keyboard);
    Step();
    return Seen(field->Owner()).Y;
  };
  // The field is not active yet, so the keyboard leaves it at 300. Once activated it is lifted to
  // 24 above the keyboard: 700 + 24, then 800 + 24.
  EXPECT_EQ(bottomAbove(800), 300);
  field->Activate();
  EXPECT_EQ(bottomAbove(700), 724);
  EXPECT_EQ(bottomAbove(800), 824);
  // The finger stays down, as no Ended follows: the form must not slide away beneath a press. When
  // the keyboard goes, it returns to 300 all the same.
  Touch(TouchPhase::Began, Middle(AddButton("Ok", {0.5f, 0}, {0, 500}, {600, 100})));
  EXPECT_EQ(bottomAbove(800), 824) << "under the finger";
  EXPECT_EQ(bottomAbove(0), 300);
}

TEST_F(ScreenFitterTest, TheRootCanStillBeMovedAndScaled) {
  SceneObject* sheet = AddButton("Sheet", {0.5f, 0.5f}, {}, {800, 1500});
  _root->SetLocalScale(Vector3::One() * 0.5f);
  RectTransform::Of(_root)->SetAnchoredPosition({200, 0});
  Step();
  // Half size around the moved center (540 + 200, 960): x = 740 - 200, y = 960 - 375.
  EXPECT_EQ(Seen(sheet), Rect(540, 585, 400, 750));
  Resize(1920, 1080);
  EXPECT_NEAR(Seen(sheet).Height, 750 * Fitting, 1);
  EXPECT_NEAR(Seen(sheet).Center().X, 1160, 1);
  // Doubling the scale that is read back must double what is seen, from about 523 to 1047, so the
  // fitter may not write its own scale over the caller's.
  _root->SetLocalScale(_root->LocalScale() * 2);
  Step();
  EXPECT_NEAR(Seen(sheet).Height, 1500 * Fitting, 1);
}

}  // namespace
}  // namespace Zorvan
