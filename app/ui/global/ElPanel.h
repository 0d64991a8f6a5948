#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Subscription.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The user's balance of the currency.
class ElPanel : public Component {
 public:
  void UpdateText(std::int64_t value);

 protected:
  void OnCreate() override;
  // Another user may have signed in since it showed last.
  void OnEnabled() override;
  void OnDisabled() override { _balance.Dispose(); }

 private:
  Subscription _balance;

  ELEMENT(Text, _text);
  ELEMENT(Button, _addButton);
};

}  // namespace Zorvan
