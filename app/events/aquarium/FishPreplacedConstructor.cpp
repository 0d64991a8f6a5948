/*
 * Sets up the fish already listed in the scene, one after another, each with a fresh label. The
 * derived constructor changes only the kind of label.
 */
#include "app/events/aquarium/FishPreplacedConstructor.h"

#include "app/events/aquarium/AquariumManager.h"

namespace Zorvan {

Task<FishConstructorBase::FishList> FishPreplacedConstructor::Execute(
    AquariumManager& parentManager) {
  const auto total = static_cast<int>(_prePlacedFishList.size());
  // Without spawn info the ratios stay as they are. The total counts the whole list, so a fish
  // that fails leaves a gap in the indices.
  for (int i = 0; i < total; ++i)
    co_await TryBindData(_prePlacedFishList[i], CreateLabel(parentManager), nullptr, i, total);
  co_return _fishList;
}

Task<> FishPreplacedConstructor::BindData(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                                          const FishSpawnInfo* spawnInfo, int indexInGroup,
                                          int totalInGroup) {
  co_await SetUp(fish, infoLabel, spawnInfo, indexInGroup, totalInGroup);
  // Comes after SetUp, so a fish whose set-up throws never reaches the field.
  _movementField->Init(*fish);
}

FishInfoPresenterBase* FishPreplacedConstructor::CreateLabel(AquariumManager& manager) const {
  return manager.CreateNameLabel();
}

FishInfoPresenterBase* FishDisplayConstructor::CreateLabel(AquariumManager& manager) const {
  return manager.CreateCaption();
}

}  // namespace Zorvan
