/*
 * Feeds touches and keys to the UI and checks who is told of them, in what order, and what is
 * selected afterwards. The pointer tests place images at fixed rectangles, and the recorder
 * components on them write to the one log of the fixture, so a single comparison shows wrong order
 * as well as missing or extra calls. The keyboard tests feed keys to the current Input and step
 * frames before they look at the result. Heights count upwards, and a later sibling lies over an
 * earlier one, so both the rectangles and the order of creation matter.
 */
#include <algorithm>
#include <utility>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

using Log = std::vector<std::string>;

// Puts the name of its object before what happened, so calls to several objects can be told apart
// in one log. The log is borrowed, not owned. Its type is written with the namespace because the
// member of the same name hides the alias inside the struct.
struct Presses : Component,
                 IPointerDownHandler,
                 IPointerUpHandler,
                 IPointerClickHandler,
                 IPointerCancelHandler {
  Zorvan::Log* Log;
  explicit Presses(Zorvan::Log* log) : Log(log) {}
  void OnPointerDown(PointerEvent&) override { Log->push_back(Name() + " down"); }
  void OnPointerUp(PointerEvent&) override { Log->push_back(Name() + " up"); }
  void OnPointerClick(PointerEvent&) override { Log->push_back(Name() + " click"); }
  void OnPointerCanceled(PointerEvent&) override { Log->push_back(Name() + " canceled"); }
};

// Moves are added up instead of logged, so the expected log does not depend on how many of them a
// drag is made of.
struct Drags : Component, IBeginDragHandler, IDragHandler, IEndDragHandler {
  Zorvan::Log* Log;
  Vector2 Moved;
  explicit Drags(Zorvan::Log* log) : Log(log) {}
  void OnBeginDrag(PointerEvent&) override { Log->push_back(Name() + " begin"); }
  void OnDrag(PointerEvent& event) override { Moved += event.Delta; }
  void OnEndDrag(PointerEvent&) override { Log->push_back(Name() + " end"); }
};

class EventSystemTest : public UiTest {
 protected:
  SceneObject* PlaceImage(const char* name, Rect rect, SceneObject* parent = nullptr) {
    SceneObject* object = Place(name, rect, parent);
    object->Add<Image>();
    return object;
  }
  // Presses Tab and finds the frame around the selected widget by the name of its object,
  // "border", among what is drawn. Renaming that object in the engine makes this return a default
  // Rect, as does a frame that is not shown.
  Rect FrameAfterTab() {
    Step();
    Input::Current().FeedKey(Key::Tab, true);
    Step(2);
    for (const CanvasItem& item : CanvasList::Current().DrawnItems()) {
      if (item.Graphic->Owner()->Name() == "border") return item.Graphic->Rect()->WorldRect();
    }
    return {};
  }
  Log _log;
};

// The object handles both presses and drags, and once the drag has begun, its release brings "up"
// and "end" but no click. The drag helper leaves the finger down, so the test ends the touch
// itself. That release lies 10 further on, yet the sum stays at 300 - 200 = 100: the way to the
// point of release is not sent as a drag.
TEST_F(EventSystemTest, ADragIsNoClickOnWhatItDrags) {
  SceneObject* card = PlaceImage("card", {100, 100, 400, 400});
  card->Add<Presses>(&_log);
  card->Add<Drags>(&_log);
  Drag({200, 200}, {300, 200});
  Touch(TouchPhase::Ended, {310, 200});
  EXPECT_EQ(_log, (Log{"card down", "card begin", "card up", "card end"}));
  EXPECT_EQ(card->Get<Drags>()->Moved.X, 100);
}

// The count goes up before the throw, so the failed click is one of the two. The exception must
// reach the failure handler of the app, and the button must still take the next tap.
TEST_F(EventSystemTest, AFailedPressIsReportedAndTheNextOneCounts) {
  int failures = 0, clicks = 0;
  _app.OnUnobservedFailure = [&](std::exception_ptr) { ++failures; };
  auto* button = PlaceImage("button", {100, 100, 400, 100})->Add<Button>();
  button->OnClick.AddListener([&] {
    if (++clicks == 1) throw std::runtime_error("pressed");
  });
  Tap({200, 150});
  Tap({200, 150});
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(failures, 1);
}

