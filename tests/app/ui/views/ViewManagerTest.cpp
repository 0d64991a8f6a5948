/*
 * Checks how the view manager opens, covers, rotates and closes screens and pop-ups, above all
 * when one call arrives while another is still at work. The small views defined here fail, stall
 * or refuse on demand, and the logged ones write their lifecycle into a shared string from which
 * tests read the order of events. Change starts a screen change and waits until all is at rest.
 * Where a test calls the manager directly and doesn't wait, the next call is meant to fall into
 * the running change.
 */
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/SceneViewBase.h"
#include "app/ui/views/TextPopupView.h"
#include "app/ui/views/UIViewBase.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// Shared by all logged views, because the manager builds them and a test has no chance to hand
// them a place to write to. The handle is const, the string behind it is not.
const AppStatic<std::string> Log;

// Writes down what the manager does with it.
template <char Name, class TBase = ViewBase>
class LoggedView : public TBase {
 public:
  // Each entry ends in a blank, so a whole sequence can be compared as one string such as "+M +S
  // ".
  void BeginView() override { *Log += std::string("+") + Name + " "; }
  void Format() override { *Log += std::string("-") + Name + " "; }
  // The covering class follows the name, as in "blur M<StallView ", and is left out when none is
  // given. The base is still called, so logging changes nothing in how the view behaves.
  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override {
    *Log += std::string(isFocus ? "focus " : "blur ") + Name +
            (covering ? "<" + covering.Name() : "") + " ";
    return TBase::OnFocusChangedAsync(isFocus, token, covering);
  }
};

// The tests count on this screen staying alive but inactive below the next one, and on its
// refusing to close by the back key.
class MainView : public LoggedView<'M', SceneViewBase> {};
class StallView : public LoggedView<'S'> {
 public:
  struct Params {
    int Shop = 0;
  };
  int Shop = 0;

 protected:
  Task<> InitAsync(const Params& params, CancelToken token) {
    // Thrown before the first wait, but it reaches the caller through the task's result and not at
    // the call.
    if (params.Shop < 0) throw std::runtime_error("no such shop");
    // These 0.1 seconds are the gap in which tests send their next call. Shop is set only
    // afterwards, so its value also proves that the opening ran to its end.
    co_await Delay(0.1, token);
    Shop = params.Shop;
  }
};
class ItemView : public LoggedView<'I'> {};
// Takes its time to go.
class SlidingView : public ViewBase {
 public:
  // A newcomer has to wait these 0.1 seconds for the old view, which is the gap that the closing
  // tests aim at.
  Task<> EndViewAsync(CancelToken token) override { co_await Delay(0.1, token); }
};
// Not a RotatableView, but of another class than MainView, and so it may still take MainView's
// place in a rotation.
class TurnedView : public LoggedView<'U', SceneViewBase> {};
// RotatableView lets a new view of the same class replace the old one. Turn tells the two apart.
class TurningView : public LoggedView<'T'>, public RotatableView {
 public:
  struct Params {
    int Turn = 0;
  };
  int Turn = 0;

 protected:
  Task<> InitAsync(const Params& params, CancelToken token) {
    Turn = params.Turn;
    co_return;
  }
};

// Opens only once.
class ClosedShopView : public ViewBase {
 protected:
  Task<> InitAsync(CancelToken token) {
    static const AppStatic<int> opened;
    // The count belongs to the class and not to the view, so the first opening passes and the
    // rebuilding on the way back cancels itself.
    if (++*opened > 1) throw Canceled();
    co_return;
  }
};

class FeatureView : public UIViewBase {
 public:
  // Tests clear IsFree to have a back action refused, and set it again to let the next one
  // through.
  bool CanCloseView() const override { return IsFree; }
  bool IsFree = true;
};

class KeptView : public FeatureView {
 public:
  bool IsCachedView() const override { return true; }
};

class ViewManagerTest : public ScreenTest {
 protected:
  // Empties the log as well, so each check sees just what happened since the last one.
  std::string TakeLog() { return std::exchange(*Log, ""); }
  template <class T>
  void Change() {
    Views().ChangeViewAsync<T>().Forget();
    AwaitRest(*this);
  }
};

