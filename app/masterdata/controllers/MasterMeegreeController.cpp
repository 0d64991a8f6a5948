#include "app/masterdata/controllers/MasterMeegreeController.h"

namespace Zorvan {

namespace {

String AssetKey(const MasterMeegree* meegree) {
  return MasterMeegreeExtensions::LocalizedThumbnailAsset(*meegree);
}

}  // namespace

Rows<const MasterMeegree*> MasterMeegreeController::GetOpeningRecords() const {
  return Data().Where([now = ServerDateTime::Now()](const MasterMeegree* meegree) {
    return MasterMeegreeExtensions::OpenTerm(*meegree).IsOpen(now);
  });
}

Rows<String> MasterMeegreeController::GetExpiredAssetKeys() const {
  const auto notClosed = [](const MasterMeegree* meegree) {
    return !MasterMeegreeExtensions::IsClosed(*meegree);
  };
  return FilterKeys(GetAllAssetKeys(), Data().Where(notClosed).Select(AssetKey));
}

Rows<String> MasterMeegreeController::GetAllAssetKeys() const { return Data().Select(AssetKey); }

}  // namespace Zorvan
