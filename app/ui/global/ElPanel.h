#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Subscription.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The user's balance of the currency.
class ElPanel : public Component {
 public:
  void UpdateText(std::int64_t value);
  // LATER(economy): an add button at the panel's end opens the currency shop (OpenElShop).

 protected:
  // Another user may have signed in since it showed last.
  void OnEnabled() override;
  void OnDisabled() override { _balance.Dispose(); }

 private:
  Subscription _balance;

  ELEMENT(Text, _text);
};

}  // namespace Zorvan
