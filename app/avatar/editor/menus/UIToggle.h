#pragma once

#include <functional>

#include "app/ui/gestures/LongPress.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// A toggle that can also be held; the click that ends a long press still switches it. It has no
// look of its own: below it "ground" shows the press, and "mark" that it is on.
class UIToggle : public Toggle, public IPointerUpHandler, public IPointerCancelHandler {
 public:
  std::function<void()> OnTap;
  std::function<void()> OnLongTap;

  // Once its template is built.
  void FindLook();

  void BuildParts() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override { _press.End(); }

 protected:
  void OnEachFrame() override;

 private:
  LongPress _press;
};

}  // namespace Zorvan
