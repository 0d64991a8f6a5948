#pragma once

#include "app/ui/views/SceneViewBase.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// The main view of indoor scenes. In a performer's own room it has a button that leads out.
class IndoorMainView : public SceneViewBase {
 public:
  using ExitAction = std::function<Task<>()>;

  // The user is asked before the action runs; the button rests until the question is answered.
  void SetExitButtonEnable(ExitAction onExit);

 protected:
  void OnCreate() override;

 private:
  Task<> OpenExitConfirmAsync();

  ELEMENT(Button, _exitButton);
  ExitAction _onExit;
};

}  // namespace Zorvan
