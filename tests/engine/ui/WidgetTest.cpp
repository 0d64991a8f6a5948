/*
 * Checks toggles, scroll views, sliders, dropdowns and buttons as a user or a program works them.
 * Touches, wheel turns and keys are fed into Input, a frame is run, and the tests compare values,
 * positions and the events that listeners collected. The event lists matter as much as the values:
 * they show the order of events, and that nothing is told when nothing has changed. Pauses between
 * taps keep two taps on one widget from being taken as a double click.
 */
#include "engine/core/Tasks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

using Log = std::vector<std::string>;

// Three toggles named a, b and c in one group, stacked 100 apart. Their listeners write into one
// log, "a+" for on and "a-" for off, so the order across toggles can be compared.
class ToggleTest : public UiTest {
 protected:
  ToggleTest() {
    _group = CreateUi("Group", _canvas)->Add<ToggleGroup>();
    for (int i = 0; i < 3; ++i) {
      const std::string name(1, static_cast<char>('a' + i));
      Toggle* toggle = Place(name.c_str(), Rect(0, 100.f * i, 100, 100))->Add<Toggle>();
      toggle->BuildParts();
      toggle->SetGroup(_group);
      toggle->OnValueChanged.AddListener(
          [this, name](bool isOn) { _log.push_back(name + (isOn ? "+" : "-")); });
      _toggles.push_back(toggle);
    }
    _toggles[0]->SetIsOn(true);
    // Turning the first one on has been logged already; the tests start with it on and an empty
    // log.
    _log.clear();
  }

  ToggleGroup* _group;
  std::vector<Toggle*> _toggles;
  Log _log;
};

TEST_F(ToggleTest, OldOneGoesOffFirstWithAllItsListeners) {
  _toggles[0]->OnValueChanged.AddListener([this](bool) { _log.push_back("a's second"); });
  Tap(Middle(_toggles[1]->Owner()));
  // The old toggle must have told all its listeners before the new one tells its first. Code that
  // leaves one page and enters another can rely on that order.
  EXPECT_EQ(_log, (Log{"a-", "a's second", "b+"}));
  EXPECT_EQ(_group->FirstOn(), _toggles[1]);
}

TEST_F(ToggleTest, OnlyTapsMustLeaveOneOn) {
  Tap(Middle(_toggles[0]->Owner()));
  // The group allows no empty choice by default, so a tap on the one that is on does nothing and
  // logs nothing. SetIsOn(false) below is not held to that.
  EXPECT_TRUE(_toggles[0]->IsOn());
  _toggles[0]->SetIsOn(false);
  EXPECT_FALSE(_group->IsAnyOn());
  _toggles[0]->SetIsOn(true);
  _group->AllowAllOff = true;
  // Without the pause, this tap could pass for the second half of a double click on the same
  // toggle.
  Step(30);
  Tap(Middle(_toggles[0]->Owner()));
  EXPECT_FALSE(_group->IsAnyOn());
  EXPECT_EQ(_log, (Log{"a-", "a+", "a-"}));
}

TEST_F(ToggleTest, SilentSettingIsSilentForAll) {
  _toggles[2]->SetIsOnWithoutNotify(true);
  // The old one must go off as well, or two would be on, but it may not tell either. Setting c on
  // once more changes nothing, so the log stays empty.
  EXPECT_FALSE(_toggles[0]->IsOn());
  EXPECT_EQ(_log, Log());
  _toggles[2]->SetIsOn(true);
  EXPECT_EQ(_log, Log());
}

TEST_F(ToggleTest, InactiveOnesStillTell) {
  // With the canvas inactive the toggles get no taps, yet changes made by code still keep the
  // group's rule and reach the listeners.
  _canvas->SetActive(false);
  _toggles[2]->SetIsOn(true);
  EXPECT_EQ(_log, (Log{"a-", "c+"}));
  _group->TurnAllOff();
  EXPECT_EQ(_log.back(), "c-");
}

