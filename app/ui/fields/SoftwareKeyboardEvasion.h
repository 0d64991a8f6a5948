#pragma once

#include "engine/core/Component.h"
#include "engine/core/Subscription.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class RectTransform;

// Keeps a panel on top of the on-screen keyboard: it lies at the bottom of its parent, as wide as
// that, and nothing else moves it meanwhile.
class KeyboardFollower {
 public:
  void Follow(RectTransform* panel);
  // The panel stays where it is.
  void Release();
  bool IsFollowing() const { return _panel; }

 private:
  Ref<RectTransform> _panel;
  Subscription _keyboard;
};

// For the panel on the component's own object, while it is enabled.
class SoftwareKeyboardEvasion : public Component {
 protected:
  void OnEnabled() override;
  void OnDisabled() override { _follower.Release(); }

 private:
  KeyboardFollower _follower;
};

// For one panel at a time, which screens choose; none is left when the scene changes.
class SoftwareKeyboardMultiEvasionManager : public Component {
 public:
  // Asks for a panel, like the call.
  UiEvent<RectTransform*> ChangeCurrentUi;
  void TargetRectSet(RectTransform* panel);
  void RemoveKeybordEvasionRectTransform() { _follower.Release(); }
  bool IsEnableKeyboardEvasion() const { return _follower.IsFollowing(); }

 protected:
  void OnCreate() override;
  void OnDestroyed() override { _follower.Release(); }

 private:
  KeyboardFollower _follower;
};

}  // namespace Zorvan
