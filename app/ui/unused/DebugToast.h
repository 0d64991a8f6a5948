#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A line for developers that fades in, rises a little and goes.
class DebugToast : public Component {
 public:
  const std::string& Message() const { return _messageText->GetText(); }
  void SetMessage(std::string message) { _messageText->SetText(std::move(message)); }
  void StartAnimation(float maxAlpha) { AnimateAsync(maxAlpha).Forget(); }

 private:
  Task<> AnimateAsync(float maxAlpha);

  ELEMENT(Text, _messageText);
};

}  // namespace Zorvan
