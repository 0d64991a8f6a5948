#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/ScrollableTextController.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Tells what the current maintenance is about. A long notice scrolls.
class MaintenanceDialog : public BaseDialog<MaintenanceDialog> {
 public:
  struct Argument {
    // Empty: a general notice.
    std::string MaintenanceInfoText;
  };
  struct Result {
    // The user wants to connect again.
    bool SelectOK = false;
  };

  static DialogOptions DefaultOptions() { return {.HasPopUpAnimation = false}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  static constexpr float INFO_HEIGHT_LIMIT = 500;

  ELEMENT(ScrollableTextController, _notice);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
