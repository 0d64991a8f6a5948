#pragma once

#include <functional>
#include <string>

#include "app/ui/gestures/LongPress.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"
#include "engine/ui/IPointerCancelHandler.h"

namespace Zorvan {

// A button that can also be held. Its ordinary click keeps working beside all of this.
class UIButton : public Button, public IPointerUpHandler, public IPointerCancelHandler {
 public:
  // Empty for none.
  std::string TapSe = Se::Ok;
  std::string LongTapSe = Se::Ok;

  std::function<void()> OnTap;
  std::function<void()> OnLongTap;
  std::function<void()> OnLongTapRelease;

  // Until a long tap, and between repeated ones.
  float LongPressIntervalSeconds = 1;
  // Long taps repeat for as long as it is held.
  void EnableContinueAct() { _isContinueAct = true; }

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override { _press.End(); }
  void OnPointerClick(PointerEvent& event) override;

 protected:
  void OnEachFrame() override;

 private:
  void Tap();

  LongPress _press;
  bool _isContinueAct = false;
  // The press that has just ended was short.
  bool _isTap = false;
};

}  // namespace Zorvan
