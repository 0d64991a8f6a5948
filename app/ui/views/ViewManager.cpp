/*
 * Opens, covers and closes views as coroutines that work on two stacks of items. A new view goes
 * through BuildAsync, which lets ActivateAsync build it and brings the old top back on failure;
 * Put pushes it only once it is ready. Changes and closings run inside RunBehindCoverAsync and
 * hold _nowChangeView, while pop-ups and turns don't take that flag. An opening notes the current
 * _screens token in its item, so that CloseAllAsync, which restarts _screens, stops what is still
 * loading and keeps it off the new stacks.
 */
#include "app/ui/views/ViewManager.h"

#include <algorithm>

#include "app/core/input/PlayerHold.h"
#include "app/ui/LostTemplates.h"
#include "app/ui/layout/FitToScreen.h"
#include "app/ui/layout/TurningForm.h"
#include "app/ui/views/UIViewBase.h"
#include "engine/assets/TemplateNode.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

// A place on a stack. The view itself may have been thrown away meanwhile; it is built again with
// the same parameters when it is needed.
struct ViewManager::Item {
  ViewClass View;
  // Set for classes derived from SceneViewBase. ChangeAsync closes everything before the first of
  // these comes.
  bool IsOfScene;
  Initialize Init;
  // Empty until the view is built, and again after Release; the item keeps its place on the stack
  // meanwhile.
  Ref<ViewBase> Live;
  // It was not told that another one covers it.
  bool HasFocus = false;
  // Keys would walk the player where the screen lets nobody look.
  PlayerHold Standing;
  // Those among which it was to open. What is not ready when they are closed would come up in the
  // next scene.
  CancelToken Screens;
};

namespace {

// Pop-ups that still load; those of closed screens don't count.
const AppStatic<int> PopUpsOnTheWay;

// Those that share the world with the player hold it themselves when they must.
bool HidesWorld(const ViewBase& view) {
  // Anything but a UIViewBase fails the cast and so doesn't hold the player.
  return dynamic_cast<const UIViewBase*>(&view) && !view.TakesWorldTaps();
}

// The user is on the way out of it, and would not want it back when what covers it goes.
bool IsLeft(const ViewBase& view) {
  const auto* screen = dynamic_cast<const UIViewBase*>(&view);
  return screen && screen->IsBackButtonEnter() && screen->CanCloseView();
}

void ReportRequest(const char* key, ViewClass view) {
  Platform::Current().Device().CrashReports->SetKey(key, view.Name());
}

// The view class is captured by value, so the callbacks don't depend on the item that opened the
// view.
void FollowTurns(ViewBase& open, ViewClass view) {
  TurningForm::Add(open.Owner(), {.Key = [view] { return view.TemplateKey(); },
                                  .Instantiate = [view](std::string_view key, SceneObject* parent) {
                                    return view.Instantiate(key, parent)->Owner();
                                  }});
}

}  // namespace

ViewManager::ViewManager(SceneObject* mainViewRoot, SceneObject* additiveViewRoot,
                         std::unique_ptr<IViewTransitionProvider> transitions,
                         std::shared_ptr<IViewAssetProvider> assets)
    : _mainViewRoot(mainViewRoot),
      _additiveViewRoot(additiveViewRoot),
      _transitions(std::move(transitions)),
      _assets(std::move(assets)) {
  // Filled in here, so that the other methods use both providers without a null check.
  if (!_transitions) _transitions = std::make_unique<DefaultViewTransitionProvider>();
  if (!_assets) _assets = std::make_shared<ResourceViewAssetProvider>();
}

ViewManager::~ViewManager() = default;

ViewManager::ItemPtr ViewManager::MakeItem(ViewClass view, bool isOfScene, Initialize initialize) {
  return std::make_shared<Item>(view, isOfScene, std::move(initialize));
}

// The set-up of views that have none, so that ActivateAsync can await Init in either case.
Task<> ViewManager::Nothing() {
  co_return;
}

ViewClass ViewManager::MainViewType() const {
  return _mainStack.empty() ? ViewClass() : _mainStack.back()->View;
}

ViewClass ViewManager::PeekViewType() const {
  return _additiveStack.empty() ? MainViewType() : _additiveStack.back()->View;
}

bool ViewManager::IsShowing() const {
  // A pop-up counts even when it is not built; a screen counts at any depth, but only while it is
  // alive and agrees to close.
  return HasAdditiveView() || std::ranges::any_of(_mainStack, [](const ItemPtr& item) {
           return item->Live && item->Live->CanCloseView();
         });
}

