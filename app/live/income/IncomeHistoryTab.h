#pragma once

#include "app/ui/tabs/TabToggle.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// The two tabs of the income history.
class IncomeHistoryTab : public Component {
 public:
  UiEvent<bool> OnClickSuperChat;
  UiEvent<bool> OnClickPresent;

 protected:
  void OnCreate() override;

 private:
  ELEMENT(TabToggle, _presentToggle);
  ELEMENT(TabToggle, _superChatToggle);
};

}  // namespace Zorvan
