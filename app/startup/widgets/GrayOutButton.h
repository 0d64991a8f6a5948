#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Marks the buttons of a menu that lead nowhere yet, not in landscape, or not for guests.
class GrayOutButton : public Component {
 protected:
  void OnFirstFrame() override;

 private:
  static void ComingSoonTabAction();
  static void ReserveForAccounts(Button* button);

  ELEMENT_LIST(Button, _grayOutButtons, 0);
  ELEMENT_LIST(Button, _landscapeGrayOutButtons, 0);
  ELEMENT_LIST(Button, _checkiDaasGrayOutButton, 0);
};

}  // namespace Zorvan
