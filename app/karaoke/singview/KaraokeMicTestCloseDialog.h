#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Ends a test of the microphone, with or without what was changed in it.
class KaraokeMicTestCloseDialog : public BaseDialog<KaraokeMicTestCloseDialog> {
 public:
  enum class ResultType { None = 0, Cancel = 1, Close = 2, CloseAndSave = 3 };
  struct Result {
    ResultType SelectType = ResultType::None;
  };

 protected:
  void Initialize();

 private:
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _closeAndSaveButton);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _cancelButton);
};

}  // namespace Zorvan
