#pragma once

#include <vector>

#include "engine/ui/Button.h"

namespace Zorvan {

// Marks the buttons of a menu that lead nowhere yet, not in landscape, or not for guests. Whoever
// has the menu fills in the lists before the first frame.
class GrayOutButton : public Component {
 public:
  std::vector<Ref<Button>> GrayOutButtons;
  std::vector<Ref<Button>> LandscapeGrayOutButtons;
  std::vector<Ref<Button>> CheckiDaasGrayOutButtons;

 protected:
  void OnFirstFrame() override;

 private:
  static void ComingSoonTabAction();
  static void ReserveForAccounts(Button* button);
};

}  // namespace Zorvan
