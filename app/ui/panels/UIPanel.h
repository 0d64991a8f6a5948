#pragma once

#include <functional>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A panel that comes and goes over the world: emotes, menus, chats. Subclasses say how it moves, as
// a rule with a sound and a UISlideAnimation.
class UIPanel : public Component {
 public:
  // The side menu stays there, and counts as shown, after something in it was chosen.
  bool IsSideMenuPanel = false;

  // Nothing for a panel that is there already.
  Task<> ShowAsync(CancelToken token = {});
  // Nothing for a panel that is away or on its way.
  Task<> HideAsync(CancelToken token = {});
  // The way out when one of the panel's own buttons was chosen.
  Task<> ButtonSelectHideAsync(CancelToken token = {});
  // On its way out, where it can't be shown.
  bool IsHiding() const { return _isHiding; }
  // At once.
  virtual void PanelHidden();

  Stream<UIPanel*>& ShownObservable() { return _shown; }
  Stream<UIPanel*>& HiddenObservable() { return _hidden; }
  ObservableValue<bool>& IsShowingObservable() { return _isShowing; }
  // Runs at the end of the next hide, and only then.
  void OneTimeOnHidden(std::function<void(UIPanel*)> action) {
    _oneTimeOnHidden.push_back(std::move(action));
  }

 protected:
  virtual Task<> ShowInternalAsync(CancelToken token) = 0;
  virtual Task<> HideInternalAsync(CancelToken token) = 0;
  virtual Task<> ButtonSelectHideInternalAsync(CancelToken token) = 0;

 private:
  using Motion = Task<> (UIPanel::*)(CancelToken token);
  Task<> LeaveAsync(Motion motion, bool staysShown, CancelToken token);

  Subject<UIPanel*> _shown;
  Subject<UIPanel*> _hidden;
  ObservableValue<bool> _isShowing;
  std::vector<std::function<void(UIPanel*)>> _oneTimeOnHidden;
  bool _isHiding = false;
};

}  // namespace Zorvan
