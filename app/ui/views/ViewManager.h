#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "app/core/IBackButtonHandle.h"
#include "app/ui/SetUpHooks.h"
#include "app/ui/views/IViewAssetProvider.h"
#include "app/ui/views/IViewTransition.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct ChangeViewOptions {
  // The views below are gone: nothing to go back to.
  bool ClearHistory = false;
  // Also while another change is under way.
  bool ForceChange = false;
};

struct ViewParamsOf {
  struct None {};
  template <class T, class = void>
  struct Find {
    using Type = None;
  };
  template <class T>
  struct Find<T, std::void_t<typename T::Params>> {
    using Type = typename T::Params;
  };
};
template <class T>
using ViewParams = typename ViewParamsOf::Find<T>::Type;

// The app's screens on two stacks: full screens, of which the top one shows, and pop-ups over them.
class ViewManager : public IBackButtonHandle {
 public:
  // Without providers views change without cover and come from the app's own templates.
  ViewManager(SceneObject* mainViewRoot, SceneObject* additiveViewRoot,
              std::unique_ptr<IViewTransitionProvider> transitions = nullptr,
              std::shared_ptr<IViewAssetProvider> assets = nullptr);
  ~ViewManager() override;

  // None when there is no such view.
  ViewClass MainViewType() const;
  ViewClass PeekViewType() const;
  bool HasMainView() const { return !_mainStack.empty(); }
  bool HasAdditiveView() const { return !_additiveStack.empty(); }
  // Whether there is a screen to go back to.
  bool HasOtherView() const { return _mainStack.size() > 1; }
  // Whether anything is open that the user could close.
  bool IsShowing() const;
  // Whether the top screen keeps the taps on the world for itself.
  bool TakesWorldTaps() const;
  template <class T>
  T* GetMainView() const {
    return static_cast<T*>(FindMainView(ViewClass::Of<T>()));
  }

  // Opens a full screen. None when refused: another change is under way, or the view is open below.
  template <class T>
  Task<Ref<T>> ChangeViewAsync(ViewParams<T> params = {}, ChangeViewOptions options = {},
                               CancelToken token = {}) {
    co_return Cast<T>(co_await ChangeAsync(MakeItem<T>(std::move(params)), options, token));
  }
  // Opens a pop-up. As an overlay it leaves the pop-up below it as it is.
  template <class T>
  Task<Ref<T>> AddViewAsync(ViewParams<T> params = {}, bool isOverlay = false,
                            CancelToken token = {}) {
    co_return Cast<T>(co_await AddAsync(MakeItem<T>(std::move(params)), isOverlay, token));
  }
  // Replaces the top screen, which the view may be itself, after the device was turned.
  template <class T>
  Task<Ref<T>> RotateViewAsync(ViewParams<T> params = {}, bool clearHistory = true,
                               CancelToken token = {}) {
    co_return Cast<T>(co_await RotateAsync(MakeItem<T>(std::move(params)), clearHistory, token));
  }

  // Closes the top view and gives back the one that then shows. Does nothing while a change is
  // under way.
  Task<Ref<ViewBase>> BackViewAsync(CancelToken token = {});
  // The same for this view, also when another one has come over it.
  Task<Ref<ViewBase>> CloseAsync(ViewBase& view, CancelToken token = {});
  // A press counts once the way is free:
  //   co_await viewManager().WaitForChangeAsync(LifeToken());
  Task<> WaitForChangeAsync(CancelToken token) const;
  // Asks the top view to close itself.
  Task<> ClosePeekView();
  Task<> ClearAdditiveStackAsync(CancelToken token = {});
  Task<> CloseAllAsync(CancelToken token = {});

  Stream<ViewClass>& AddViewStartedObservable() { return _addStarted; }
  Stream<ViewClass>& AddViewFinishedObservable() { return _addFinished; }
  Stream<Unit>& BackViewStartedObservable() { return _backStarted; }
  Stream<Unit>& BackViewFinishedObservable() { return _backFinished; }
  Stream<ViewClass>& OnChangeViewStarted() { return _changeStarted; }
  // Runs once, at the end of the next change.
  void SetOnChangeViewFinishedAction(std::function<void()> action) {
    _onChangeFinished.push_back(std::move(action));
  }

  // Runs the top screen's back action when there is another screen below it.
  bool EnterBackButton();
  bool BackButtonPressHandle() override;