bool ViewManager::TakesWorldTaps() const {
  const Stack& top = _additiveStack.empty() ? _mainStack : _additiveStack;
  return !top.empty() && top.back()->Live && top.back()->Live->TakesWorldTaps();
}

ViewBase* ViewManager::FindMainView(ViewClass view) const {
  // The topmost item of the class decides. If its view was thrown away the result is null, as if
  // the class were not there, so ChangeAsync refuses a class only while that view is alive.
  for (auto item = _mainStack.rbegin(); item != _mainStack.rend(); ++item) {
    if ((*item)->View == view) return (*item)->Live.Get();
  }
  return nullptr;
}

Task<Ref<ViewBase>> ViewManager::ChangeAsync(ItemPtr item, ChangeViewOptions options,
                                             CancelToken token) {
  ReportRequest("change_view", item->View);
  // Asking for the screen that is on top hands back its view and drops the new parameters; the
  // actions kept for the next change stay queued.
  if (item->View == MainViewType()) co_return _mainStack.back()->Live;
  // What has opened while the scene was on its way, or still does, belongs to the one before.
  if (item->IsOfScene && std::ranges::none_of(_mainStack, &Item::IsOfScene)) {
    // A scene that was given up may get here when the next one is there already.
    token.ThrowIfCanceled();
    // This also clears _nowChangeView, so a change begun before doesn't make the test below refuse
    // the scene's view.
    co_await OrFalse(CloseAllAsync(token), token);
  }
  // ForceChange lifts the busy test only; a view that is alive on the stack is refused either way.
  const bool isBusy = _nowChangeView && !options.ForceChange;
  if (isBusy || FindMainView(item->View)) co_return nullptr;

  // Taken after the closing above, which cancels the tokens handed out before it.
  item->Screens = _screens.Token();
  const Ref<ViewBase> view = co_await RunBehindCoverAsync(
      _transitions->Get(item->View),
      [=, this] { return ReplaceMainAsync(item, options.ClearHistory, token); }, token);
  // A change that fails throws past this line, so its actions wait for the next one that succeeds.
  FinishChange();
  co_return view;
}

Task<Ref<ViewBase>> ViewManager::RunBehindCoverAsync(IViewTransition& cover,
                                                     std::function<Task<Ref<ViewBase>>()> change,
                                                     CancelToken token) {
  const CancelToken screens = _screens.Token();
  // Set before the cover is awaited, so that requests made while it comes in are turned away.
  _nowChangeView = true;
  Ref<ViewBase> shown;
  std::exception_ptr failure;
  try {
    co_await cover.TransitionInAsync(token);
    shown = co_await change();
    co_await cover.TransitionOutAsync(token);
  } catch (...) {
    failure = std::current_exception();
  }
  // If all were closed meanwhile, the flag was cleared then and may belong to a newer change by
  // now, so this one leaves it alone.
  if (!screens.IsCanceled()) _nowChangeView = false;
  if (failure) {
    // The caller's token may be what ended the change, so the cover leaves with an empty one.
    cover.TransitionOutAsync({}).Forget();
    std::rethrow_exception(failure);
  }
  co_return shown;
}

// The new view is ready before the old one goes.
Task<Ref<ViewBase>> ViewManager::ReplaceMainAsync(ItemPtr item, bool clearHistory,
                                                  CancelToken token) {
  // All may have been closed while the cover came in; then nothing is announced or cleared any
  // more.
  item->Screens.ThrowIfCanceled();
  _changeStarted.Publish(item->View);
  co_await ClearAdditiveStackAsync(token);
  const Ref<ViewBase> view = co_await BuildAsync(item, &*_mainViewRoot, token);
  // The screen may turn meanwhile, and the view below give way to its other form.
  for (ItemPtr covered; HasMainView() && _mainStack.back() != covered;) {
    // Covering can erase the top. With [A, B] and B being left, B is covered and erased, A becomes
    // the top and is covered too; the next pass finds A again and stops.
    covered = _mainStack.back();
    co_await CoverAsync(covered, token, item->View);
  }
  // The history goes only after the new view is built, so a failed build still has a screen to
  // show again.
  if (clearHistory) co_await ClearAsync(_mainStack, token);
  Put(item, _mainStack);
  co_return view;
}

void ViewManager::FinishChange() {
  // The list is emptied before the first action runs, so an action that registers another one adds
  // it for the next change and doesn't disturb this loop.
  for (const auto& action : std::exchange(_onChangeFinished, {})) action();
}

