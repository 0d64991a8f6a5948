#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Makes those buttons below its object that are named for a legal page open that page:
// agreementLinkButton, paymentServiceLinkButton, specifiedCommercialTransactionsLawButton,
// termOfServiceButton and privacyPolicyButton.
class DialogLinkController : public Component {
 protected:
  void OnFirstFrame() override;
};

}  // namespace Zorvan