TEST_F(ViewManagerTest, ACachedScreenWaitsUnderTheNextOneAndComesBack) {
  Change<MainView>();
  Change<StallView>();
  // The new screen begins before the old one loses focus. There is no "-M ", since a cached screen
  // is covered and not formatted.
  EXPECT_EQ(TakeLog(), "+M +S blur M<StallView ");
  EXPECT_FALSE(Views().GetMainView<MainView>()->Owner()->IsActive());
  const auto back = Views().BackViewAsync();
  Step(1);
  EXPECT_EQ(back.Result().Get(), Views().GetMainView<MainView>());
  EXPECT_EQ(TakeLog(), "focus M -S ");
}

TEST_F(ViewManagerTest, AScreenThatWasThrownAwayIsBuiltAgainWithItsParameters) {
  Views().ChangeViewAsync<StallView>({.Shop = 7}).Forget();
  AwaitRest(*this);
  Change<ItemView>();
  // The first stall is gone by now, so the 7 read below can come only from the parameters that the
  // manager kept for rebuilding it.
  EXPECT_EQ(Views().GetMainView<StallView>(), nullptr);
  Views().BackViewAsync().Forget();
  AwaitRest(*this);
  EXPECT_EQ(Views().GetMainView<StallView>()->Shop, 7);
}

TEST_F(ViewManagerTest, OneChangeAtATime) {
  Change<MainView>();
  const auto first = Views().ChangeViewAsync<StallView>();
  // While the first change runs, another class is refused with null, the class that still shows
  // yields its present view, and going back yields null. None of them may disturb the first
  // change, which still has to arrive.
  const auto refused = Views().ChangeViewAsync<ItemView>();
  const auto same = Views().ChangeViewAsync<MainView>();
  EXPECT_EQ(refused.Result().Get(), nullptr);
  EXPECT_EQ(same.Result().Get(), Views().GetMainView<MainView>());
  EXPECT_EQ(Views().BackViewAsync().Result().Get(), nullptr);
  EXPECT_SOON(*this, first.Result().Get() != nullptr);
  // A view that lives further down can't be opened a second time.
  EXPECT_EQ(Views().ChangeViewAsync<MainView>().Result().Get(), nullptr);
}

TEST_F(ViewManagerTest, AChangeThatFailsLeavesNothingBlocked) {
  Change<MainView>();
  const auto failed = Views().ChangeViewAsync<StallView>({.Shop = -1});
  Step(1);
  EXPECT_THROW(failed.Result(), std::runtime_error);
  EXPECT_EQ(Views().MainViewType().Name(), "MainView");
  // A further change succeeds only if the failed one has given up its hold on the manager.
  Change<ItemView>();
  EXPECT_EQ(Views().MainViewType().Name(), "ItemView");
}

TEST_F(ViewManagerTest, APopUpThatFailsGivesBackTheScreenThatItCovered) {
  Change<MainView>();
  const SceneObject* main = Views().GetMainView<MainView>()->Owner();
  // Without an open pop-up the failure returns the focus to MainView. With ItemView open, that one
  // has already gone when the stall fails, so it is built anew, hence "-I -S +I ". The stall is
  // formatted without ever having begun, as its InitAsync threw, so Format must cope with a view
  // that isn't set up.
  for (const bool isOpen : {false, true}) {
    if (isOpen) Views().AddViewAsync<ItemView>().Forget();
    TakeLog();
    const auto failed = Views().AddViewAsync<StallView>({.Shop = -1});
    Step(1);
    EXPECT_THROW(failed.Result(), std::runtime_error);
    EXPECT_EQ(TakeLog(), isOpen ? "-I -S +I " : "blur M<StallView -S focus M ");
  }
  PressBack();
  AwaitRest(*this);
  EXPECT_TRUE(main->IsActive());
}

TEST_F(ViewManagerTest, AScreenStaysWhenTheOneBelowCantBeBuiltAgain) {
  Change<MainView>();
  Change<ClosedShopView>();
  Views().ChangeViewAsync<FeatureView>().Forget();
  AwaitRest(*this);
  auto* view = Views().GetMainView<FeatureView>();
  // Going back would have to build ClosedShopView a second time, which cancels. The present screen
  // must stay the same object, with its back action free again and its button still there.
  Press("backButton");
  Step(2);
  EXPECT_EQ(Views().GetMainView<FeatureView>(), view);
  EXPECT_FALSE(view->IsBackButtonEnter());
  EXPECT_NE(Find("backButton"), nullptr);
}

