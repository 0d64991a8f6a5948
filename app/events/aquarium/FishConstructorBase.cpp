/*
 * Prepares one fish at a time and keeps those that succeed. TryBindData runs the BindData of the
 * derived class and adds the fish to _fishList only when that ends without an exception. SetUp is
 * the shared part that BindData can call: ratios first, then the record, then the fish's own Init.
 */
#include "app/events/aquarium/FishConstructorBase.h"

#include <algorithm>
#include <stdexcept>

#include "app/events/aquarium/AquariumAssetPool.h"
#include "engine/core/App.h"
#include "engine/math/Random.h"

namespace Zorvan {

Task<> FishConstructorBase::SetUp(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                                  const FishSpawnInfo* spawnInfo, int indexInGroup,
                                  int totalInGroup) {
  if (spawnInfo) {
    const auto differing = [](float ratio, float range) {
      // With a ratio of 1 and a range of 0.2 this draws from 0.8 to 1.2; a range wider than the
      // ratio could go below zero and is cut off there.
      return std::max(Random::Range(ratio - range, ratio + range), 0.f);
    };
    fish->SetScaleRatio(differing(fish->ScaleRatio(), spawnInfo->scaleBiasRange));
    fish->SetSpeedRatio(differing(fish->SpeedRatio(), spawnInfo->speedBiasRange));
  }
  const std::shared_ptr<const FishData> data =
      AquariumAssetPool::Instance().GetFishData(fish->Id());
  // Before SetActive, so that a fish without a record is never switched on here.
  if (!data) throw std::out_of_range("no fish " + fish->Id());
  fish->SetActive(true);
  fish->Owner()->SetParent(Owner());
  co_await fish->Init(data, _movementField, &*infoLabel, indexInGroup, totalInGroup);
}

Task<> FishConstructorBase::TryBindData(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                                        const FishSpawnInfo* spawnInfo, int indexInGroup,
                                        int totalInGroup) {
  try {
    co_await BindData(fish, infoLabel, spawnInfo, indexInGroup, totalInGroup);
    _fishList.push_back(fish);
  } catch (...) {
    // When this component's own life has ended, the exception goes on to the caller, with nothing
    // reported or destroyed here.
    LifeToken().ThrowIfCanceled();
    App::Current().ReportFailure(std::current_exception());
    if (fish) Destroy(fish->Owner());
    if (infoLabel) Destroy(infoLabel->Owner());
  }
}

}  // namespace Zorvan
