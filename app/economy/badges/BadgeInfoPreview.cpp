#include "app/economy/badges/BadgeInfoPreview.h"

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/controllers/MasterBadgeController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void BadgeInfoPreview::Initialize(const Argument& argument) {
  const MasterBadge& badge = *argument.Badge;
  _badgePicture->SetPreserveAspect(true);
  PictureSlot::Show(_badgePicture,
                    PictureSource::Asset(MasterBadgeExtensions::LocalizedAssetId(badge)));
  _badgeTitle->SetText(MasterBadgeExtensions::LocalizedName(badge));
  _badgeGetInfo->SetText(MasterBadgeExtensions::LocalizedDetail(badge));
  LocalizedText::Show(_acquisitionConditionsText, Texts::AcquisitionConditionsText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