TEST_F(ViewManagerTest, PopUpsReplaceEachOtherUnlessTheyAreOverlays) {
  Change<MainView>();
  Views().AddViewAsync<StallView>({.Shop = 1}).Forget();
  AwaitRest(*this);
  // The last argument makes it an overlay: "+S +I " shows that the stall stays beneath it. The
  // same view added further down without the argument gives "-S +I ", a replacement.
  Views().AddViewAsync<ItemView>({}, true).Forget();
  Step(1);
  EXPECT_EQ(TakeLog(), "+M blur M<StallView +S +I ");
  Views().BackViewAsync().Forget();
  Step(1);
  EXPECT_EQ(TakeLog(), "-I ");
  Views().AddViewAsync<ItemView>().Forget();
  Step(1);
  EXPECT_EQ(TakeLog(), "-S +I ");
  // The pop-up goes before the screen below it, as "-I -M " shows.
  Views().CloseAllAsync().Forget();
  Step(1);
  EXPECT_EQ(TakeLog(), "-I -M ");
  EXPECT_FALSE(Views().HasMainView() || Views().HasAdditiveView());
}

// As with a purchase whose answer comes during a journey.
TEST_F(ViewManagerTest, AScenesOwnScreenLiesBelowAllOthersWhateverOpenedBeforeIt) {
  // The stall is either at rest or still opening when MainView arrives. Both times MainView must
  // end up as the only view.
  for (const bool isReady : {true, false}) {
    Views().ChangeViewAsync<StallView>().Forget();
    if (isReady) AwaitRest(*this);
    Views().ChangeViewAsync<MainView>().Forget();
    AwaitRest(*this);
    EXPECT_EQ(Views().PeekViewType().Name(), "MainView");
    EXPECT_FALSE(Views().HasOtherView());
    Views().CloseAllAsync().Forget();
  }
}

TEST_F(ViewManagerTest, ASceneThatWasGivenUpClosesNothingOfTheNextOne) {
  Change<StallView>();
  CancelSource life;
  // The token is canceled before the change is even asked for, so the change must end without
  // touching the StallView that already stands there.
  life.Cancel();
  Views().ChangeViewAsync<MainView>({}, {}, life.Token()).Forget();
  AwaitRest(*this);
  EXPECT_TRUE(Views().GetMainView<StallView>());
}

TEST_F(ViewManagerTest, AScreenThatStillOpensWhenAllAreClosedNeverComes) {
  for (const bool isPopUp : {false, true}) {
    Change<MainView>();
    const auto stall =
        isPopUp ? Views().AddViewAsync<StallView>() : Views().ChangeViewAsync<StallView>();
    Views().CloseAllAsync().Forget();
    // Asked for right after the closing, with no step between. It must neither be refused because
    // of the stalled opening nor be swept away with it.
    const auto next = Views().ChangeViewAsync<ItemView>();
    Step(1);
    EXPECT_EQ(stall.Status(), TaskStatus::Canceled);
    EXPECT_TRUE(next.Result());
    EXPECT_EQ(Views().PeekViewType().Name(), "ItemView");
    EXPECT_FALSE(Views().HasOtherView());
    EXPECT_TRUE(GetApp().Scenes().FindAll<StallView>().empty());
    Views().CloseAllAsync().Forget();
  }
}

TEST_F(ViewManagerTest, NorDoesOneThatWaitsForAnotherToGo) {
  for (const bool isPopUp : {false, true}) {
    Change<MainView>();
    Views().AddViewAsync<SlidingView>().Forget();
    AwaitRest(*this);
    // The stall can't take its place until SlidingView has gone, so the closing reaches it while
    // it is waiting for another view and not only for its own InitAsync.
    const auto stall =
        isPopUp ? Views().AddViewAsync<StallView>() : Views().ChangeViewAsync<StallView>();
    Views().CloseAllAsync().Forget();
    Step(1);
    EXPECT_EQ(stall.Status(), TaskStatus::Canceled);
    EXPECT_FALSE(Views().HasMainView() || Views().HasAdditiveView());
    EXPECT_TRUE(GetApp().Scenes().FindAll<StallView>().empty());
  }

  Change<SlidingView>();
  TakeLog();
  const auto ready = Views().ChangeViewAsync<StallView>();
  // SlidingView writes no log, so exactly "+S " means that the new screen has begun while the old
  // one is still leaving. The log was emptied just before to make this comparison possible.
  Until([] { return *Log == "+S "; }, "a screen that only waits for the old one to go");
  Views().CloseAllAsync().Forget();
  Step(1);
  EXPECT_EQ(ready.Status(), TaskStatus::Canceled);
  EXPECT_FALSE(Views().HasMainView());
}