// The row has no drag handler, so a drag that starts on it goes to its parent. Moving by 10 is
// still a click on the row. Moving by 40 is a drag: the row gets its "up" before the list gets
// "begin", and no click follows.
TEST_F(EventSystemTest, DragOfTheListTakesTheClickFromItsRow) {
  SceneObject* list = PlaceImage("list", {0, 0, 400, 400});
  list->Add<Drags>(&_log);
  SceneObject* row = PlaceImage("row", {0, 0, 400, 100}, list);
  row->Add<Presses>(&_log);
  Drag({50, 50}, {60, 50});
  Touch(TouchPhase::Ended, {60, 50});
  EXPECT_EQ(_log, (Log{"row down", "row up", "row click"}));
  _log.clear();
  Drag({50, 50}, {90, 50});
  Touch(TouchPhase::Ended, {90, 50});
  EXPECT_EQ(_log, (Log{"row down", "row up", "list begin", "list end"}));
}

// Four ways to end a press on the left image. A move of 15 still clicks. After one of 80, or one
// that ends on the neighbour, there is an "up" without a click, and the neighbour hears nothing. A
// touch that the system cancels brings "canceled" in place of "up".
TEST_F(EventSystemTest, TapOnlyClicksWhereItWasPressed) {
  SceneObject* left = PlaceImage("left", {0, 0, 100, 100});
  SceneObject* right = PlaceImage("right", {100, 0, 100, 100});
  left->Add<Presses>(&_log);
  right->Add<Presses>(&_log);
  Drag({10, 50}, {25, 50});
  Touch(TouchPhase::Ended, {25, 50});
  EXPECT_EQ(_log, (Log{"left down", "left up", "left click"}));
  _log.clear();
  // Also where there is nothing to drag, and the finger comes back.
  Drag({10, 50}, {90, 50});
  // The finger is back exactly where it began, so comparing the points of press and release would
  // give a click. The 80 it had moved in between must be remembered.
  Touch(TouchPhase::Moved, {10, 50});
  Touch(TouchPhase::Ended, {10, 50});
  EXPECT_EQ(_log, (Log{"left down", "left up"}));
  _log.clear();
  Drag({50, 50}, {150, 50});
  Touch(TouchPhase::Ended, {150, 50});
  EXPECT_EQ(_log, (Log{"left down", "left up"}));
  _log.clear();
  Touch(TouchPhase::Began, {50, 50});
  Touch(TouchPhase::Canceled, {50, 50});
  EXPECT_EQ(_log, (Log{"left down", "left canceled"}));
}

// Each way takes the press from the button with true and gives the button back with false. The log
// must hold one cancel and no "up" or click, even though the button is usable again when the
// finger lifts.
TEST_F(EventSystemTest, APressThatIsLostIsCanceledOnceWhateverComesAfterIt) {
  SceneObject* button = PlaceImage("button", {0, 0, 100, 100});
  button->Add<Presses>(&_log);
  auto* control = button->Add<Button>();
  SceneObject* cover = PlaceImage("cover", {0, 0, 200, 200});
  EventSystem& events = EventSystem::Current();
  // The entry "disabled" switches off the very component that records, which must still be told of
  // its cancel. The name of each way is printed when its check fails.
  const std::pair<const char*, std::function<void(bool)>> ways[] = {
      {"hidden", [&](bool isLost) { button->SetActive(!isLost); }},
      {"disabled", [&](bool isLost) { button->Get<Presses>()->SetEnabled(!isLost); }},
      {"off", [&](bool isLost) { control->SetInteractable(!isLost); }},
      {"covered", [&](bool isLost) { cover->SetActive(isLost); }},
      {"all are off", [&](bool isLost) { events.IsEnabled = !isLost; }}};
  for (const auto& [how, lose] : ways) {
    // The cover was made after the button and so lies over it. Left active, it would take the
    // press itself.
    cover->SetActive(false);
    Touch(TouchPhase::Began, {50, 50});
    lose(true);
    // Several frames pass while the press is lost, so a cancel that is repeated in each frame
    // would show up in the log.
    Step(3);
    lose(false);
    Step();
    Touch(TouchPhase::Ended, {50, 50});
    // Taking the log out also empties it for the next way.
    EXPECT_EQ(std::exchange(_log, {}), (Log{"button down", "button canceled"})) << how;
  }
}