TEST_F(ToggleTest, NewcomerGivesInToTheOneThatIsOn) {
  auto* late = CreateWidget<Toggle>("late", _canvas);
  late->SetIsOn(true);
  late->SetGroup(_group);
  // Both were on when it joined. The member that was on first stays, and the newcomer goes off.
  EXPECT_FALSE(late->IsOn());
  EXPECT_EQ(_group->FirstOn(), _toggles[0]);
  Destroy(_toggles[0]->Owner());
  // A destroyed member must not go on counting as the one that is on.
  EXPECT_FALSE(_group->IsAnyOn());
}

class WidgetTest : public UiTest {
 protected:
  // Ten rows of 100 in a window of 400.
  ScrollView* MakeList() {
    auto* list = Place("List", {0, 0, 400, 400})->Add<ScrollView>();
    list->BuildParts();
    // Without gaps the content is exactly 1000 high, which leaves 600 to scroll in a window of
    // 400.
    list->Content()->Get<VerticalLayoutGroup>()->Spacing = 0;
    for (int i = 0; i < 10; ++i) {
      RectTransform::Of(CreateUi("Row", list->Content()->Owner()))->SetSize({400, 100});
    }
    return list;
  }
};

TEST_F(WidgetTest, ScrollPositionHoldsAtOnce) {
  ScrollView* list = MakeList();
  // Position 1 is the top and 0 the end, where the content has moved up by 1000 - 400 = 600. No
  // frame has run since the rows were added, so the list must work out its layout when asked.
  list->SetVerticalPosition(0);
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 0);
  EXPECT_EQ(list->Content()->AnchoredPosition().Y, 600);
  list->SetVerticalPosition(1);
  EXPECT_EQ(list->Content()->AnchoredPosition().Y, 0);
}

TEST_F(WidgetTest, PullBeyondTheEndComesBack) {
  ScrollView* list = MakeList();
  Step();
  float atRelease = 0;
  int begun = 0;
  list->OnDragBegun.AddListener([&](PointerEvent&) { ++begun; });
  list->OnDragEnded.AddListener([&](PointerEvent&) { atRelease = list->VerticalPosition(); });
  Drag({200, 350}, {200, 150});
  Touch(TouchPhase::Ended, {200, 150});
  EXPECT_EQ(begun, 1);
  // The list is at its top already, so pulling down by 200 goes beyond it. More than 1.05 means
  // over 0.05 × 600 = 30 past the end; the two seconds that follow bring it back.
  EXPECT_GT(atRelease, 1.05f);
  Step(120);
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 1);
}

TEST_F(WidgetTest, FlungListRollsOnAndAPressStopsIt) {
  ScrollView* list = MakeList();
  Step();
  // 150 in 5 frames is a speed of 30 a frame at release, enough to roll well over 20 further.
  Drag({200, 100}, {200, 250}, 5);
  const float dragged = list->Content()->AnchoredPosition().Y;
  Touch(TouchPhase::Ended, {200, 250});
  Step(5);
  EXPECT_GT(list->Content()->AnchoredPosition().Y, dragged + 20);
  Touch(TouchPhase::Began, {200, 200});
  const float stopped = list->Content()->AnchoredPosition().Y;
  Step(5);
  EXPECT_EQ(list->Content()->AnchoredPosition().Y, stopped);
}

TEST_F(WidgetTest, WheelAndBarMoveTheList) {
  ScrollView* list = MakeList();
  list->ScrollSensitivity = 60;
  auto* bar = Place("Bar", {400, 0, 20, 400})->Add<Scrollbar>();
  bar->BuildParts();
  list->SetVerticalBar(bar);
  Step(2);
  // The handle shows the visible share, 400 / 1000.
  EXPECT_FLOAT_EQ(bar->Size(), 0.4f);
  EXPECT_FLOAT_EQ(bar->Value(), 1);
  Input::Current().FeedPointer({200, 200});
  Input::Current().FeedScroll({0, -1});
  Step();
  // One notch moves 60 of the 600 there are to scroll, so the position falls from 1 by 0.1. The 50
  // notches back are far too many and stop at the top.
  EXPECT_NEAR(list->VerticalPosition(), 0.9f, 0.001f);
  EXPECT_NEAR(bar->Value(), 0.9f, 0.001f);
  Input::Current().FeedScroll({0, 50});
  Step();
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 1);
  bar->SetValue(-3);
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 0);
  // Pressed beside its handle, the bar jumps there.
  Touch(TouchPhase::Began, {410, 320});
  // The handle is 0.4 × 400 = 160 long, so centered on 320 it reaches from 240 to 400, the very
  // top. Before that it lay at the bottom, as -3 was limited to 0.
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 1);
}