Task<Ref<ViewBase>> ViewManager::AddAsync(ItemPtr item, bool isOverlay, CancelToken token) {
  item->Screens = _screens.Token();
  ++*PopUpsOnTheWay;
  // Counts down on every way out, also after a failure. CloseAllAsync sets the count to 0 itself:
  // with 2 on the way it drops to 0, and both then end without taking it to -2.
  const AtEnd arrived([screens = item->Screens] {
    if (!screens.IsCanceled()) --*PopUpsOnTheWay;
  });
  _addStarted.Publish(item->View);
  if (HasAdditiveView()) {
    if (!isOverlay) co_await CoverAsync(_additiveStack.back(), token);
  } else if (HasMainView()) {
    // Below a pop-up the screen stays alive, cached or not; it only loses its focus.
    co_await SetFocusAsync(_mainStack.back(), false, token, item->View);
  }
  const Ref<ViewBase> view = co_await BuildAsync(item, &*_additiveViewRoot, token);
  // The screen below may have given way to another one meanwhile, or the pop-up over it have gone.
  co_await LeaveToPopUpAsync(item->View, token);
  Put(item, _additiveStack);
  _addFinished.Publish(item->View);
  co_return view;
}

Task<Ref<ViewBase>> ViewManager::RotateAsync(ItemPtr item, bool clearHistory, CancelToken token) {
  ReportRequest("rotate_view", item->View);
  // A screen can take its own place only if its class is rotatable; otherwise this ends as
  // cancelled before anything is closed.
  if (item->View == MainViewType() && !item->View.IsRotatable()) throw Canceled();
  item->Screens = _screens.Token();
  _changeStarted.Publish(item->View);
  co_await ClearAdditiveStackAsync(token);
  // Unlike in ReplaceMainAsync, the old view ends before the new one is built. Its item stays on
  // the stack, so BuildAsync can build it again if the new one fails.
  if (!_mainStack.empty()) co_await EndAsync(_mainStack.back(), token);
  const Ref<ViewBase> view = co_await BuildAsync(item, &*_mainViewRoot, token);
  if (clearHistory) co_await ClearAsync(_mainStack, token);
  Put(item, _mainStack);
  FinishChange();
  co_return view;
}

Task<Ref<ViewBase>> ViewManager::BackViewAsync(CancelToken token) {
  const Stack& stack = _additiveStack.empty() ? _mainStack : _additiveStack;
  if (stack.empty()) co_return nullptr;
  co_return co_await CloseItemAsync(stack.back(), token);
}

Task<Ref<ViewBase>> ViewManager::CloseAsync(ViewBase& view, CancelToken token) {
  // Views are matched by address, so one that is still opening is on neither stack yet and gives
  // null.
  for (const Stack* stack : {&_additiveStack, &_mainStack}) {
    const auto item =
        std::ranges::find(*stack, &view, [](const ItemPtr& one) { return one->Live.Get(); });
    if (item != stack->end()) co_return co_await CloseItemAsync(*item, token);
  }
  co_return nullptr;
}

Task<Ref<ViewBase>> ViewManager::CloseItemAsync(ItemPtr item, CancelToken token) {
  if (_nowChangeView) co_return nullptr;
  _backStarted.Publish();
  const bool isPopUp = std::ranges::count(_additiveStack, item) > 0;
  const bool isTopScreen = !_mainStack.empty() && _mainStack.back() == item;
  // Only closing the top screen is covered; pop-ups and lower screens go with _noCover, but hold
  // _nowChangeView all the same.
  const Ref<ViewBase> view = co_await RunBehindCoverAsync(
      isTopScreen ? _transitions->Get(item->View) : _noCover,
      [=, this] {
        return isPopUp ? BackFromAdditiveAsync(item, token) : BackFromMainAsync(item, token);
      },
      token);
  _backFinished.Publish();
  co_return view;
}

Task<Ref<ViewBase>> ViewManager::BackFromMainAsync(ItemPtr closed, CancelToken token) {
  const bool wasOnTop = !_mainStack.empty() && _mainStack.back() == closed;
  // All may have been closed while the cover came.
  if (std::erase(_mainStack, closed) == 0) co_return nullptr;
  Ref<ViewBase> view;
  try {
    if (wasOnTop && HasMainView()) {
      // The screen below is made ready before the closed one ends, so a failure can still put the
      // closed one back.
      view = co_await ActivateAsync(_mainStack.back(), &*_mainViewRoot, token);
    }
  } catch (...) {
    if (closed->Screens.IsCanceled()) {
      // It was off the stack when the others were closed, so ClearAsync missed it and it has to
      // end here.
      EndAsync(closed, token).Forget();
    } else {
      _mainStack.push_back(closed);  // There is no way back, so it stays.
    }
    throw;
  }
  // ActivateAsync may have given the screen the focus although a pop-up still lies over it.
  if (HasAdditiveView()) co_await LeaveToPopUpAsync(_additiveStack.back()->View, token);
  co_await EndAsync(closed, token);
  co_return view;
}

