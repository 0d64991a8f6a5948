/*
 * Loads the fish records and the motion clips, and keeps them for all fish to share. Initialize
 * has to finish before GetFishData can find anything, while clips are fetched on first demand and
 * then served from the map. Dispose hands everything back by address and leaves the pool empty,
 * ready for another Initialize.
 */
#include "app/events/aquarium/AquariumAssetPool.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/animation/AnimationClip.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

const AppStatic<AquariumAssetPool> AquariumAssetPool::_instance;

Task<> AquariumAssetPool::Initialize() {
  _fishDataList =
      co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<FishDataList>(_fishDataAddress);
}

std::shared_ptr<const FishData> AquariumAssetPool::GetFishData(std::string_view id) const {
  if (!_fishDataList) return nullptr;
  const auto found = std::ranges::find(_fishDataList->Elements, id, &FishData::id);
  if (found == _fishDataList->Elements.end()) return nullptr;
  // Points at one record but shares ownership of the whole list, so the record stays valid after
  // the pool drops or replaces its list.
  return {_fishDataList, &*found};
}

Task<std::shared_ptr<const AnimationClip>> AquariumAssetPool::GetFishMotion(std::string address,
                                                                            CancelToken token) {
  if (const auto known = _fishMotionDic.find(address); known != _fishMotionDic.end())
    co_return known->second;
  const std::shared_ptr<const AnimationClip> clip = co_await OrNone(
      MainSystem::Instance()->RemoteAssets->LoadAssetAsync<AnimationClip>(address, token), token);
  // A failed load isn't remembered, so the next request for that address tries again.
  if (clip) _fishMotionDic[address] = clip;
  co_return clip;
}

void AquariumAssetPool::Dispose() {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  if (_fishDataList) assets.ReleaseAsset(_fishDataAddress);
  // The map's keys are the addresses to release, so it may be cleared only afterwards.
  for (const auto& [address, clip] : _fishMotionDic) assets.ReleaseAsset(address);
  _fishDataList = nullptr;
  _fishMotionDic.clear();
}

}  // namespace Zorvan