TEST_F(ViewManagerTest, NorDoTheTwoBetweenWhichTheUserWasGoingBack) {
  Change<StallView>();
  Change<ItemView>();
  const auto back = Views().BackViewAsync();
  // The stall wasn't kept, so going back builds it again. The closing comes once it exists and
  // ItemView hasn't left yet, and must remove both.
  Until([this] { return GetApp().Scenes().FindFirst<StallView>(); }, "the one below");
  Views().CloseAllAsync().Forget();
  Step(1);
  EXPECT_EQ(back.Status(), TaskStatus::Canceled);
  EXPECT_FALSE(Views().HasMainView());
  EXPECT_TRUE(GetApp().Scenes().FindAll<ViewBase>().empty());
}

TEST_F(ViewManagerTest, TheScreenBelowStaysAwayWhenAPopUpGoesWhileTheNextOneOpens) {
  Change<MainView>();
  Views().AddViewAsync<ItemView>().Forget();
  Step();
  Views().AddViewAsync<StallView>().Forget();
  // ItemView is sent away while StallView is on its way. For a moment no pop-up may be left, but
  // MainView must not be shown again in between.
  Views().BackViewAsync().Forget();
  EXPECT_SOON(*this, Views().PeekViewType() == ViewClass::Of<StallView>());
  EXPECT_FALSE(Views().GetMainView<MainView>()->Owner()->IsActive());
}

TEST_F(ViewManagerTest, OnlyARotatableScreenTakesItsOwnPlace) {
  Change<MainView>();
  EXPECT_EQ(Views().RotateViewAsync<MainView>().Status(), TaskStatus::Canceled);
  int finished = 0;
  // Two rotations follow, yet the action is expected to run once.
  Views().SetOnChangeViewFinishedAction([&] { ++finished; });
  for (int turn = 1; turn <= 2; ++turn) {
    const auto view = Views().RotateViewAsync<TurningView>({.Turn = turn});
    EXPECT_EQ(view.Result()->Turn, turn);
  }
  // A rotation removes the old view for good: MainView gets "-M " although a screen change would
  // have kept it. The old view is also formatted before the new one begins.
  EXPECT_EQ(TakeLog(), "+M -M +T -T +T ");
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(Views().HasOtherView());
}

TEST_F(ViewManagerTest, AScreenThatTurnsWhileAnotherOpensStaysBelow) {
  for (const bool isPopUp : {false, true}) {
    Change<MainView>();
    const auto stall =
        isPopUp ? Views().AddViewAsync<StallView>() : Views().ChangeViewAsync<StallView>();
    // The rotation is meant for MainView, which is about to be covered. TurnedView has to take
    // that lower place, inactive, and come to light only when the stall is left.
    Views().RotateViewAsync<TurnedView>().Forget();
    Step(1);
    EXPECT_EQ(Views().PeekViewType().Name(), "StallView");
    EXPECT_FALSE(Views().GetMainView<TurnedView>()->Owner()->IsActive());
    Views().BackViewAsync().Forget();
    AwaitRest(*this);
    EXPECT_TRUE(Views().GetMainView<TurnedView>()->Owner()->IsActive());
    Views().CloseAllAsync().Forget();
  }
}

TEST_F(ViewManagerTest, TheBackKeyGoesToTheScreenThatLiesOnTop) {
  // With no view open the key press is reported as not handled.
  EXPECT_FALSE(Views().BackButtonPressHandle());
  Change<MainView>();
  EXPECT_FALSE(Views().IsShowing());  // it refuses to close
  EXPECT_FALSE(Views().EnterBackButton());
  PressBack();
  Step(1);
  EXPECT_EQ(Views().MainViewType().Name(), "MainView");

  Views().AddViewAsync<ItemView>().Forget();
  AwaitRest(*this);
  EXPECT_TRUE(Views().IsShowing());
  EXPECT_FALSE(Views().EnterBackButton());
  PressBack();
  AwaitRest(*this);
  EXPECT_FALSE(Views().HasAdditiveView());
}

// Waits below others, and counts how often it is to lead back.
class WaitingView : public ViewBase {
 public:
  // Being cached keeps the same object, and with it the count, alive under another screen.
  bool IsCachedView() const override { return true; }
  int Backs = 0;