Task<Ref<ViewBase>> ViewManager::BackFromAdditiveAsync(ItemPtr closed, CancelToken token) {
  const bool wasOnTop = !_additiveStack.empty() && _additiveStack.back() == closed;
  if (std::erase(_additiveStack, closed) == 0) co_return nullptr;
  co_await EndAsync(closed, token);
  // A pop-up closed from below another one leaves the top as it was, so there is nothing to show
  // and the result is null.
  co_return wasOnTop ? co_await ShowTopAsync(token) : nullptr;
}

Task<> ViewManager::WaitForChangeAsync(CancelToken token) const {
  // Loading pop-ups don't set the flag, so this doesn't wait for them.
  return WaitUntil([this] { return !_nowChangeView; }, token);
}

Task<> ViewManager::ClosePeekView() {
  const Stack& stack = _additiveStack.empty() ? _mainStack : _additiveStack;
  if (stack.empty()) co_return;
  if (const Ref<ViewBase> top = stack.back()->Live) {
    co_await top->CloseViewAsync();
  } else if (HasAdditiveView()) {
    co_await BackViewAsync();  // It could not be built again and must not block the way.
  }
}

Task<> ViewManager::ClearAdditiveStackAsync(CancelToken token) {
  return ClearAsync(_additiveStack, token);
}

Task<> ViewManager::CloseAllAsync(CancelToken token) {
  *PopUpsOnTheWay = 0;
  // Cancels the openings under way before the first wait; those that start during the clearing get
  // a token that is still good.
  Restart(_screens);
  _nowChangeView = false;
  co_await ClearAsync(_additiveStack, token);
  co_await ClearAsync(_mainStack, token);
}

Task<> ViewManager::ClearAsync(Stack& stack, CancelToken token) {
  while (!stack.empty()) {
    const ItemPtr item = stack.back();
    // Taken off before the wait, so nobody finds a closing view on the stack; the copied pointer
    // keeps the item alive.
    stack.pop_back();
    co_await EndAsync(item, token);
  }
}

bool ViewManager::EnterBackButton() {
  // The screen below would take it, and then close the one that has come.
  if (_nowChangeView || *PopUpsOnTheWay > 0) return true;
  // With [A] alone there is nothing to go back to, and a pop-up over [A, B] comes before both, so
  // the press is not used here.
  if (!HasOtherView() || HasAdditiveView()) return false;
  if (_mainStack.back()->Live) _mainStack.back()->Live->EnterBackButtonAction.Invoke();
  return true;
}

bool ViewManager::BackButtonPressHandle() {
  // From here on, having no pop-up means that the main stack is not empty, which back() below
  // relies on.
  if (_mainStack.empty() && _additiveStack.empty()) return false;
  // Where the place has no screen of its own, the first one over it knows its way back too.
  const Ref<ViewBase> only = HasAdditiveView() ? nullptr : _mainStack.back()->Live;
  if (only && only->EnterBackButtonAction.HasListeners()) {
    only->EnterBackButtonAction.Invoke();
  } else {
    ClosePeekView().Forget();
  }
  return true;
}

Task<Ref<ViewBase>> ViewManager::ActivateAsync(ItemPtr item, SceneObject* root, CancelToken token) {
  if (item->Live) {
    // A cached view was kept alive under its cover and only needs its focus back; nothing is built
    // or set up again.
    if (item->Live->IsCachedView()) co_await SetFocusAsync(item, true, token);
    co_return item->Live;
  }
  const CancelToken screens = item->Screens;
  screens.ThrowIfCanceled();
  // Closing all throws the half-built view away at once, without waiting for the load or Init to
  // notice.
  const std::uint64_t closing = screens.OnCancel([this, item] { Release(*item); });
  // Withdrawn on every way out, so that a later closing leaves the open view to ClearAsync, which
  // ends it before releasing it.
  const AtEnd ready([screens, closing] { screens.Forget(closing); });
  const CancelToken opening = CancelSource::Linked({token, screens}).Token();
  try {
    item->Live = co_await _assets->InstantiateViewAsync(item->View, root, opening);
    if (!item->Live) throw std::runtime_error("there is no view " + item->View.Name());
    // The scenes' own views follow the screen by themselves.
    if (!dynamic_cast<SceneViewBase*>(item->Live.Get())) FitToScreen(item->Live->Owner());
    if (item->View.IsRotatable()) FollowTurns(*item->Live, item->View);
    co_await item->Init(*item->Live, opening);
    // An Init that ignores its token may return after the callback above has emptied Live, which
    // is used below.
    screens.ThrowIfCanceled();
  } catch (const TemplateError&) {
    Release(*item);
    TellOfUnreadableTemplate();
    throw;
  } catch (...) {
    Release(*item);
    // It may miss what has gone with the others.
    screens.ThrowIfCanceled();
    throw;
  }
  item->HasFocus = true;
  // Pop-ups are built under the other root and take no hold. Release gives it back, so a cached
  // screen that is merely covered keeps it.
  if (root == _mainViewRoot.Get() && HidesWorld(*item->Live)) item->Standing = PlayerHold::Take();
  item->Live->BeginView();
  co_return item->Live;
}