// The finger goes down at height 350, above the sheet that ends at 300, and moves to 100, where
// the sheet lies over the scenery. That must not cancel the press. There is no click at the end,
// as the finger has moved by 250.
TEST_F(EventSystemTest, WhatIsHeldStaysSoWhileTheFingerGoesOnOverWhatLiesBeforeIt) {
  PlaceImage("scenery", {0, 0, 400, 400})->Add<Presses>(&_log);
  PlaceImage("sheet", {0, 0, 400, 300});
  Touch(TouchPhase::Began, {50, 350});
  Touch(TouchPhase::Moved, {50, 100});
  Step();
  EXPECT_EQ(_log, (Log{"scenery down"}));
  Touch(TouchPhase::Ended, {50, 100});
  EXPECT_EQ(_log, (Log{"scenery down", "scenery up"}));
}

// Hiding the pressed row cancels its press but does not end the touch. The same finger, moved by
// 40, then starts a drag on the list, without having to be lifted first.
TEST_F(EventSystemTest, ARowThatGoesLeavesItsListInTheUsersHand) {
  SceneObject* list = PlaceImage("list", {0, 0, 400, 400});
  list->Add<Drags>(&_log);
  SceneObject* row = PlaceImage("row", {0, 0, 400, 100}, list);
  row->Add<Presses>(&_log);
  Touch(TouchPhase::Began, {50, 50});
  row->SetActive(false);
  Step();
  Touch(TouchPhase::Moved, {90, 50});
  Touch(TouchPhase::Ended, {90, 50});
  EXPECT_EQ(_log, (Log{"row down", "row canceled", "list begin", "list end"}));
}

// The first half moves the button to 300..400 while the finger rests at 150, and the release still
// clicks although it is outside the button. In the second half an image appears over the resting
// finger, and the press is canceled.
TEST_F(EventSystemTest, WhatMovesOnUnderAFingerThatStaysIsClickedUnlessSomethingComesOverIt) {
  SceneObject* button = PlaceImage("button", {100, 100, 100, 100});
  button->Add<Presses>(&_log);
  Touch(TouchPhase::Began, {150, 150});
  RectTransform::Of(button)->SetAnchoredPosition({300, 100});
  Touch(TouchPhase::Ended, {150, 150});
  EXPECT_EQ(_log, (Log{"button down", "button up", "button click"}));
  _log.clear();
  Touch(TouchPhase::Began, {350, 150});
  PlaceImage("cover", {0, 0, 1000, 1000});
  Touch(TouchPhase::Ended, {350, 150});
  EXPECT_EQ(_log, (Log{"button down", "button canceled"}));
}

// Asks for the object at a point while one condition after another changes, so each check builds
// on the state left by those before it.
TEST_F(EventSystemTest, TopmostOpenGraphicIsHit) {
  const EventSystem& events = EventSystem::Current();
  SceneObject* below = PlaceImage("below", {0, 0, 200, 200});
  SceneObject* above = PlaceImage("above", {0, 0, 200, 200});
  // A canvas of higher order without any graphic on it must not keep touches from the canvas
  // below.
  SceneObject* higher = Canvas::Create("Higher", 5)->Owner();
  EXPECT_EQ(events.ObjectAt({50, 50}), above);

  above->Get<Image>()->RaycastTarget = false;
  EXPECT_EQ(events.ObjectAt({50, 50}), below);
  above->Get<Image>()->RaycastTarget = true;
  auto* group = above->Add<CanvasGroup>();
  group->BlocksTouches = false;
  EXPECT_EQ(events.ObjectAt({50, 50}), below);
  // A disabled group no longer lets touches through, although its flag is still set to do so.
  group->SetEnabled(false);
  EXPECT_EQ(events.ObjectAt({50, 50}), above);

  // Turned about its corner by a quarter, it lies left of where it was.
  above->SetLocalRotation(Quaternion::FromEuler({0, 0, 90}));
  EXPECT_EQ(events.ObjectAt({50, 50}), below);

  SceneObject* window = Place("window", {0, 0, 100, 100}, higher);
  // The mask leaves x from 20 to 100 of the window. The content is 500 wide, but is hit at 50 and
  // neither at 10 nor at 150, where the touch falls through to the lower canvas.
  window->Add<RectMask>()->Left = 20;
  SceneObject* content = PlaceImage("content", {0, 0, 500, 500}, window);
  EXPECT_EQ(events.ObjectAt({50, 50}), content);
  EXPECT_EQ(events.ObjectAt({10, 50}), below);
  EXPECT_EQ(events.ObjectAt({150, 50}), below);
  EXPECT_EQ(events.ObjectAt({900, 900}), nullptr);
}

