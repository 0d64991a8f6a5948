#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "app/events/aquarium/FishDataList.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AnimationClip;

// What all fish of one app share: their records, and the clips that have been loaded for one of
// them.
class AquariumAssetPool {
 public:
  static AquariumAssetPool& Instance() { return *_instance; }

  // Fetches the records, again for each aquarium.
  Task<> Initialize();
  // None for an id without a record. It outlives the list that it comes from.
  std::shared_ptr<const FishData> GetFishData(std::string_view id) const;
  // None, reported, when it can't be loaded.
  Task<std::shared_ptr<const AnimationClip>> GetFishMotion(std::string address, CancelToken token);
  void Dispose();

 private:
  static const AppStatic<AquariumAssetPool> _instance;

  const std::string _fishDataAddress = "Data/FishDataList";
  std::shared_ptr<const FishDataList> _fishDataList;
  std::map<std::string, std::shared_ptr<const AnimationClip>> _fishMotionDic;
};

}  // namespace Zorvan
