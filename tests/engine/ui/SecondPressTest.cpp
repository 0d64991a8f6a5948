/*
 * Checks which presses count when the screen changes between the two presses of a double click. A
 * second press that would hit something new in the old place is stray and must reach nobody, while
 * one that was meant must arrive. Build() lays out a small screen, TakerAt() presses a point, and
 * the Taking component found there writes its name into the fixture's _taken, which TakerAt()
 * returns. The cases depend on time: a frame is 1/60 second, and the Step() calls between presses
 * decide whether they belong together.
 */
#include <functional>
#include <utility>

#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/SecondPress.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

// Names of what took the two halves of a press; empty where nothing did.
struct TakenPress {
  std::string Down, Click;
};

// Reports into a TakenPress that it doesn't own. The fixture holds it, and UiTest closes the app
// in TearDown(), before that member goes.
struct Taking : Component, IPointerDownHandler, IPointerClickHandler {
  TakenPress* Taken;
  explicit Taking(TakenPress* taken) : Taken(taken) {}
  void OnPointerDown(PointerEvent&) override { Taken->Down = Name(); }
  void OnPointerClick(PointerEvent&) override { Taken->Click = Name(); }
};

class SecondPressTest : public UiTest {
 protected:
  static constexpr Rect Everywhere{0, 0, 1000, 1000};

  SceneObject* PlacePicture(const char* name, Rect rect, SceneObject* parent = nullptr) {
    SceneObject* object = Place(name, rect, parent);
    // The image gives the object a surface that catches a press without acting on it.
    object->Add<Image>();
    return object;
  }
  SceneObject* PlaceTaker(const char* name, Rect rect, SceneObject* parent = nullptr) {
    SceneObject* object = PlacePicture(name, rect, parent);
    object->Add<Taking>(&_taken);
    return object;
  }
  // A row with a button that bounces, a text with one that closes, and a slider over its scale,
  // with one that mutes. Beside them one sees the world, and a dialog.
  void Build() {
    // All cases share one app, so what the last one left on the canvas has to go first.
    for (SceneObject* former : _canvas->Children()) Destroy(former);
    // It has no image, so a press between its children goes through to the world.
    _screen = Place("screen", {0, 0, 1000, 1000});
    SceneObject* row = PlaceTaker("row", {0, 0, 400, 100}, _screen);
    PlacePicture("button", {0, 0, 100, 100}, row)->Add<Button>()->AddClickWithAnimation([] {});
    SceneObject* text = PlaceTaker("text", {0, 200, 400, 100}, _screen);
    _close = PlaceTaker("close", {0, 0, 100, 100}, text);
    PlaceTaker("scale", {0, 400, 300, 50}, _screen);
    _slider = Place("slider", {0, 400, 300, 50}, _screen);
    _slider->Add<Slider>()->BuildParts();
    PlaceTaker("mute", {300, 400, 50, 50}, _screen);
    _dialog = PlaceTaker("dialog", {600, 0, 300, 300});
    // Half a second without a press, so that the last case's presses don't count as the first of
    // this one.
    Step(30);
  }
  // Its ground takes nothing.
  void Ask() {
    SceneObject* question = PlacePicture("question", Everywhere);
    // "yes" covers the point (70, 925), near the world's first press. "no" starts at x = 110, so a
    // press at 106 misses it by 4 and one at 116 hits.
    PlaceTaker("yes", {60, 900, 50, 50}, question);
    PlaceTaker("no", {110, 225, 50, 50}, question);
  }
  // As while the city answers.
  void PressCover(Vector2 place) {
    SceneObject* cover = PlacePicture("cover", Everywhere);
    Tap(place);
    cover->SetActive(false);
  }
  // What takes a press there: none when it is stray.
  std::string TakerAt(Vector2 place, int finger) {
    // Emptied before the press, so a press that reaches nobody returns an empty name and not that
    // of the one before.
    _taken = {};
    Touch(TouchPhase::Began, place, finger);
    // Asked while the finger is still down, between the two halves of the press.
    const bool isForWorld = !EventSystem::Current().IsOverUi(finger);
    Touch(TouchPhase::Ended, place, finger);
    // A press is taken or refused as a whole: nobody may get the down without the click, or the
    // click without the down.
    EXPECT_EQ(_taken.Down, _taken.Click);
    return isForWorld ? "world" : _taken.Click;
  }

  TakenPress _taken;
  SceneObject* _screen = nullptr;
  SceneObject* _close = nullptr;
  SceneObject* _slider = nullptr;
  SceneObject* _dialog = nullptr;
};

