#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/assets/Element.h"
#include "engine/core/Cancel.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks whether a new phrase is to be spoken or typed.
class TextEmoteInputMethodSelectDialog : public BaseDialog<TextEmoteInputMethodSelectDialog> {
 public:
  // UIClose: the voice was chosen, but the microphone is not allowed.
  enum class ResultType { Voice, Text, Cancel, UIClose };
  struct Argument {
    bool enableVoiceButton = true;
  };
  struct Result {
    ResultType resultType = ResultType::Cancel;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void ChooseVoice();

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _cautionText);
  ELEMENT(Button, _voiceButton);
  ELEMENT(Text, _voiceText);
  ELEMENT(Button, _textButton);
  ELEMENT(Text, _typeText);
  ELEMENT(Button, _cancelButton);
};

}  // namespace Zorvan
