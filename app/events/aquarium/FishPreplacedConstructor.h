#pragma once

#include "app/events/aquarium/FishConstructorBase.h"

namespace Zorvan {

// For fish that stand in the scene already, inactive until their turn comes.
class FishPreplacedConstructor : public FishConstructorBase {
 public:
  Task<FishList> Execute(AquariumManager& parentManager) override;
  Task<> BindData(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                  const FishSpawnInfo* spawnInfo, int indexInGroup, int totalInGroup) override;

 protected:
  virtual FishInfoPresenterBase* CreateLabel(AquariumManager& manager) const;

  ELEMENT_LIST(FishBase, _prePlacedFishList, 1);
};

// The same for fish on display stands, which have a caption.
class FishDisplayConstructor : public FishPreplacedConstructor {
 protected:
  FishInfoPresenterBase* CreateLabel(AquariumManager& manager) const override;
};

}  // namespace Zorvan
