#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Filters of the avatar parts. Both buttons only close it.
class FilterDialog : public BaseDialog<FilterDialog> {
 public:
  struct Result {
    bool IsReset = false;
    std::string FilterWords = " ";
    bool IsCollaboFilter = false;
    int CollaboId = 0;
  };

 protected:
  void Initialize();
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Button, _resetButton);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
