/*
 * Tests the controls for choosing a value: a snapping wheel, the dialog and selector that hand
 * over a choice, a sort window, a stepper and the entries of a birth date. Input comes as drags,
 * taps or single touch events, and the tests wait for the wheel to rest before they confirm. What
 * is checked is the value handed over, the callbacks and the text or place shown. Some tests also
 * change the language while a control is on the screen.
 */
#include "app/text/UserLanguage.h"
#include "app/ui/pickers/DOBInputScrollItem.h"
#include "app/ui/pickers/DrumrollDialog.h"
#include "app/ui/pickers/LongPressableParamController.h"
#include "app/ui/pickers/SelectorUI.h"
#include "app/ui/pickers/SortWindow.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// The drags on the wheel are measured in entries of this height.
constexpr float CellHeight = 104;

class PickersTest : public ScreenTest {
 protected:
  SceneObject* Screen = Canvas::Create("Screen")->Owner();
};

TEST_F(PickersTest, AWheelRestsOnAnEntryHoweverItIsLetGo) {
  auto* wheel = CreateWidget<ScrollSnap>("wheel", Screen);
  wheel->SetItems({"a", "b", "c", "d", "e"});
  int rests = 0;
  wheel->OnLerpComplete = [&] { ++rests; };
  // The cases build on each other, as each drag starts from the entry where the last one ended;
  // the first starts from 2. Half an entry is enough to move on, and 2.5 entries still move by
  // one.
  struct {
    float Way;
    double Seconds;
    int Index;
  } drags[] = {{CellHeight * 0.5f, 1, 3},      // far enough
               {-CellHeight * 0.5f, 1, 2},     //
               {CellHeight * 2.5f, 2, 3},      // one entry at most
               {CellHeight, 1, 4},             //
               {CellHeight, 1, 4}};            // the end
  wheel->SetTargetPosition(2);
  Step(0.25);
  for (const auto& drag : drags) {
    Drag("wheel", {0, drag.Way}, drag.Seconds);
    Step(0.25);
    EXPECT_EQ(wheel->CurrentIndex(), drag.Index);
  }
  // One rest for SetTargetPosition and one for each of the five drags, even the last, which
  // changes nothing.
  EXPECT_EQ(rests, 6);

  // Back to where it began, only a quick movement counts.
  const auto wag = [&](std::vector<float> way) {
    Input::Current().FeedTouch(0, TouchPhase::Began, {540, 960});
    Step();
    for (const float y : way) {
      Input::Current().FeedTouch(0, TouchPhase::Moved, {540, 960 - y});
      Step();
    }
    Input::Current().FeedTouch(0, TouchPhase::Ended, {540, 960 - way.back()});
    Step(0.25);
    return wheel->CurrentIndex();
  };
  // Both movements end 27 units from their start. The last frame goes back by 9 here and by 17 in
  // the next line, and just the faster one turns the wheel back by an entry.
  EXPECT_EQ(wag({12, 24, 36, 27}), 4);
  EXPECT_EQ(wag({12, 24, 44, 27}), 3);
  // The pointer must be over the wheel for the scroll to reach it.
  Input::Current().FeedPointer({540, 960});
  Input::Current().FeedScroll({0, -1});
  Step(0.25);
  EXPECT_EQ(wheel->CurrentIndex(), 4);
  // Targets outside of 0 to 4 lead to the nearest end.
  wheel->SetTargetPosition(7);
  EXPECT_EQ(wheel->CurrentIndex(), 4);
  wheel->SetTargetPosition(-2);
  EXPECT_EQ(wheel->CurrentIndex(), 0);
}

TEST_F(PickersTest, ATapChoosesAndTheDrumrollAnswersWithIt) {
  const DrumrollDialog::Argument argument{.DataStrings = {"one", "two", "three"},
                                          .SelectedIndex = 1};
  const auto chosen = DrumrollDialog::OpenAsync(argument);
  Tap("cell2");
  // The wheel is still turning after the tap; confirming waits until it has come to rest on the
  // entry.
  AwaitRest(*this);
  Press("finishButton");
  EXPECT_SOON(*this, chosen.Result().SelectedIndex == 2);
  EXPECT_TRUE(chosen.Result().HasChanged);

  const auto left = DrumrollDialog::OpenAsync(argument);
  Tap("cell0");
  AwaitRest(*this);
  // Leaving by the background gives back the index from the argument, though the wheel stands on 0
  // by now.
  Press("backgroundButton");
  Step(1);
  EXPECT_EQ(left.Result().SelectedIndex, 1);
  EXPECT_FALSE(left.Result().HasChanged);
}

TEST_F(PickersTest, ASelectorHandsOverItsValues) {
  auto* selector = Template::Instantiate<SelectorUI<int>>("Selector", Screen);
  std::vector<int> changed, decided;
  selector->OnSelectionChanged = [&](int value) { changed.push_back(value); };
  selector->OnDecide = [&](int value) { decided.push_back(value); };
  // Without data there is nothing to decide, so the callback stays silent.
  Press("decideButton");
  EXPECT_EQ(decided, std::vector<int>());
  // The texts are made by this function and made anew when the language changes, so it asks for
  // the language on each call.
  selector->SetDataList({10, 20, 30}, [](int value) {
    return std::to_string(value) +
           (UserLanguage().Value() == SystemLanguage::Japanese ? "点" : " points");
  });
  selector->SetSelected(30);
  Step(0.3);
  Press("decideButton");
  // A value that isn't in the list selects the first one, which is why 10 is reported.
  selector->SetSelected(99);
  Step(0.3);
  EXPECT_EQ(decided, std::vector<int>{30});
  EXPECT_EQ(changed, (std::vector<int>{30, 10}));
  EXPECT_TRUE(IsTextShown("20点"));
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_TRUE(IsTextShown("20 points"));
}

