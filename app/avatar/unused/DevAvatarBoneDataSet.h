#pragma once

#include <stdexcept>
#include <string>
#include <vector>

namespace Zorvan {

// Where the effects of emotes begin, for those who make them.
struct DevAvatarBoneDataSet {
  enum class FxBonePoint { Head, Neck, LeftHand, RightHand };
  struct PointToObject {
    FxBonePoint Point;
    std::string ObjectName;
  };

  std::vector<PointToObject> DataList = {{FxBonePoint::Head, "head"},
                                         {FxBonePoint::Neck, "neck"},
                                         {FxBonePoint::LeftHand, "hand_L"},
                                         {FxBonePoint::RightHand, "hand_R"}};

  const std::string& GetBoneName(FxBonePoint point) const {
    for (const PointToObject& entry : DataList) {
      if (entry.Point == point) return entry.ObjectName;
    }
    throw std::out_of_range("no bone for this point");
  }
};

}  // namespace Zorvan
