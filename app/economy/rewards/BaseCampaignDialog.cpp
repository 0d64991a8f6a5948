/*
 * Shows a campaign picture with an OK button and lets derived dialogs add their own labels and
 * buttons through InitializeChild.
 */
#include "app/economy/rewards/BaseCampaignDialog.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void BaseCampaignDialog::Initialize(const Argument& argument) {
  _promotionImage->SetPreserveAspect(true);
  if (!argument.AssetAddress.empty())
    PictureSlot::Show(_promotionImage, PictureSource::Asset(argument.AssetAddress));
  _okButton->AddClickWithAnimation([this] { CloseWith({.SelectOK = true}); }, Se::Ok);
  // Runs after the shared set-up, so a derived dialog can build on it.
  InitializeChild();
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