TEST_F(PickersTest, ASortWindowHidesWhenItsOrderIsApplied) {
  auto* window = Template::Instantiate<SortWindow>(Screen);
  EXPECT_FALSE(window->Owner()->IsActive());
  int order = -1;
  window->SetOrders({"newest", "oldest"});
  window->SetSortAction([&](int index) { order = index; });
  window->Open(1);
  Tap("sortButton");
  EXPECT_EQ(order, 1);
  EXPECT_FALSE(window->Owner()->IsActive());
}

TEST_F(PickersTest, TheStepperStaysWithinItsBounds) {
  auto* stepper = Template::Instantiate<LongPressableParamController>(Screen);
  std::vector<int> heard;
  // A new subscriber hears the current value at once, so the 0 from before Init is the first one
  // heard.
  stepper->CurrentValueObservable().Subscribe(stepper, [&](int value) { heard.push_back(value); });
  stepper->Init(-2, -12, 12);
  EXPECT_EQ(TextOf("valueText"), "-2");
  Press("plusButton");
  Step(0.3);
  EXPECT_EQ(TextOf("valueText"), "-1");
  // Held: ten at a time, until the bound ends it.
  Drag("plusButton", {}, 1);
  EXPECT_EQ(TextOf("valueText"), "+12");
  EXPECT_FALSE(Find<Button>("plusButton")->IsInteractable());
  // The held button adds 10 to -1, and the next step stops at 12 instead of going to 19.
  EXPECT_EQ(heard, (std::vector<int>{0, -2, -1, 9, 12}));
  stepper->SetInteractable(false);
  EXPECT_FALSE(Find<Button>("minusButton")->IsInteractable());
  // Allowing input again must not wake the button whose bound is reached.
  stepper->SetInteractable(true);
  EXPECT_TRUE(Find<Button>("minusButton")->IsInteractable());
  EXPECT_FALSE(Find<Button>("plusButton")->IsInteractable());
}

TEST_F(PickersTest, TheStepperCountsEachOfManyQuickTaps) {
  auto* stepper = Template::Instantiate<LongPressableParamController>(Screen);
  stepper->Init(0, 0, 99);
  Step(1);
  // The place is taken once, and the taps follow faster than the button's animation may need. None
  // may be lost, and the overlapping animations must leave the scale at exactly one.
  const Vector2 place = RectTransform::Of(Find("plusButton"))->WorldRect().Center();
  for (int i = 0; i < 10; ++i) {
    TapAt(place);
    Frames(5);
  }
  EXPECT_EQ(TextOf("valueText"), "10");
  Step(1);
  EXPECT_EQ(Find("plusButton")->LocalScale(), Vector3::One());
}

TEST_F(PickersTest, BirthDateEntriesCarryTheirUnit) {
  auto* item = Template::Instantiate<DOBInputScrollItem>(Screen);
  const auto* text = item->GetInChildren<Text>();
  using enum DOBInputScrollData::DateType;
  item->UpdateItemData({.Type = Month, .DateOfBirth = 4});
  EXPECT_EQ(text->GetText(), "4月");
  EXPECT_EQ(text->Style().Horizontal, HorizontalAlignment::Center);
  EXPECT_EQ(text->Owner()->LocalScale().X, 1);
  item->UpdateDisplay(true);
  EXPECT_FLOAT_EQ(text->Owner()->LocalScale().X, 1.2f);
  // An inactive entry is half transparent and keeps its normal size, even though it is marked as
  // selected.
  item->UpdateItemData({.Type = Day, .DateOfBirth = 31, .IsActive = false, .IsSelected = true});
  EXPECT_EQ(text->GetText(), "31日");
  EXPECT_EQ(text->Owner()->LocalScale().X, 1);
  EXPECT_FLOAT_EQ(text->GetColor().A, 0.5f);
  EXPECT_EQ(text->Style().Horizontal, HorizontalAlignment::Left);
  // The alignment follows the language without another call of UpdateItemData.
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(text->Style().Horizontal, HorizontalAlignment::Center);
}

TEST_F(PickersTest, TheChosenPartOfADateStaysInItsColumn) {
  auto* item = Template::Instantiate<DOBInputScrollItem>(Screen);
  const auto* text = RectTransform::Of(item->GetInChildren<Text>()->Owner());
  using enum DOBInputScrollData::DateType;
  item->UpdateItemData({.Type = Year, .DateOfBirth = 1996});
  // Growing to 1.2 around the middle would move both edges. A year must keep its right edge and a
  // day its left one.
  const float right = text->WorldRect().MaxX();
  item->UpdateDisplay(true);
  EXPECT_FLOAT_EQ(text->WorldRect().MaxX(), right);
  item->UpdateItemData({.Type = Day, .DateOfBirth = 1});
  const float left = text->WorldRect().X;
  item->UpdateDisplay(true);
  EXPECT_FLOAT_EQ(text->WorldRect().X, left);
}

}  // namespace
}  // namespace Zorvan
