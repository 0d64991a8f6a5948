#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// What the law wants to be within reach wherever the currency is bought or spent.
class LegalLinks : public Component {
 protected:
  void OnCreate() override;

 private:
  ELEMENT(Button, _agreementButton);
  OPTIONAL_ELEMENT(Button, _commercialTransactionsButton);
  ELEMENT(Button, _paymentServiceButton);
};

}  // namespace Zorvan
