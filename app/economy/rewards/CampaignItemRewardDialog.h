#pragma once

#include "app/economy/rewards/BaseCampaignDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

// Tells that the reward of a campaign has come.
//   CampaignItemRewardDialog::OpenAsync({.AssetAddress = picture}).Forget();
class CampaignItemRewardDialog
    : public DerivedDialog<CampaignItemRewardDialog, BaseCampaignDialog> {
 protected:
  void InitializeChild() override { LocalizedText::Show(_okButton->Label(), Texts::OKText); }
};

}  // namespace Zorvan