// A template listener outlives RemoveAllListeners, an ordinary one does not: were the latter still
// there, the first tap would count 101.
TEST_F(EventSystemTest, ButtonReactsOnlyWhenItMay) {
  auto* button = CreateWidget<Button>("Button", _canvas);
  int clicks = 0;
  button->OnClick.AddTemplateListener([&] { ++clicks; });
  button->OnClick.AddListener([&] { clicks += 100; });
  button->OnClick.RemoveAllListeners();
  const Vector2 place = Middle(button->Owner());
  Tap(place);
  EXPECT_EQ(clicks, 1);

  button->SetInteractable(false);
  Tap(place);
  // A click from code obeys the same lock as a tap, so the count stays at 1 here and reaches 2
  // only after the group allows it again.
  button->Click();
  button->SetInteractable(true);
  button->SetEnabled(false);
  Tap(place);
  button->SetEnabled(true);
  auto* group = _canvas->Add<CanvasGroup>();
  group->Interactable = false;
  Tap(place);
  EXPECT_EQ(clicks, 1);
  group->Interactable = true;
  button->Click();
  EXPECT_EQ(clicks, 2);
}

// The first listener empties the list that is being called and destroys the button. The second one
// must still run, so the call may not depend on the list staying as it was.
TEST_F(EventSystemTest, ButtonMayDestroyItselfAndItsListenersInItsClick) {
  auto* button = CreateWidget<Button>("Button", _canvas);
  Log log;
  button->OnClick.AddListener([&] {
    log.push_back("close");
    button->OnClick.RemoveAllListeners();
    Destroy(button->Owner());
  });
  button->OnClick.AddListener([&] { log.push_back("second"); });
  Tap(Middle(button->Owner()));
  EXPECT_EQ(log, (Log{"close", "second"}));
}

// The two touches overlap, and each release must find the press of its own finger id. With one
// shared press, the second touch would replace the first and a click would be lost.
TEST_F(EventSystemTest, EachFingerIsAPointerOfItsOwn) {
  SceneObject* left = PlaceImage("left", {0, 0, 100, 100});
  SceneObject* right = PlaceImage("right", {100, 0, 100, 100});
  left->Add<Presses>(&_log);
  right->Add<Presses>(&_log);
  Touch(TouchPhase::Began, {50, 50}, 1);
  Touch(TouchPhase::Began, {150, 50}, 2);
  Touch(TouchPhase::Ended, {50, 50}, 1);
  Touch(TouchPhase::Ended, {150, 50}, 2);
  EXPECT_EQ(_log,
            (Log{"left down", "right down", "left up", "left click", "right up", "right click"}));
}

// A tap on another button moves the selection there, and a tap on an empty place clears it.
TEST_F(EventSystemTest, SelectionIsOneForTheWholeApp) {
  auto* first = CreateWidget<Button>("First", _canvas);
  auto* second = Place("Second", {0, 0, 100, 100})->Add<Button>();
  second->BuildParts();
  const EventSystem& events = EventSystem::Current();
  Tap(Middle(first->Owner()));
  EXPECT_EQ(events.Selected(), first->Owner());
  Tap(Middle(second->Owner()));
  EXPECT_EQ(events.Selected(), second->Owner());
  Tap({1000, 1900});
  EXPECT_EQ(events.Selected(), nullptr);
}

