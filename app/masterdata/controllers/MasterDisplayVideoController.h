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

// The films of the screens that hang in rooms. They are large, so each comes with its screen.
class MasterDisplayVideoController
    : public MasterAssetController<MasterDisplayVideo, MasterDisplayVideoExtensions::GetAssetKeys,
                                   MasterDisplayVideoExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;
};

}  // namespace Zorvan
