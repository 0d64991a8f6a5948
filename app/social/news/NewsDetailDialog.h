#pragma once

#include "app/api/ops/system/SystemInformation.h"
#include "app/text/rich/XMLPanel.h"
#include "app/ui/dialogs/BaseDialog.h"

namespace Zorvan {

// One notice with its text. Only its button closes it.
class NewsDetailDialog : public BaseDialog<NewsDetailDialog> {
 public:
  struct Argument {
    SystemInformationDetail Data;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  void OnClose() override;

 private:
  ELEMENT(Text, _title);
  ELEMENT(Text, _date);
  ELEMENT(XMLPanel, _xmlPanel);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
