/*
 * Gives access to the campaign table and to its texts in the fitting language. The controller
 * takes its lookups from its base, while each extension hands one pair of fields, the plain one
 * and its En twin, to Localized.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterApplyCampaignController : public MasterController<MasterApplyCampaign> {
 public:
  using MasterController::MasterController;
};

// These return references and not copies, so a text that has to outlast the master data must be
// copied by the caller.
struct MasterApplyCampaignExtensions {
  static const String& LocalizedName(const MasterApplyCampaign& campaign) {
    return Localized(campaign.Name, campaign.NameEn);
  }
  // The address is chosen like the texts, so each language can lead to a page of its own.
  static const String& LocalizedDetailUrl(const MasterApplyCampaign& campaign) {
    return Localized(campaign.DetailUrl, campaign.DetailUrlEn);
  }
  static const String& LocalizedCautionText(const MasterApplyCampaign& campaign) {
    return Localized(campaign.CautionText, campaign.CautionTextEn);
  }
  static const String& LocalizedRewardDialogTitle(const MasterApplyCampaign& campaign) {
    return Localized(campaign.RewardDialogTitle, campaign.RewardDialogTitleEn);
  }
  static const String& LocalizedRewardDialogText(const MasterApplyCampaign& campaign) {
    return Localized(campaign.RewardDialogText, campaign.RewardDialogTextEn);
  }
  static const String& LocalizedButtonBeforeName(const MasterApplyCampaign& campaign) {
    return Localized(campaign.ButtonBeforeName, campaign.ButtonBeforeNameEn);
  }
  static const String& LocalizedButtonAfterName(const MasterApplyCampaign& campaign) {
    return Localized(campaign.ButtonAfterName, campaign.ButtonAfterNameEn);
  }
};

}  // namespace Zorvan
