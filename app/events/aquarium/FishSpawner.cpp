/*
 * Fills a tank with fish. Execute goes through the spawn list, instantiates the fish one after
 * another and hands each, with a name label of its own, to TryBindData. BindData stands the fish
 * at the spawner, readies its movement field and gives it a random offset from
 * GetUnoverlapRandomPos. SpawnInfoList has to be filled before Execute runs, since the total is
 * counted up front.
 */
#include "app/events/aquarium/FishSpawner.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/events/aquarium/AquariumManager.h"
#include "app/events/aquarium/AquariumUtils.h"
#include "engine/core/Tasks.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

Task<FishConstructorBase::FishList> FishSpawner::Execute(AquariumManager& parentManager) {
  int total = 0, index = 0;
  for (const FishSpawnInfo& info : SpawnInfoList) total += info.amount;
  for (const FishSpawnInfo& info : SpawnInfoList) {
    for (int i = 0; i < info.amount; ++i, ++index) {
      const Ref<SceneObject> copy =
          co_await OrNone(MainSystem::Instance()->RemoteAssets->InstantiateAsync(
                              info.fishPref, Owner(), LifeToken()),
                          LifeToken());
      // Its file is lost, and the others would miss it too.
      if (!copy) {
        // Counts the fish that were not made, so the next kind keeps its numbers. With amounts 3
        // and 2 and a failure at i = 1, index goes from 1 to 3, and the second kind still starts
        // at 3 of 5.
        index += info.amount - i;
        break;
      }
      co_await TryBindData(copy->Get<FishBase>(), parentManager.CreateNameLabel(), &info, index,
                           total);
    }
  }
  co_return _fishList;
}

Task<> FishSpawner::BindData(Ref<FishBase> fish, Ref<FishInfoPresenterBase> infoLabel,
                             const FishSpawnInfo* spawnInfo, int indexInGroup, int totalInGroup) {
  co_await SetUp(fish, infoLabel, spawnInfo, indexInGroup, totalInGroup);
  fish->Owner()->SetPosition(Owner()->Position());
  _movementField->Init(*fish);
  // Comes after Init, which may move the fish: the overlap test is made around where it stands
  // now.
  fish->SetOffset(GetUnoverlapRandomPos(*fish->Owner(), fish->EvaluateSize()));
}

Vector3 FishSpawner::GetUnoverlapRandomPos(const SceneObject& trans, Vector3 size) const {
  const auto isFree = [&](Vector3 offset) {
    return std::ranges::none_of(
        Physics::OverlapBox(trans.Position() + offset, size / 2, trans.Rotation()),
        [&](const Collider* each) {
          // Colliders below the fish itself don't count, or it could block its own place.
          return each->Owner()->Tag == _fishTag && !each->Owner()->IsBelow(&trans);
        });
  };
  Vector3 offset;
  for (int i = 0; i < _fillTryCount; ++i) {
    offset = AquariumUtils::GetRandomPointInSphere(*_emitterRadius, *_emitterEdgeConvergence);
    // Without the flag the first point is taken and physics is not asked. When all 30 tries
    // overlap, the last point drawn is returned all the same.
    if (!*_tryAvoidInstancingOverlap || isFree(offset)) break;
  }
  return offset;
}

}  // namespace Zorvan
