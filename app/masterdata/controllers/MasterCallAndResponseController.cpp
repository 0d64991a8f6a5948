/*
 * Finds call-and-response prompts by timeline and gathers the asset keys of one prompt or of a
 * whole area. For an area, the rows are filtered first and then handed to the base's AssetKeys.
 */
#include "app/masterdata/controllers/MasterCallAndResponseController.h"

#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

const MasterCallAndResponse* MasterCallAndResponseController::GetRecordByTimelineFilename(
    const String& timelineFilename) const {
  return Data().FirstOrNone(&MasterCallAndResponse::TimelineFilename, timelineFilename);
}

Rows<String> MasterCallAndResponseController::GetAssetKeysOnAreaTransition(
    const MasterArea& area) const {
  // An area and its prompts are tied by the motion group alone, so areas that share a group share
  // these assets.
  return AssetKeys(Data().Where(&MasterCallAndResponse::MotionGroupId, area.AreaMotionGroupId));
}

bool MasterCallAndResponseExtensions::IsClosed(const MasterCallAndResponse& prompt) {
  // A prompt without CloseAt never closes. At the exact moment of CloseAt it still counts as open.
  return prompt.CloseAt && *prompt.CloseAt < ServerDateTime::Now();
}

std::vector<String> MasterCallAndResponseExtensions::GetAssetKeys(
    const MasterCallAndResponse& prompt) {
  // The timeline has one key for both languages; the other four follow the language.
  return {prompt.TimelineFilename, LocalizedAfterTapBtnAddress(prompt),
          LocalizedAfterTapTxtAddress(prompt), LocalizedBeforeTapBtnAddress(prompt),
          LocalizedBeforeTapTxtAddress(prompt)};
}

}  // namespace Zorvan