 protected:
  void OnCreate() override {
    EnterBackButtonAction.AddListener([this] { ++Backs; });
  }
};

TEST_F(ViewManagerTest, AScreenLeadsBackItselfAlsoWhereThePlaceHasNone) {
  // Nothing lies below this screen, so the manager has nowhere to go back to, but the screen's own
  // action must still be raised.
  Change<WaitingView>();
  PressBack();
  EXPECT_EQ(Views().GetMainView<WaitingView>()->Backs, 1);
}

TEST_F(ViewManagerTest, BackWhileAScreenOpensIsNotForTheOneBelow) {
  Change<MainView>();
  Change<WaitingView>();
  const auto* below = Views().GetMainView<WaitingView>();
  Views().AddViewAsync<StallView>().Forget();
  // The press falls into the opening of the stall. It must neither reach the screen below nor stop
  // the stall; once that is open, a second press closes it.
  PressBack();
  EXPECT_EQ(below->Backs, 0);
  EXPECT_SOON(*this, Views().PeekViewType().Name() == "StallView");
  PressBack();
  EXPECT_SOON(*this, !Views().HasAdditiveView());

  Views().ChangeViewAsync<StallView>().Forget();
  PressBack();
  EXPECT_EQ(below->Backs, 0);
  EXPECT_SOON(*this, Views().MainViewType().Name() == "StallView");
}

TEST_F(ViewManagerTest, OneBackActionOfAFeatureScreenClosesOneScreen) {
  Change<MainView>();
  Change<ItemView>();
  Views().ChangeViewAsync<FeatureView>().Forget();
  Step(0.5);
  PressBack();  // still opening
  AwaitRest(*this);
  auto* view = Views().GetMainView<FeatureView>();
  ASSERT_NE(view, nullptr);

  // A refused press must leave the button usable, or the press after IsFree is set again would do
  // nothing.
  view->IsFree = false;
  Press("backButton");
  Step(2);
  ASSERT_EQ(Views().GetMainView<FeatureView>(), view);
  view->IsFree = true;
  Press("backButton");
  // The second action is sent while the first is known to be under way. If both counted, ItemView
  // would be closed too and MainView would show.
  EXPECT_SOON(*this, view->IsBackButtonEnter());
  view->BackButtonActionAsync().Forget();
  EXPECT_SOON(*this, Views().MainViewType().Name() == "ItemView");

  Views().ChangeViewAsync<FeatureView>().Forget();
  Tap("backButton");  // as soon as it looks ready
  Step(2);
  EXPECT_EQ(Views().MainViewType().Name(), "ItemView");
}

TEST_F(ViewManagerTest, ADialogThatComesWhileAScreenClosesStays) {
  Change<MainView>();
  Change<FeatureView>();
  Tap("backButton");
  // The screen is still closing at this point, and its end must not take along a dialog that
  // belongs to something else.
  Step(0.5);
  OkCancelDialog::OpenAsync({.Message = "Your room has been closed"}).Forget();
  EXPECT_SOON(*this, Views().MainViewType().Name() == "MainView");
  AwaitRest(*this);
  EXPECT_TRUE(Dialogs().Contains<OkCancelDialog>());
}

TEST_F(ViewManagerTest, WhatComesWhileAScreenClosesStaysInItsPlace) {
  // Early in its slide, and so late that the change is still under way at the end of it.
  for (const double seconds : {0.2, 0.6})
    for (const bool isKept : {false, true})
      for (const bool isPopUp : {true, false}) {
        SCOPED_TRACE(testing::Message() << seconds << isKept << isPopUp);
        Change<MainView>();
        isKept ? Change<KeptView>() : Change<FeatureView>();
        Tap("backButton");
        Step(seconds);
        // Makes sure that the closing isn't over yet, since otherwise the rest would test an
        // ordinary opening.
        ASSERT_NE(Views().MainViewType().Name(), "MainView");
        if (isPopUp) {
          Views().AddViewAsync<ItemView>().Forget();
        } else {
          Views().ChangeViewAsync<ItemView>().Forget();
        }
        AwaitRest(*this);
        EXPECT_EQ(Views().PeekViewType().Name(), "ItemView");
        EXPECT_FALSE(Views().GetMainView<MainView>()->Owner()->IsActive());
        // One step back must lead straight to MainView: the screen that was closing may not remain
        // in between.
        Views().BackViewAsync().Forget();
        AwaitRest(*this);
        EXPECT_EQ(Views().PeekViewType().Name(), "MainView") << "the other one had been left";
        EXPECT_TRUE(Views().GetMainView<MainView>()->Owner()->IsActive());
        Views().CloseAllAsync().Forget();
      }
}

