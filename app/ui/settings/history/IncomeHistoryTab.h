#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// The two tabs of the income history.
class IncomeHistoryTab : public Component {
 public:
  UiEvent<bool> OnClickSuperChat;
  UiEvent<bool> OnClickPresent;

 protected:
  void OnCreate() override;

 private:
  ELEMENT(Toggle, _presentToggle);
  ELEMENT(Toggle, _superChatToggle);
};

}  // namespace Zorvan
