#pragma once

#include "app/core/input/PlayerHold.h"
#include "app/events/expo/pavilion/InteractableView.h"

namespace Zorvan {

// A view that lies over the screen. The player stands still until it is closed: with its own
// button, with the key that talks to people, or with the back key.
class PanelView : public InteractableView {
 public:
  bool IsOpen() const { return _backKey != nullptr; }
  // Not while something, such as the camera or the side menu, covers it.
  bool IsInSight() const;
  virtual void GoOn() { CloseView(); }
  virtual void GoBack() { CloseView(); }

 protected:
  // Several views may take turns on one panel.
  void Show(SceneObject& panel);
  void Hide(SceneObject& panel);
  void OnDestroyed() override { LetGo(); }

 private:
  // Lies on the panel, which may be far from the view itself.
  class BackKey;

  void LetGo();
  void HoldPlayer();

  // Not while another screen covers it: nobody would see why they stand still.
  PlayerHold _hold;
  Ref<Component> _backKey;
};

}  // namespace Zorvan
