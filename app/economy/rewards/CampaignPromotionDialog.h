#pragma once

#include "app/economy/rewards/BaseCampaignDialog.h"

namespace Zorvan {

// Invites the user to link the account. Only the OK button agrees.
class CampaignPromotionDialog : public DerivedDialog<CampaignPromotionDialog, BaseCampaignDialog> {
 protected:
  void InitializeChild() override;

 private:
  ELEMENT(Button, _cancelButton);
};

}  // namespace Zorvan