TEST_F(WidgetTest, TheWheelMovesThePageAlsoOverAStripInIt) {
  ScrollView* page = MakeList();
  SceneObject* row = page->Content()->Owner()->Children()[1];
  auto* strip = row->Add<ScrollView>();
  strip->Horizontal = true;
  strip->Vertical = false;
  strip->BuildParts();
  for (int i = 0; i < 10; ++i) {
    RectTransform::Of(CreateUi("Card", strip->Content()->Owner()))->SetSize({100, 100});
  }
  Step(2);
  const auto turn = [&](Vector2 notches) {
    // Pointed anew each time, because the strip moves along with the page.
    Input::Current().FeedPointer(Middle(strip->Owner()));
    Input::Current().FeedScroll(notches);
    Step(2);
  };
  turn({0, -0.25f});
  // A notch is 120 units by default, so a quarter moves the page by 30. The strip lies under the
  // pointer but can't scroll vertically, and leaves the turn to the page.
  EXPECT_FLOAT_EQ(page->Content()->AnchoredPosition().Y, 30);
  EXPECT_EQ(strip->Content()->AnchoredPosition().X, 0);
  turn({0.5f, 0});
  EXPECT_FLOAT_EQ(strip->Content()->AnchoredPosition().X, -60) << "to the right of it";
  // While Shift is held, a vertical turn scrolls sideways.
  Input::Current().FeedKey(Key::Shift, true);
  turn({0, -0.5f});
  EXPECT_FLOAT_EQ(strip->Content()->AnchoredPosition().X, -120);
  // The first turn brings the strip back to its start, the second finds it there. Even then the
  // page may not take over a turn that was meant sideways.
  turn({0, 2});
  turn({0, 2});
  EXPECT_FLOAT_EQ(page->Content()->AnchoredPosition().Y, 30) << "though the strip is at its end";
  turn({0, -1});
  Input::Current().FeedKey(Key::Shift, false);
  // A page that is at its end, or shows all, leaves the wheel to the strip.
  page->Owner()->Get<RectTransform>()->SetSize({400, 1000});
  turn({0, -0.5f});
  EXPECT_FLOAT_EQ(strip->Content()->AnchoredPosition().X, -180);
}

TEST_F(WidgetTest, SliderFollowsTheFingerInWholeSteps) {
  auto* slider = Place("Slider", {0, 0, 460, 100})->Add<Slider>();
  slider->BuildParts();
  slider->SetRange(0, 4, true);
  std::vector<float> values;
  slider->OnValueChanged.AddListener([&](float value) { values.push_back(value); });
  Drag({30, 50}, {430, 50}, 40);
  Touch(TouchPhase::Ended, {430, 50});
  // The finger moves 10 a frame and 100 for each whole step, so values are told when the rounded
  // one changes and not on every move.
  EXPECT_EQ(values, (std::vector<float>{1, 2, 3, 4}));
  slider->SetValueWithoutNotify(2);
  slider->SetValue(2);
  slider->SetValue(100);
  EXPECT_EQ(values.back(), 4);
  // Only the last of the three calls tells: the first is silent by its name, the second sets what
  // is there already, and the third is limited from 100 to 4.
  EXPECT_EQ(values.size(), 5u);
}