// The widgets stand in a column, and Tab goes down it from 900 to 300. The cover spans heights 450
// to 650 and so hides the button at 500..600, which Tab must pass over: from the second field it
// goes straight to the send button.
TEST_F(EventSystemTest, TheKeyboardAloneFillsAFormAndPressesItsButton) {
  auto* name = Place("name", {0, 900, 600, 100})->Add<InputField>();
  auto* word = Place("word", {0, 700, 600, 100})->Add<InputField>();
  auto* covered = Place("covered", {0, 500, 600, 100})->Add<Button>();
  auto* send = Place("send", {0, 300, 600, 100})->Add<Button>();
  for (Widget* widget : std::initializer_list<Widget*>{name, word, covered, send})
    widget->BuildParts();
  PlaceImage("cover", {0, 450, 700, 200});
  int sent = 0, others = 0;
  send->OnClick.AddListener([&] { ++sent; });
  covered->OnClick.AddListener([&] { ++others; });
  Input& input = Input::Current();
  const auto press = [&](Key key) {
    input.FeedKey(key, true);
    input.FeedKey(key, false);
  };
  Step();
  name->Activate();
  // Text, Tab and more text are fed within one frame. They must be handled in the order they came,
  // or both words would land in the same field.
  input.FeedText("hana");
  press(Key::Tab);
  input.FeedText("secret");
  Step();
  EXPECT_EQ(name->GetText(), "hana");
  EXPECT_EQ(word->GetText(), "secret");
  press(Key::Tab);
  Step();
  press(Key::Enter);
  Step(2);
  EXPECT_EQ(sent, 1);
  EXPECT_EQ(others, 0) << "nobody could see what they press";

  // A button that was tapped is selected too, but has not asked for the keys.
  Tap(Middle(send->Owner()));
  press(Key::Space);
  Step();
  // The tap brought the count from 1 to 2. Had the space key pressed the button too, it would be
  // 3.
  EXPECT_EQ(sent, 2);

  // What the first press opened lies over the button, which a second one no longer reaches.
  name->Activate();
  press(Key::Tab);
  press(Key::Tab);
  Step();
  // The dialog must come after the button is selected, so that the check is about pressing a
  // covered button and not about reaching it.
  ASSERT_EQ(EventSystem::Current().Selected(), send->Owner());
  PlaceImage("dialog", {0, 0, 900, 700});
  Step();
  press(Key::Enter);
  Step(2);
  EXPECT_EQ(sent, 2);
}

// With no image filling the screen behind the button, W and Escape each take the keys from it, and
// the Enter that follows presses nothing.
TEST_F(EventSystemTest, AButtonBesideTheWorldKeepsTheKeysUntilOneWalksOn) {
  auto* live = Place("live", {0, 900, 300, 100})->Add<Button>();
  live->BuildParts();
  int pressed = 0;
  live->OnClick.AddListener([&] { ++pressed; });
  const auto press = [&](std::initializer_list<Key> keys) {
    for (const Key key : keys) {
      Input::Current().FeedKey(key, true);
      Input::Current().FeedKey(key, false);
      Step(2);
    }
  };
  press({Key::Tab, Key::Enter});
  EXPECT_EQ(pressed, 1);
  press({Key::W, Key::Enter});
  EXPECT_EQ(pressed, 1);
  press({Key::Tab, Key::Escape, Key::Enter});
  EXPECT_EQ(pressed, 1);

  // On a page there is nowhere to walk.
  PlaceImage("ground", {0, 0, 1080, 1920})->SetSiblingIndex(0);
  press({Key::Tab, Key::W, Key::Enter});
  EXPECT_EQ(pressed, 2);
}

// Two presses come 8 frames apart. The toggle takes them as one, since a second change would put
// it back where it was, while the plain button counts both.
TEST_F(EventSystemTest, TwoQuickPressesOfAKeySwitchOnceAndBothCountOnAPlus) {
  auto* toggle = Place("switch", {0, 900, 300, 100})->Add<Toggle>();
  auto* plus = Place("plus", {0, 700, 300, 100})->Add<Button>();
  for (Widget* widget : std::initializer_list<Widget*>{toggle, plus}) widget->BuildParts();
  int count = 0;
  plus->OnClick.AddListener([&] { ++count; });
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    Step(8);
  };
  press(Key::Tab);
  for (const bool isOn : {true, false}) {
    press(Key::Space);
    press(Key::Space);
    EXPECT_EQ(toggle->IsOn(), isOn);
    // Waits long enough for the next press to count as a new one; without this the toggle could
    // ignore it as well.
    Step(30);
  }
  for (const Key key : {Key::Tab, Key::Space, Key::Space}) press(key);
  EXPECT_EQ(count, 2);
}

// A frame drawn outside this button would lie beyond the screen. The left and the upper edge are
// compared with those of the screen to show that it stays in sight.
TEST_F(EventSystemTest, WhatFillsTheScreenHasItsFrameAlongTheEdges) {
  const Rect screen(0, 0, Screen::Current().Width(), Screen::Current().Height());
  Place("everything", screen)->Add<Button>()->BuildParts();
  const Rect frame = FrameAfterTab();
  EXPECT_NEAR(frame.X, screen.X, 0.1);
  EXPECT_NEAR(frame.MaxY(), screen.MaxY(), 0.1);
}