Task<Ref<ViewBase>> ViewManager::BuildAsync(ItemPtr item, SceneObject* root, CancelToken token) {
  std::exception_ptr failure;
  try {
    co_return co_await ActivateAsync(item, root, token);
  } catch (...) {
    // A catch block can't co_await, so the exception is kept and the old top is shown after it.
    failure = std::current_exception();
  }
  item->Screens.ThrowIfCanceled();
  // The caller's token may be cancelled already, and what was covered must show again all the
  // same.
  co_await ShowTopAsync({});
  std::rethrow_exception(failure);
}

void ViewManager::Put(ItemPtr item, Stack& stack) {
  if (item->Screens.IsCanceled()) {
    // CloseAllAsync couldn't find an item that was on no stack yet, so its finished view is
    // released here.
    Release(*item);
    throw Canceled();
  }
  stack.push_back(std::move(item));
}

Task<Ref<ViewBase>> ViewManager::ShowTopAsync(CancelToken token) {
  if (HasAdditiveView()) {
    co_return co_await ActivateAsync(_additiveStack.back(), &*_additiveViewRoot, token);
  }
  if (!HasMainView()) co_return nullptr;
  const ItemPtr top = _mainStack.back();
  if (!top->Live) co_return co_await ActivateAsync(top, &*_mainViewRoot, token);
  // ActivateAsync tells only cached views of their focus, but a pop-up takes it from the others
  // too, so a live screen is told here directly.
  co_await SetFocusAsync(top, true, token);
  co_return top->Live;
}

Task<> ViewManager::CoverAsync(ItemPtr item, CancelToken token, ViewClass covering) {
  if (!item->Live) co_return;
  if (item->Live->IsCachedView()) co_return co_await SetFocusAsync(item, false, token, covering);
  // Asked before the view ends, because Live is empty afterwards.
  const bool isLeft = IsLeft(*item->Live);
  co_await EndAsync(item, token);
  if (isLeft) {
    std::erase(_additiveStack, item);
    std::erase(_mainStack, item);
  }
}

Task<> ViewManager::LeaveToPopUpAsync(ViewClass popUp, CancelToken token) {
  // A screen that was told before is not told again.
  if (HasMainView() && _mainStack.back()->HasFocus) {
    co_await SetFocusAsync(_mainStack.back(), false, token, popUp);
  }
}

Task<> ViewManager::EndAsync(ItemPtr item, CancelToken token) {
  if (!item->Live) co_return;
  std::exception_ptr failure;
  try {
    co_await item->Live->EndViewAsync(token);
  } catch (...) {
    failure = std::current_exception();
  }
  // The view goes even when its ending failed or was cancelled; its item may be off the stack
  // already, and then nobody else would release it.
  Release(*item);
  if (failure) std::rethrow_exception(failure);
}

void ViewManager::Release(Item& item) {
  item.Standing = {};
  // Can come twice for one item, from the cancel callback and from the failed build; the second
  // call finds no view and stops.
  const Ref<ViewBase> view = std::exchange(item.Live, nullptr);
  if (!view) return;
  view->Format();
  _assets->ReleaseView(view.Get());
}

Task<> ViewManager::SetFocusAsync(ItemPtr item, bool isFocus, CancelToken token,
                                  ViewClass covering) {
  // Noted before the wait, so LeaveToPopUpAsync doesn't tell the view again while it still
  // answers.
  item->HasFocus = isFocus;
  if (item->Live) co_await item->Live->OnFocusChangedAsync(isFocus, token, covering);
}

}  // namespace Zorvan
