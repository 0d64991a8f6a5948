/*
 * Finds the pages of a stamp card by group and gives the pictures and texts of a page. Pictures
 * are given for both states at once, while the description depends on the state.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterStampCardPageController : public MasterController<MasterStampCardPage> {
 public:
  using MasterController::MasterController;

  Rows<const MasterStampCardPage*> GetRecordsByGroupId(int32_t groupId) const {
    // Adds no sort, so the pages keep the order of the table.
    return Data().Where(&MasterStampCardPage::GroupId, groupId);
  }
};

struct MasterStampCardPageExtensions {
  static std::vector<String> GetAssetKeys(const MasterStampCardPage& page) {
    // Both pictures are needed, since a page can change from unreceived to received while it is in
    // use.
    return {page.ReceivedAssetId, page.UnreceivedAssetId};
  }
  static const String& LocalizedTitle(const MasterStampCardPage& page) {
    return Localized(page.Title, page.TitleEn);
  }
  // What it says changes with the stamp.
  static const String& LocalizedDescription(const MasterStampCardPage& page, bool isReceived) {
    // Each state has its own pair of columns; the state is chosen first, then the language.
    return isReceived ? Localized(page.CompleteAfterDescription, page.CompleteAfterDescriptionEn)
                      : Localized(page.Description, page.DescriptionEn);
  }
};

}  // namespace Zorvan