// The caption is 20 wider than the button on both sides and reaches from 26 below its lower edge
// to 18 above it. A frame around the button alone would cut through the words, so it has to
// enclose the caption on the left, below and on the right.
TEST_F(EventSystemTest, TheFrameLeavesTheNameBelowARoundButtonReadable) {
  SceneObject* round = Place("round", {400, 400, 132, 132});
  round->Add<Button>()->BuildParts();
  SceneObject* caption = PlaceImage("caption", {-20, -26, 172, 44}, round);
  CreateUi("text", caption)->Add<Text>();
  const Rect frame = FrameAfterTab(), name = caption->Get<RectTransform>()->WorldRect();
  EXPECT_LT(frame.X, name.X);
  EXPECT_LT(frame.Y, name.Y);
  EXPECT_GT(frame.MaxX(), name.MaxX());
}

TEST_F(EventSystemTest, AfterADialogTheKeysGoOnAtTheButtonThatOpenedIt) {
  auto* first = Place("first", {0, 900, 600, 100})->Add<Button>();
  auto* opener = Place("opener", {0, 700, 600, 100})->Add<Button>();
  for (Button* button : {first, opener}) button->BuildParts();
  // Reads as empty once the object is destroyed, which is how the test sees that the dialog has
  // closed.
  Ref<SceneObject> dialog;
  opener->AddClickWithAnimation([&] {
    dialog = PlaceImage("dialog", {0, 0, 1000, 1900});
    auto* close = CreateUi("close", dialog)->Add<Button>();
    close->BuildParts();
    close->AddClickWithAnimation([&] { Destroy(dialog.Get()); });
  });
  Step();
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    // The clicks here run with an animation, so enough frames pass for it to end and for the
    // dialog to open or close.
    Step(60);
  };
  // Gives the name of the selected object if a frame is drawn, else an empty string. The selection
  // is read only in the first case, as there may be none.
  const auto framed = [] {
    const bool isShown = std::ranges::any_of(
        CanvasList::Current().DrawnItems(),
        [](const CanvasItem& item) { return item.Graphic->Owner()->Name() == "edge"; });
    return isShown ? EventSystem::Current().Selected()->Name() : "";
  };
  press(Key::Tab);
  press(Key::Tab);
  EXPECT_EQ(framed(), "opener");
  press(Key::Enter);
  ASSERT_TRUE(dialog);
  EXPECT_EQ(framed(), "");
  // Closed from code, the dialog gives the frame back to its opener without another key. Closed by
  // its own button further down, it takes one Tab, which must land on the opener and not on the
  // first button.
  Destroy(dialog.Get());
  Step(2);
  EXPECT_EQ(framed(), "opener");

  press(Key::Enter);
  press(Key::Tab);
  EXPECT_EQ(framed(), "close");
  press(Key::Enter);
  ASSERT_FALSE(dialog);
  press(Key::Tab);
  EXPECT_EQ(framed(), "opener");
}

// A list whose rows were made from the last to the first, as one has that uses them again.
TEST_F(EventSystemTest, TheTabKeyBringsEachRowOfAListIntoView) {
  auto* before = Place("before", {0, 1700, 600, 100})->Add<Button>();
  auto* list = Place("list", {0, 1000, 600, 500})->Add<ScrollView>();
  auto* after = Place("after", {0, 700, 600, 100})->Add<Button>();
  for (Widget* widget : std::initializer_list<Widget*>{before, list, after}) widget->BuildParts();
  // Without these two the rows stay where they are pinned and the content keeps the height set
  // below, 10 rows of 200 each.
  Destroy(list->Content()->Get<VerticalLayoutGroup>());
  Destroy(list->Content()->Get<ContentSizeFitter>());
  list->Content()->SetSize({600, 2000});
  for (int i = 9; i >= 0; --i) {
    SceneObject* row = CreateUi("row" + std::to_string(i), list->Content()->Owner());
    // The window is 500 high, so few rows are in view. Row 7 begins 1400 below the top and ends at
    // 1580, so the list has to scroll by at least 1080 to show it whole.
    RectTransform::Of(row)->Pin({0, 1}, {0, -200.f * static_cast<float>(i)}, {600, 180});
    auto* button = row->Add<Button>();
    button->BuildParts();
    button->OnClick.AddListener([this, row] { _log.push_back(row->Name()); });
  }
  Step();
  Log order;
  Input& input = Input::Current();
  for (int i = 0; i < 12; ++i) {
    // Enter follows each Tab so that a row is not just selected but also pressed, which adds its
    // name to the log.
    for (const Key key : {Key::Tab, Key::Enter}) {
      input.FeedKey(key, true);
      input.FeedKey(key, false);
      Step(2);
    }
    order.push_back(EventSystem::Current().Selected()->Name());
  }
  EXPECT_EQ(order, (Log{"before", "row0", "row1", "row2", "row3", "row4", "row5", "row6", "row7",
                        "row8", "row9", "after"}));
  // The buttons before and after the list have no listener, so the log is the order without its
  // two ends.
  EXPECT_EQ(_log, Log(order.begin() + 1, order.end() - 1));

  // What lies over the list keeps all its rows from the keys.
  PlaceImage("dialog", {0, 900, 1000, 700});
  Step();
  // The selection stands on the last button, so this Tab wraps around to the first. The dialog
  // spans 900 to 1600 and covers the list, but neither of the two buttons.
  input.FeedKey(Key::Tab, true);
  Step();
  EXPECT_EQ(EventSystem::Current().Selected(), before->Owner());
  input.FeedKey(Key::Tab, false);
  input.FeedKey(Key::Tab, true);
  Step();
  EXPECT_EQ(EventSystem::Current().Selected(), after->Owner());
}

