#pragma once

#include <vector>

#include "app/events/aquarium/FishBase.h"

namespace Zorvan {

class AquariumManager;

// What a spawner makes.
struct FishSpawnInfo {
  // The key of the thing that is the fish.
  std::string fishPref;
  int amount = 1;
  // How far scale and speed ratio may differ from the template's.
  float scaleBiasRange = 0;
  float speedBiasRange = 0;
};

// Brings fish to life: each gets its record, a movement field and a label. A fish that can't be set
// up is reported and left out.
class FishConstructorBase : public Component {
 public:
  using FishList = std::vector<Ref<FishBase>>;

  virtual Task<FishList> Execute(AquariumManager& parentManager) = 0;
  virtual Task<> BindData(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                          const FishSpawnInfo* spawnInfo, int indexInGroup, int totalInGroup) = 0;

 protected:
  // The ratios, the parent, the record and the fish's own set-up.
  Task<> SetUp(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
               const FishSpawnInfo* spawnInfo, int indexInGroup, int totalInGroup);
  // BindData; whatever fails takes the fish and its label away, and only them.
  Task<> TryBindData(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                     const FishSpawnInfo* spawnInfo, int indexInGroup, int totalInGroup);

  ELEMENT(MovementFieldBase, _movementField);
  FishList _fishList;
};

}  // namespace Zorvan
