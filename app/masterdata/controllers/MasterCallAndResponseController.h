/*
 * Ties the call-and-response table to its assets. The extensions say which keys a prompt needs and
 * whether it has closed, and the controller passes both functions to MasterAssetController as
 * template arguments. The extensions therefore have to be declared before the controller. Loading
 * by area comes in through the override of GetAssetKeysOnAreaTransition.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

struct MasterCallAndResponseExtensions {
  static bool IsClosed(const MasterCallAndResponse& prompt);
  // Has to keep a signature that the base template accepts, as it is one of its arguments.
  static std::vector<String> GetAssetKeys(const MasterCallAndResponse& prompt);
  static const String& LocalizedCommentText(const MasterCallAndResponse& prompt) {
    return Localized(prompt.CommentText, prompt.CommentTextEn);
  }
  // The pictures and texts before and after the tap each have their own pair of addresses, so a
  // new one must also be added to GetAssetKeys to be among the keys.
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

class MasterCallAndResponseController
    : public MasterAssetController<MasterCallAndResponse,
                                   MasterCallAndResponseExtensions::GetAssetKeys,
                                   MasterCallAndResponseExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  // Gives the first match, or null when no prompt uses that timeline.
  const MasterCallAndResponse* GetRecordByTimelineFilename(const String& timelineFilename) const;

  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;
};

}  // namespace Zorvan
