#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterCallAndResponseController : public MasterController<MasterCallAndResponse> {
 public:
  using MasterController::MasterController;

  const MasterCallAndResponse* GetRecordByTimelineFilename(const String& timelineFilename) const;

  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;
  Rows<String> GetExpiredAssetKeys() const override;
  Rows<String> GetAllAssetKeys() const override;
};

struct MasterCallAndResponseExtensions {
  static bool IsClosed(const MasterCallAndResponse& prompt);
  static std::vector<String> GetAssetKeys(const MasterCallAndResponse& prompt);
  static const String& LocalizedCommentText(const MasterCallAndResponse& prompt) {
    return Localized(prompt.CommentText, prompt.CommentTextEn);
  }
  static const String& LocalizedBeforeTapBtnAddress(const MasterCallAndResponse& prompt) {
    return Localized(prompt.BeforeTapBtnAddress, prompt.BeforeTapBtnAddressEn);
  }
  static const String& LocalizedBeforeTapTxtAddress(const MasterCallAndResponse& prompt) {
    return Localized(prompt.BeforeTapTxtAddress, prompt.BeforeTapTxtAddressEn);
  }
  static const String& LocalizedAfterTapBtnAddress(const MasterCallAndResponse& prompt) {
    return Localized(prompt.AfterTapBtnAddress, prompt.AfterTapBtnAddressEn);
  }
  static const String& LocalizedAfterTapTxtAddress(const MasterCallAndResponse& prompt) {
    return Localized(prompt.AfterTapTxtAddress, prompt.AfterTapTxtAddressEn);
  }
};

}  // namespace Zorvan
