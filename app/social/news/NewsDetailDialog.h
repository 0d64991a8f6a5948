#pragma once

#include "app/api/ops/system/SystemInformation.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/rich/XMLPanel.h"

namespace Zorvan {

// One notice with its text, and a way to where it leads.
class NewsDetailDialog : public BaseDialog<NewsDetailDialog> {
 public:
  struct Argument {
    SystemInformationDetail Data;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _title);
  ELEMENT(Text, _date);
  ELEMENT(XMLPanel, _xmlPanel);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _moveButton);
};

}  // namespace Zorvan