TEST_F(WidgetTest, DropdownPicksFromItsList) {
  auto* dropdown = CreateWidget<Dropdown>("Dropdown", _canvas);
  std::vector<int> picked;
  dropdown->OnValueChanged.AddListener([&](int value) { picked.push_back(value); });
  dropdown->AddOptions(std::vector<std::string>{"日本語", "English", "한국어"});
  EXPECT_EQ(dropdown->Caption()->GetText(), "日本語");
  // The first option shows in the caption at once, but filling in the options is no choice by the
  // user and isn't told.
  EXPECT_EQ(picked, std::vector<int>());

  Tap(Middle(dropdown->Owner()));
  ASSERT_TRUE(dropdown->IsShown());
  Step();
  SceneObject* row = nullptr;
  // The rows are buttons named after their options, and are made when the list opens. They are
  // therefore looked up after the tap and the extra frame.
  for (Button* button : _canvas->AllInChildren<Button>()) {
    if (button->Name() == "English") row = button->Owner();
  }
  ASSERT_TRUE(row);
  Tap(Middle(row));
  EXPECT_FALSE(dropdown->IsShown());
  EXPECT_EQ(picked, std::vector<int>{1});
  EXPECT_EQ(dropdown->Caption()->GetText(), "English");

  Tap(Middle(dropdown->Owner()));
  Tap({5, 5});
  EXPECT_FALSE(dropdown->IsShown());

  // Also when the keys have gone on to the list.
  for (const int steps : {0, 1, 2}) {
    Tap(Middle(dropdown->Owner()));
    for (int i = 0; i < steps; ++i) Input::Current().FeedKey(Key::Tab, true);
    Step();
    Input::Current().FeedKey(Key::Escape, true);
    Step();
    // Escape must close the list and also be used up by it, so that nothing else takes the same
    // press as its own, with the keys on the field or on any row reached by Tab.
    EXPECT_FALSE(dropdown->IsShown() || Input::Current().WentDown(Key::Escape)) << steps;
    Input::Current().FeedKey(Key::Escape, false);
    Step();
  }
}

TEST_F(WidgetTest, AnOpenDropdownIsUsedByKeys) {
  auto* dropdown = CreateWidget<Dropdown>("Dropdown", _canvas);
  dropdown->AddOptions(std::vector<std::string>{"日本語", "English", "한국어"});
  struct Case {
    std::vector<Key> Keys;
    int Value;
  };
  // The dropdown is shared, so a case starts from the value the last one left: the second starts
  // at 1, goes up to 0 and stays there. Escape drops the move that came before it. The first Tab
  // only enters the list at the chosen row, as Tab and Enter leave 0; in the last case, Tab and
  // Down then lead on to 2.
  for (const Case& each : {Case{{Key::Down, Key::Enter}, 1},
                           Case{{Key::Up, Key::Up, Key::Enter}, 0},
                           Case{{Key::Down, Key::Escape}, 0},
                           Case{{Key::Tab, Key::Enter}, 0},
                           Case{{Key::Tab, Key::Tab, Key::Down, Key::Enter}, 2}}) {
    Tap(Middle(dropdown->Owner()));
    for (const Key key : each.Keys) {
      // Checked before each key, as a list that closed too early would let the remaining keys pass
      // unnoticed.
      ASSERT_TRUE(dropdown->IsShown());
      Input::Current().FeedKey(key, true);
      Step();
      Input::Current().FeedKey(key, false);
      Step();
    }
    EXPECT_FALSE(dropdown->IsShown());
    EXPECT_EQ(dropdown->Value(), each.Value);
  }
}

