/*
 * Finds the ID campaign that is open now, and picks the texts and asset ids to show for a campaign
 * row in the current language.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterIdCampaignController : public MasterController<MasterIdCampaign> {
 public:
  using MasterController::MasterController;

  // The first campaign that is open now; none without one.
  const MasterIdCampaign* TryGetOpenRecord() const {
    // Should two campaigns overlap, the one that comes first in the table wins.
    return Data().FirstOrNone(OpenTermExtension::WhenOpen);
  }
};

// Each accessor hands Localized the plain column first and the English one second. Swapping them
// would swap the languages.
struct MasterIdCampaignExtensions {
  static const String& LocalizedNoticeAssetId(const MasterIdCampaign& campaign) {
    return Localized(campaign.NoticeAssetId, campaign.NoticeAssetIdEn);
  }
  static const String& LocalizedCheckAssetId(const MasterIdCampaign& campaign) {
    return Localized(campaign.CheckAssetId, campaign.CheckAssetIdEn);
  }
  static const String& LocalizedPresentTitle(const MasterIdCampaign& campaign) {
    return Localized(campaign.PresentTitle, campaign.PresentTitleEn);
  }
  static const String& LocalizedPresentText(const MasterIdCampaign& campaign) {
    return Localized(campaign.PresentText, campaign.PresentTextEn);
  }
};

}  // namespace Zorvan
