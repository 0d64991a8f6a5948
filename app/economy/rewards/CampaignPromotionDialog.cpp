/*
 * Adds a cancel button and its own labels to the campaign notice; the OK handler comes from the
 * base.
 */
#include "app/economy/rewards/CampaignPromotionDialog.h"

#include "app/economy/EconomyTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void CampaignPromotionDialog::InitializeChild() {
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_okButton->Label(), Texts::CooperationText);
  // Closes without setting SelectOK, which the base's OK button does.
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
}

}  // namespace Zorvan
