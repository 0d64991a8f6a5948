#pragma once

#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

// A campaign with a partner, whose items the editor points out for a time.
struct CollaboData {
  std::int64_t CollaboId = 0;
  // Of its tab, and of its banner.
  std::string ThumbnailPath;
  std::string ImagePath;
  // As authored, in the device's own time.
  std::string StringStartAt;
  std::string StringEndAt;
  DateTime StartAt;
  DateTime EndAt;
};

struct CollaboDataBase : DataAsset<CollaboDataBase> {
  std::vector<CollaboData> CreateAvatarMotionDatas;

  static Fields<CollaboDataBase> FieldList() {
    return Fields<CollaboDataBase>().Group("collaboration",
                                           &CollaboDataBase::CreateAvatarMotionDatas,
                                           Fields<CollaboData>()
                                               .Field("id", &CollaboData::CollaboId)
                                               .Field("thumbnail", &CollaboData::ThumbnailPath)
                                               .Field("image", &CollaboData::ImagePath)
                                               .Field("start", &CollaboData::StringStartAt)
                                               .Field("end", &CollaboData::StringEndAt));
  }
};

}  // namespace Zorvan
