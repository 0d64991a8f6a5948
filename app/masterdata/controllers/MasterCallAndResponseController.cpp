#include "app/masterdata/controllers/MasterCallAndResponseController.h"

#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

namespace {

std::vector<String> AssetKeys(const MasterCallAndResponse* prompt) {
  return MasterCallAndResponseExtensions::GetAssetKeys(*prompt);
}

}  // namespace

const MasterCallAndResponse* MasterCallAndResponseController::GetRecordByTimelineFilename(
    const String& timelineFilename) const {
  return Data().FirstOrNone(&MasterCallAndResponse::TimelineFilename, timelineFilename);
}

Rows<String> MasterCallAndResponseController::GetAssetKeysOnAreaTransition(
    const MasterArea& area) const {
  return Data()
      .Where(&MasterCallAndResponse::MotionGroupId, area.AreaMotionGroupId)
      .SelectMany(AssetKeys);
}

Rows<String> MasterCallAndResponseController::GetExpiredAssetKeys() const {
  const auto notClosed = [](const MasterCallAndResponse* prompt) {
    return !MasterCallAndResponseExtensions::IsClosed(*prompt);
  };
  return FilterKeys(GetAllAssetKeys(), Data().Where(notClosed).SelectMany(AssetKeys));
}

Rows<String> MasterCallAndResponseController::GetAllAssetKeys() const {
  return Data().SelectMany(AssetKeys);
}

bool MasterCallAndResponseExtensions::IsClosed(const MasterCallAndResponse& prompt) {
  return prompt.CloseAt && *prompt.CloseAt < ServerDateTime::Now();
}

std::vector<String> MasterCallAndResponseExtensions::GetAssetKeys(
    const MasterCallAndResponse& prompt) {
  return {prompt.TimelineFilename, LocalizedAfterTapBtnAddress(prompt),
          LocalizedAfterTapTxtAddress(prompt), LocalizedBeforeTapBtnAddress(prompt),
          LocalizedBeforeTapTxtAddress(prompt)};
}

}  // namespace Zorvan
