/*
 * Leads the user through the tutorial's binder steps: opening it from the side menu, reading about
 * it and closing it again. The guided steps pass GuideAsync a function that says what to highlight
 * now and another that says when to stop, so the highlight follows what the user does. The first
 * phase holds the binder and the closing phase releases it, which ties them to this order.
 */
#include "app/events/expo/tutorial/ExpoTutorialBinderPhases.h"

#include "app/core/MainSystem.h"
#include "app/economy/rewards/StampCardView.h"
#include "app/events/expo/tutorial/ExpoTutorialMainView.h"
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerContext.h"
#include "app/events/expo/tutorial/ExpoTutorialScene.h"
#include "app/events/expo/tutorial/ExpoTutorialTelopView.h"
#include "app/social/news/SideMenuNewsButton.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/GlobalSideMenuControls.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/ui/sidemenu/entries/SideMenuBinderButton.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

namespace {

using Hint = ExpoTutorialPhaseRunnerContext::Hint;

GlobalSideMenuPanel& SideMenuPanel() {
  return GlobalUIManager::Current().SideMenu();
}

// While the binder's entry is lit up, the menu keeps still and the news, which would come first,
// rest.
void SetMenuHeld(bool isHeld) {
  SideMenuPanel().SetScrollable(!isHeld);
  if (auto* news = SideMenuPanel().GetInChildren<SideMenuNewsButton>(true))
    news->EnableButton(!isHeld);
}

// In a low window the entry may lie below the edge.
void ScrollToEntry(SideMenuBinderButton& entry) {
  auto* scroll = SideMenuPanel().GetInChildren<ScrollView>(true);
  const Rect seen = scroll->Viewport()->WorldRect();
  const Rect wanted = RectTransform::Of(entry.Owner())->WorldRect();
  // The entry's lower edge is compared with the viewport's: an entry at 60 under a viewport
  // starting at 100 is scrolled to.
  if (wanted.Y < seen.Y) scroll->SetVerticalPosition(0);
}

// Points at the menu button while the menu is closed and at the binder's entry once it shows; an
// empty hint means there is nothing to point at yet. The caller reads the ellipse as a sign that
// the menu is open, so the two shapes must stay different.
Hint WayToBinder(const ExpoTutorialMainView& view) {
  GlobalSideMenuPanel& menu = SideMenuPanel();
  if (!menu.IsOpenSideMenu()) {
    auto* button = GlobalUIManager::Current().GetGlobalControl<GlobalSideMenuControls>();
    if (!button || !view.IsFocus()) return {};
    return {UIHighlightType::Round, button->Owner()->FindDescendant("button")};
  }
  auto* entry = menu.GetInChildren<SideMenuBinderButton>();
  if (!entry || !menu.IsShowingObservable().Value()) return {};
  return {UIHighlightType::Ellipse, entry->Owner()};
}

}  // namespace

Task<> ExpoTutorialPhaseRunnerOpenSideMenu::ExecuteAsync(Context& context, CancelToken token) {
  ExpoTutorialMainView& view = *context.ExpoTutorialScene.MainView;
  context.ExpoTutorialScene.ShowControls(Context::AllUIControl);
  co_await Frames(10, token);
  co_await context.DisplayTutorialTextsAsync(TutorialTexts, false, token);
  co_await Delay(0.3, token);

  const auto isBinder = [](ViewClass opened) { return opened == ViewClass::Of<StampCardView>(); };
  // Listening begins before the guide does, so an opening right at its start isn't missed.
  const Task<ViewClass> opened =
      MainSystem::Instance()->ViewManager->AddViewFinishedObservable().First(isBinder, token);
  // Runs on cancellation too, so the menu isn't left locked.
  const AtEnd free([] {
    // An app that closes ends its tasks last.
    if (MainSystem::IsInstance() && MainSystem::Instance()->GlobalUIManager) SetMenuHeld(false);
  });
  bool wasOpen = false;
  co_await context.GuideAsync(
      [&] {
        const Hint hint = WayToBinder(view);
        const bool isOpen = hint.Type == UIHighlightType::Ellipse;
        // Acts on changes alone: when the entry first shows, the menu is scrolled and then held;
        // while it stays, nothing is repeated; when the menu closes, it is freed.
        if (isOpen && !wasOpen) ScrollToEntry(*hint.Target->Get<SideMenuBinderButton>());
        if (isOpen != wasOpen) SetMenuHeld(isOpen);
        wasOpen = isOpen;
        return hint;
      },
      [&] { return !opened.IsPending(); }, token);
  view.HoldBinder(true);
}

Task<> ExpoTutorialPhaseRunnerOpenBinderView::ExecuteAsync(Context& context, CancelToken token) {
  return context.DisplayTutorialTextsAsync(TutorialTexts, true, token);
}

Task<> ExpoTutorialPhaseRunnerCloseBinderView::ExecuteAsync(Context& context, CancelToken token) {
  ExpoTutorialMainView& view = *context.ExpoTutorialScene.MainView;
  if (const Ref<Button> close = view.BinderBackButton()) {
    co_await context.DisplayTutorialTextsAsync(TutorialTexts, true, token);
    // The wait for the click starts before the binder is released, so the first possible click
    // counts.
    const Task<> click = close->WaitForClick(token);
    view.HoldBinder(false);
    // Something of the binder's own may lie over it.
    const auto next = [close] {
      const ViewClass top = MainSystem::Instance()->ViewManager->PeekViewType();
      const bool isOnTop =
          top == ViewClass::Of<StampCardView>() || top == ViewClass::Of<ExpoTutorialTelopView>();
      // With another view on top the highlight is dropped, and it returns when that view has gone.
      return isOnTop && close ? Hint{UIHighlightType::Round, close->Owner()} : Hint{};
    };
    co_await context.GuideAsync(
        next, [=] { return !click.IsPending() || !close; }, token);
    co_await context.HideTelopTextAsync(token);
  }
  context.ExpoTutorialScene.ShowControls(Context::LeftControlUIOnly);
  co_await context.WaitForFocusAsync(token);
}

}  // namespace Zorvan
