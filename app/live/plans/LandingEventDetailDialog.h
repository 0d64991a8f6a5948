#pragma once

#include "app/api/ops/system/SystemInformation.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/rich/XMLPanel.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// An announcement with its whole text, and a way to where it takes place.
class LandingEventDetailDialog : public BaseDialog<LandingEventDetailDialog> {
 public:
  struct Argument {
    SystemInformationDetail Data;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _date);
  ELEMENT(Text, _title);
  ELEMENT(XMLPanel, _xmlPanel);
  ELEMENT(Button, _backButton);
  ELEMENT(Button, _moveButton);
};

}  // namespace Zorvan