TEST_F(SecondPressTest, ADoubleClickIsForWhatTookItsFirst) {
  constexpr bool Meant = false, Stray = true;
  constexpr int Mouse = Input::MouseFinger;
  // The close button covers x 0 to 100 and y 200 to 300, so its edge at 94 and the point beside it
  // at 106 are 12 apart: near enough for one shaky finger, but on two different things. The slider
  // ends at 300, between 290 and 310.
  const Vector2 close{50, 250}, closesEdge{94, 250}, besideClose{106, 250};
  const Vector2 besideButton{110, 50}, slider{290, 425}, mute{310, 425};
  const Vector2 dialog{725, 125}, world{50, 925};
  const auto nothing = [] {};
  const auto open = [&] { PlaceTaker("news", Everywhere); };
  const auto openLongAgo = [&] { open(), Step(30); };
  const auto dragAndOpen = [&] {
    Drag(close, {90, 250}, 2);
    Touch(TouchPhase::Ended, close);
    open();
  };
  const auto list = [&] { PlaceTaker("list", Everywhere, _screen); };
  const auto coverAndList = [&] { PressCover(close), list(); };
  const auto pressRow = [&] { Tap(besideButton); };
  const auto ask = [&] { Ask(); };
  // The miss lands on the ground of the question, after it has been up for half a second. The
  // corrected press 10 further on must therefore count.
  const auto askAndMiss = [&] { Ask(), Step(30), Tap(besideClose); };
  const auto hideClose = [&] { _close->SetActive(false); };
  const auto dropClose = [&] { Destroy(_close); };
  // Moves the button 200 to the right and puts another into its old place, as a row of tabs does
  // when it scrolls.
  const auto scrollOn = [&] {
    RectTransform::Of(_close)->SetAnchoredPosition({200, 0});
    PlaceTaker("next", {0, 0, 100, 100}, _close->Parent());
  };
  const auto hideSlider = [&] { _slider->SetActive(false); };
  const auto hideDialog = [&] { _dialog->SetActive(false); };
  const auto dropDialog = [&] { Destroy(_dialog); };
  const auto coverClose = [&] { PressCover(close); };
  const auto coverMute = [&] { PressCover(mute); };
  const auto coverWorld = [&] { PressCover(world); };
  // One row is a first press, what happens after it, and a second press. Where the second is
  // meant, Taker names who gets it; a stray one gets an empty name, and Taker then tells who gets
  // the third.
  const struct {
    const char* Happens;
    Vector2 First;
    std::function<void()> Happen;
    Vector2 Second;
    bool IsStray;
    const char* Taker;  // of the second press, or else of the third
    int Finger = 1;
  } cases[] = {
      {"the button bounces", {50, 50}, nothing, {50, 50}, Stray, ""},
      {"the button bounces, its row is pressed", {95, 50}, nothing, besideButton, Stray, "row"},
      {"the row is pressed once more meanwhile", {95, 50}, pressRow, besideButton, Stray, "row"},
      {"a list opens over its own button", close, list, close, Stray, "list"},
      {"a list opens below a cover", close, coverAndList, close, Stray, "list"},
      {"a dialog opens over the button", close, open, close, Stray, "news"},
      {"a dialog opens, the finger is beside", closesEdge, open, besideClose, Stray, "news"},
      {"a dialog opens over the world", world, open, world, Stray, "news"},
      {"a question opens over the world", world, ask, {70, 925}, Stray, "yes"},
      {"a button hides", close, hideClose, {90, 260}, Stray, "text"},
      {"a button is destroyed", close, dropClose, {90, 260}, Stray, "text"},
      {"a tab moves to the middle", close, scrollOn, close, Stray, "next"},
      {"a slider hides", slider, hideSlider, slider, Stray, "scale"},
      {"a dialog hides", dialog, hideDialog, dialog, Stray, "world"},
      {"a dialog is destroyed", dialog, dropDialog, dialog, Stray, "world"},

      {"nothing", close, nothing, close, Meant, "close"},
      {"a small control was missed", besideClose, nothing, closesEdge, Meant, "close"},
      {"the answer to a question was missed", closesEdge, askAndMiss, {116, 250}, Meant, "no"},
      {"the slider beside was pressed", slider, nothing, mute, Meant, "mute"},
      {"a dialog opens, and is seen", close, openLongAgo, close, Meant, "news"},
      {"a dialog opens, another place is pressed", close, open, {150, 250}, Meant, "news"},
      {"a dialog opens, the mouse has moved on", close, open, {80, 250}, Meant, "news", Mouse},
      {"a dialog opens after a drag", close, dragAndOpen, close, Meant, "news"},
      {"a cover is pressed, and goes", close, coverClose, close, Meant, "close"},
      {"a cover is pressed elsewhere, and goes", close, coverMute, mute, Meant, "mute"},
      {"a cover is pressed over the world", close, coverWorld, world, Meant, "world"}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.Happens);
    Build();
    TakerAt(one.First, one.Finger);
    one.Happen();
    // Where nothing in the case takes time, the second press begins 6 frames or 0.1 second after
    // the first: one frame for each half of the first press and these 4.
    Step(4);
    EXPECT_EQ(TakerAt(one.Second, one.Finger), one.IsStray ? "" : one.Taker);
    // The third begins 14 frames after the second. By then a stray press must no longer hold back
    // those that follow, whatever the case.
    Step(12);
    EXPECT_EQ(TakerAt(one.Second, one.Finger), one.Taker) << "the third";
  }
}

