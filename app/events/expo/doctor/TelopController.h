#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A caption over the whole screen, which slides in and goes with a tap or the talk key.
class TelopController : public Component {
 public:
  Task<> ShowAsync(CancelToken token);
  Task<> WaitForHideAsync(CancelToken token);
  void Hide() { SetActive(false); }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  ELEMENT(Button, _hideButton);
  ELEMENT(SceneObject, _messageBase);
  ELEMENT(Text, _messageText);
};

}  // namespace Zorvan
