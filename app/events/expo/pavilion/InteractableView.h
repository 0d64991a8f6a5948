#pragma once

#include "engine/core/Component.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// What shows when somebody uses a thing of the pavilion. Whoever wants to hear of an opening or a
// closing asks anew each time:
//   view->OnCloseView.AddListener(this, [this] { GoOn(); });
//   view->OpenView();
class InteractableView : public Component {
 public:
  // How its last use ended: 0 well, 1 not.
  int State = 0;
  UiEvent<> OnOpenView;
  UiEvent<> OnCloseView;

  virtual void OpenView() { TellOnce(OnOpenView); }
  virtual void CloseView() { TellOnce(OnCloseView); }

 private:
  static void TellOnce(UiEvent<>& event) {
    event.Invoke();
    event.RemoveAllListeners();
  }
};

}  // namespace Zorvan
