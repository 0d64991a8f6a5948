#pragma once

#include "app/api/ops/system/SystemInformation.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/rich/XMLPanel.h"

namespace Zorvan {

// One notice with its text.
class NewsDetailDialog : public BaseDialog<NewsDetailDialog> {
 public:
  struct Argument {
    SystemInformationDetail Data;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  // They belong to the list below.
  bool SuspendsBackActions() const override { return true; }

 private:
  ELEMENT(Text, _title);
  ELEMENT(Text, _date);
  ELEMENT(XMLPanel, _xmlPanel);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