 private:
  struct Item;
  using ItemPtr = std::shared_ptr<Item>;
  using Stack = std::vector<ItemPtr>;
  using Initialize = std::function<Task<>(ViewBase& view, CancelToken token)>;

  template <class T>
  static Ref<T> Cast(const Ref<ViewBase>& view) {
    return static_cast<T*>(view.Get());
  }
  template <class T>
  static ItemPtr MakeItem(ViewParams<T> params) {
    return MakeItem(ViewClass::Of<T>(), std::is_base_of_v<SceneViewBase, T>,
                    [params = std::move(params)](ViewBase& view, CancelToken token) -> Task<> {
                      return Access<T>::Init(static_cast<T&>(view), params, token);
                    });
  }
  static ItemPtr MakeItem(ViewClass view, bool isOfScene, Initialize initialize);

  // Views keep their InitAsync to themselves; this is how the manager gets at it.
  template <class T>
  struct Access : T {
    static Task<> Init(T& view, const ViewParams<T>& params, CancelToken token) {
      if constexpr (requires { (view.*&Access::InitAsync)(params, token); }) {
        return (view.*&Access::InitAsync)(params, token);
      } else if constexpr (requires { (view.*&Access::InitAsync)(token); }) {
        return (view.*&Access::InitAsync)(token);
      } else {
        static_assert(std::is_empty_v<ViewParams<T>> && !SetUpHooks::HasInitAsync<T>,
                      "the view needs a protected InitAsync(const Params&, CancelToken)");
        return Nothing();
      }
    }
  };
  static Task<> Nothing();

  ViewBase* FindMainView(ViewClass view) const;
  Task<Ref<ViewBase>> ChangeAsync(ItemPtr item, ChangeViewOptions options, CancelToken token);
  Task<Ref<ViewBase>> ReplaceMainAsync(ItemPtr item, bool clearHistory, CancelToken token);
  Task<Ref<ViewBase>> AddAsync(ItemPtr item, bool isOverlay, CancelToken token);
  Task<Ref<ViewBase>> RotateAsync(ItemPtr item, bool clearHistory, CancelToken token);
  Task<Ref<ViewBase>> CloseItemAsync(ItemPtr item, CancelToken token);
  Task<Ref<ViewBase>> BackFromAdditiveAsync(ItemPtr closed, CancelToken token);
  Task<Ref<ViewBase>> BackFromMainAsync(ItemPtr closed, CancelToken token);
  // One change at a time, behind its cover, which goes away also when the change fails.
  Task<Ref<ViewBase>> RunBehindCoverAsync(IViewTransition& cover,
                                          std::function<Task<Ref<ViewBase>>()> change,
                                          CancelToken token);
  Task<> ClearAsync(Stack& stack, CancelToken token);
  void FinishChange();

  Task<Ref<ViewBase>> ActivateAsync(ItemPtr item, SceneObject* root, CancelToken token);
  // For a new view. When it fails, what it was meant to cover shows again.
  Task<Ref<ViewBase>> BuildAsync(ItemPtr item, SceneObject* root, CancelToken token);
  // On top, unless all were closed while it waited for others to give way.
  void Put(ItemPtr item, Stack& stack);
  Task<Ref<ViewBase>> ShowTopAsync(CancelToken token);
  // Another view comes over it: it stays unfocused when it is cached, and is thrown away otherwise.
  Task<> CoverAsync(ItemPtr item, CancelToken token, ViewClass covering = {});
  // The top screen does not show again below a pop-up.
  Task<> LeaveToPopUpAsync(ViewClass popUp, CancelToken token);
  Task<> EndAsync(ItemPtr item, CancelToken token);
  void Release(Item& item);
  static Task<> SetFocusAsync(ItemPtr item, bool isFocus, CancelToken token,
                              ViewClass covering = {});

  Ref<SceneObject> _mainViewRoot;
  Ref<SceneObject> _additiveViewRoot;
  std::unique_ptr<IViewTransitionProvider> _transitions;
  IViewTransition _noCover;
  std::shared_ptr<IViewAssetProvider> _assets;
  Stack _mainStack;
  Stack _additiveStack;
  bool _nowChangeView = false;
  // Cancelled when all are closed.
  CancelSource _screens;

  Subject<ViewClass> _addStarted;
  Subject<ViewClass> _addFinished;
  Subject<Unit> _backStarted;
  Subject<Unit> _backFinished;
  Subject<ViewClass> _changeStarted;
  std::vector<std::function<void()>> _onChangeFinished;
};

}  // namespace Zorvan
