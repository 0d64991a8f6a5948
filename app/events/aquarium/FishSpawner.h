#pragma once

#include "app/events/aquarium/FishConstructorBase.h"

namespace Zorvan {

// Makes fish around itself.
class FishSpawner : public FishConstructorBase {
 public:
  Task<FishList> Execute(AquariumManager& parentManager) override;
  Task<> BindData(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                  const FishSpawnInfo* spawnInfo, int indexInGroup, int totalInGroup) override;
  // From where the object stands; free of other fish, if such a place is found in time.
  Vector3 GetUnoverlapRandomPos(const SceneObject& trans, Vector3 size) const;

  std::vector<FishSpawnInfo> SpawnInfoList;

 private:
  static constexpr int _fillTryCount = 30;
  static constexpr const char* _fishTag = "Fish";

  TUNED(float, _emitterRadius, 1);
  TUNED(float, _emitterEdgeConvergence, 0);
  TUNED(bool, _tryAvoidInstancingOverlap, false);
};

}  // namespace Zorvan