TEST_F(ViewManagerTest, ABackButtonIsInItsPlaceAlsoWhenTheScreenTurnsUnderItsSlide) {
  SceneObject* panel = CreateUi("panel", Canvas::Create("Screen")->Owner());
  RectTransform::Of(panel)->Stretch();
  auto* slides = panel->Add<ViewOpenCloseAnimationController>();
  slides->BackButton = CreateWidget<Button>("back", panel);
  auto* button = RectTransform::Of(slides->BackButton->Owner());
  button->Pin({0, 1}, {40, -60}, {100, 100});
  slides->OpenAnimationAsync().Forget();
  // The slide brings the button in from beyond the left edge, so a negative X shows that it is
  // under way when the screen turns. It must still end at its pinned place of 40, -60.
  EXPECT_SOON(*this, button->AnchoredPosition().X < 0);
  Screen::Current().Resize(1920, 1080);
  AwaitRest(*this);
  EXPECT_EQ(button->AnchoredPosition(), Vector2(40, -60));

  const Task<> closing = slides->CloseAnimationAsync();
  Step(0.3);
  Screen::Current().Resize(1080, 1920);
  EXPECT_SOON(*this, !closing.IsPending());
  // The closing slide was interrupted by a turn as well. ShowAgain has to bring back the pinned
  // place and not wherever the button was at the turn.
  slides->ShowAgain();
  EXPECT_EQ(button->AnchoredPosition(), Vector2(40, -60));
}

TEST_F(ViewManagerTest, ATextPopUpTellsWhenItHasClosed) {
  Change<MainView>();
  for (const bool isWide : {false, true}) {
    Screen::Current().Resize(isWide ? 1920 : 1080, isWide ? 1080 : 1920);
    const auto closed = TextPopupView::ShowAsync("Welcome to the city");
    WaitForText("Welcome");
    EXPECT_TRUE(closed.IsPending());
    // The upright form is closed by its button and the wide one by the back key, and both must
    // complete the task.
    isWide ? PressBack() : Press("closeButton");
    Step(1);
    EXPECT_FALSE(closed.IsPending());
    EXPECT_FALSE(Views().HasAdditiveView());
  }
}

TEST_F(ViewManagerTest, ATextPopUpClosesAlsoWhenItsButtonIsUsedDuringAChange) {
  struct SlowView : ViewBase {
    Task<> EndViewAsync(CancelToken token) override { co_await Delay(1, token); }
  };
  Change<MainView>();
  const auto closed = TextPopupView::ShowAsync("Welcome to the city");
  WaitForText("Welcome");
  // Opened as an overlay, so the text pop-up stays below it. Its end takes a second, and the click
  // on closeButton falls into that time.
  Views().AddViewAsync<SlowView>({}, true).Forget();
  Step(0.1);
  Views().BackViewAsync().Forget();
  Find<Button>("closeButton")->Click();
  EXPECT_SOON(*this, !closed.IsPending());
}

TEST_F(ViewManagerTest, AnOpenViewTakesTheFormForTheTurnedScreen) {
  Change<MainView>();
  const auto turn = [&](bool isWide) {
    Screen::Current().Resize(isWide ? 1920 : 1080, isWide ? 1080 : 1920);
    AwaitRest(*this);
    return Find<RectTransform>("contentRoot")->Width();
  };
  const auto open = [&] {
    TextPopupView::ShowAsync("Welcome to the city").Forget();
    AwaitRest(*this);
    return Find<RectTransform>("contentRoot")->Width();
  };
  // The declarators are evaluated from left to right, so the pop-up opens upright before the
  // screen is turned.
  const float upright = open(), lying = turn(true);
  EXPECT_GT(lying, upright);
  EXPECT_EQ(turn(false), upright);
  turn(true);
  Press("closeButton");
  Step(1);
  // Opened on a wide screen, the pop-up has the wide form from the start, and it changes back when
  // the screen turns.
  EXPECT_EQ(open(), lying);
  EXPECT_EQ(turn(false), upright);
}

}  // namespace
}  // namespace Zorvan