TEST_F(WidgetTest, AnOpenDropdownKeepsItsKeys) {
  auto* dropdown = CreateWidget<Dropdown>("Dropdown", _canvas);
  dropdown->AddOptions(std::vector<std::string>{"日本語", "English"});
  const auto press = [this](Key key) {
    Input::Current().FeedKey(key, true);
    Step();
    Input::Current().FeedKey(key, false);
    Step();
  };
  Tap(Middle(dropdown->Owner()));
  Input::Current().FeedTouch(0, TouchPhase::Began, {5, 5});
  Step();
  Input::Current().FeedTouch(0, TouchPhase::Moved, {5, 300});
  Step();
  // The finger goes up 295 from where it went down. Closing the list takes a tap beside it, as at
  // {5, 5} in the test above.
  Input::Current().FeedTouch(0, TouchPhase::Ended, {5, 300});
  Step();
  ASSERT_TRUE(dropdown->IsShown()) << "a drag beside it is no tap";
  press(Key::Escape);
  EXPECT_FALSE(dropdown->IsShown());

  dropdown->Show();
  press(Key::Tab);
  auto* field = RectTransform::Of(dropdown->Owner());
  field->SetAnchoredPosition(field->AnchoredPosition() + Vector2(40, 70));
  Step();
  Step();
  // The field has moved since Tab went into the list, and the list has followed. The keys must
  // still be at the first row, so that Down leads to the second.
  press(Key::Down);
  press(Key::Enter);
  EXPECT_EQ(dropdown->Value(), 1);
}

TEST_F(WidgetTest, AnOpenDropdownFollowsItsField) {
  auto* dropdown = CreateWidget<Dropdown>("Dropdown", _canvas);
  dropdown->AddOptions(std::vector<std::string>{"日本語", "English"});
  dropdown->Show();
  Step();
  // A Ref becomes false when its object is destroyed, so it shows whether the list has been
  // replaced although nothing moved.
  const Ref<SceneObject> list = _canvas->FindChild("Dropdown List");
  Step();
  ASSERT_TRUE(list) << "made anew while nothing moved";

  auto* field = RectTransform::Of(dropdown->Owner());
  field->SetAnchoredPosition(field->AnchoredPosition() + Vector2(40, 70));
  Step();
  Step();
  // Looked up by name again and not through the Ref, because following the field may have made a
  // new list.
  const auto* card = RectTransform::Of(_canvas->FindChild("Dropdown List")->FindChild("Card"));
  EXPECT_FLOAT_EQ(card->WorldRect().X, field->WorldRect().X);
}

TEST_F(WidgetTest, AnArrowAloneOpensAListThatCanBeRead) {
  auto* dropdown = CreateWidget<Dropdown>("Dropdown", _canvas);
  RectTransform::Of(dropdown->Owner())->SetSize({110, 92});
  dropdown->AddOptions(std::vector<std::string>{"10213", "10214"});
  dropdown->Show();
  Step();
  Text* label = _canvas->FindDescendant("10214")->Get<Button>()->Label();
  // The field is just 110 wide, with little room beside its arrow. The list may not take over that
  // width if the labels need more.
  EXPECT_GE(label->Rect()->Width(), label->PreferredWidth());
}

TEST_F(WidgetTest, AButtonThatFillsTheScreenIsPressedAnywhere) {
  auto* button = CreateWidget<Button>("Next", _canvas);
  RectTransform::Of(button->Owner())->Stretch();
  Theme::Style(button, ButtonStyle::Icon);
  const Task<> click = button->WaitForClick();
  Step();
  // 20 below the upper edge and 30 from the left one: the area that can be pressed must be the
  // whole rectangle, and not just the part where the icon is seen.
  Tap({30, 1900});
  EXPECT_FALSE(click.IsPending());
}

TEST_F(WidgetTest, NextClickCanBeAwaited) {
  auto* button = CreateWidget<Button>("Button", _canvas);
  // A click before the wait begins must not fulfil it.
  button->Click();
  CancelSource source;
  const Task<> click = button->WaitForClick();
  const Task<> canceled = button->WaitForClick(source.Token());
  EXPECT_EQ(click.Status(), TaskStatus::Pending);
  source.Cancel();
  button->Click();
  EXPECT_EQ(click.Status(), TaskStatus::Succeeded);
  EXPECT_EQ(canceled.Status(), TaskStatus::Canceled);
  // Both waits have taken their listeners off again, the finished one and the canceled one, so
  // waiting many times doesn't pile them up on the button.
  EXPECT_FALSE(button->OnClick.HasListeners());
}

}  // namespace
}  // namespace Zorvan