TEST_F(SecondPressTest, ADoubleClickSwitchesOnceAndQuickTapsOnAPlusAllCount) {
  SceneObject* form = PlacePicture("form", Everywhere);
  auto* toggle = PlacePicture("switch", {0, 0, 100, 100}, form)->Add<Toggle>();
  auto* plus = PlacePicture("plus", {200, 0, 100, 100}, form)->Add<Button>();
  int count = 0;
  plus->OnClick.AddListener([&] { ++count; });
  const auto pressThrice = [&](Vector2 place) {
    for (int press = 0; press < 3; ++press) {
      Tap(place);
      // With the two frames of the tap, the presses come 10 frames apart, fast enough to be one
      // run.
      Step(8);
    }
    Step(30);
  };
  // A quick run of three leaves the switch where a single press would. The pause at the end of a
  // run makes the next one start afresh and turn it off again.
  for (const bool isOn : {true, false}) {
    pressThrice({50, 50});
    EXPECT_EQ(toggle->IsOn(), isOn);
  }
  pressThrice({250, 50});
  // A plain button that stays as it is gets all presses, however quick.
  EXPECT_EQ(count, 3);

  // The first press of these was for a dialog that has closed since, and did nothing here.
  SceneObject* dialog = PlaceTaker("dialog", Everywhere);
  Tap({50, 50});
  dialog->SetActive(false);
  // The first tap here follows the dialog's closing and is stray, so the switch stays off. The
  // next one counts, as it repeats a press on the same switch.
  for (const bool isOn : {false, true}) {
    Step(8);
    Tap({50, 50});
    EXPECT_EQ(toggle->IsOn(), isOn);
  }
}

TEST_F(SecondPressTest, AFieldThatMovesUpFromBelowTheKeyboardStaysSelected) {
  SceneObject* form = PlacePicture("form", Everywhere);
  SceneObject* field = PlacePicture("field", {0, 0, 400, 100}, form);
  field->Add<Button>()->OnClick.AddListener([=] {
    RectTransform::Of(field)->SetAnchoredPosition({0, 500});
  });
  Tap({200, 50});
  Step(10);
  // The field has moved to y = 500, so this press falls on the form's ground. It still belongs to
  // the first and must not take the selection away.
  Tap({200, 50});
  EXPECT_EQ(EventSystem::Current().Selected(), field);
  // Later it is put down.
  Step(30);
  Tap({200, 50});
  EXPECT_EQ(EventSystem::Current().Selected(), nullptr);
}

TEST_F(SecondPressTest, WhoeverGoesOnPressingARowThatBouncesDoesNotPressWhatItOpens) {
  SceneObject* list = PlacePicture("list", Everywhere);
  list->Add<ScrollView>();
  SceneObject* row = PlacePicture("row", {0, 0, 400, 100}, list);
  // The action hides the row and puts another taker exactly in its place, where the finger is
  // still tapping.
  row->Add<Button>()->AddClickWithAnimation([&] {
    row->SetActive(false);
    PlaceTaker("next", {0, 0, 400, 100}, list);
  });
  for (int press = 0; press < 3; ++press) {
    // The old row has no taker, so it gives an empty name too. Once "next" is there, the presses
    // that go on must not reach it; the fourth, 33 frames after the first, does.
    EXPECT_EQ(TakerAt({200, 50}, 1), "");
    Step(9);
  }
  EXPECT_EQ(TakerAt({200, 50}, 1), "next");
}

}  // namespace
}  // namespace Zorvan