// No widget is selected here; the keys go to the large text and leave the small one at its top.
// Position 1 is the top and 0 the end.
TEST_F(EventSystemTest, TheKeysMoveALongTextOnUnlessSomethingLiesOverIt) {
  auto* text = Place("text", {0, 1000, 600, 500})->Add<ScrollView>();
  auto* small = Place("small", {0, 100, 300, 300})->Add<ScrollView>();
  for (ScrollView* page : {text, small}) {
    page->BuildParts();
    Destroy(page->Content()->Get<ContentSizeFitter>());
    page->Content()->SetSize({600, 1000});
  }
  Step();
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    Step(2);
  };
  press(Key::PageDown);
  // The text is 1000 high in a window of 500, so 500 can be scrolled. A page moves it by 0.8 of
  // that, 400, and the second page stops at the end instead of going past it.
  EXPECT_NEAR(text->VerticalPosition(), 0.2f, 0.01f);
  press(Key::PageDown);
  EXPECT_NEAR(text->VerticalPosition(), 0, 0.01f);
  press(Key::PageUp);
  EXPECT_NEAR(text->VerticalPosition(), 0.8f, 0.01f);
  EXPECT_NEAR(small->VerticalPosition(), 1, 0.01f);

  SceneObject* unseen = Place("unseen", {0, 0, 1080, 1920});
  // A plain graphic fills the screen as the image further down does, but does not count as a page,
  // so the arrow key does not scroll.
  unseen->Add<Graphic>();
  unseen->SetSiblingIndex(0);
  Step();
  press(Key::Down);
  EXPECT_NEAR(text->VerticalPosition(), 0.8f, 0.01f) << "beside it one can walk";
  PlaceImage("ground", {0, 0, 1080, 1920})->SetSiblingIndex(0);
  Step();
  press(Key::Down);
  EXPECT_NEAR(text->VerticalPosition(), 0.6f, 0.01f);

  PlaceImage("dialog", {0, 900, 1000, 700});
  Step();
  press(Key::PageUp);
  EXPECT_NEAR(text->VerticalPosition(), 0.6f, 0.01f);
}

TEST_F(EventSystemTest, ArrowKeysMoveTheSliderThatTheTabKeyReached) {
  auto* slider = Place("slider", {0, 900, 600, 100})->Add<Slider>();
  slider->BuildParts();
  int ended = 0;
  slider->OnDragEnded.AddListener([&] { ++ended; });
  Step();
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    Step();
  };
  press(Key::Right);
  EXPECT_EQ(slider->Value(), 0);
  press(Key::Tab);
  for (const Key key : {Key::Right, Key::Up, Key::Right, Key::Left}) press(key);
  EXPECT_NEAR(slider->Value(), 0.1f, 0.001f);
  EXPECT_EQ(ended, 4) << "what is stored at the end of a drag is stored now too";
  // With this range one press takes the slider from 0.1 to exactly 1, so steps are whole numbers
  // now.
  slider->SetRange(0, 3, true);
  press(Key::Up);
  EXPECT_EQ(slider->Value(), 1);
}

}  // namespace
}  // namespace Zorvan
