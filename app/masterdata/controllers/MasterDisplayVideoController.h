#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

struct MasterDisplayVideoExtensions {
  static bool IsClosed(const MasterDisplayVideo& video) {
    return video.CloseAt < ServerDateTime::Now();
  }
  static std::vector<String> GetAssetKeys(const MasterDisplayVideo& video) {
    return {video.Address, video.FileName};
  }
};

// The films of the screens that hang in rooms; they are there before the first scene.
class MasterDisplayVideoController
    : public MasterAssetController<MasterDisplayVideo, MasterDisplayVideoExtensions::GetAssetKeys,
                                   MasterDisplayVideoExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
