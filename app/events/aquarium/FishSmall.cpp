/*
 * Hands its tuned values to the school effect and starts the school at an offset from the fish.
 */
#include "app/events/aquarium/FishSmall.h"

namespace Zorvan {

Task<> FishSmall::Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                       FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) {
  co_await FishBase::Init(data, movement, infoLabel, indexInGroup, totalInGroup);
  _vfx->MinSpeed = *_minSpeed;
  _vfx->MaxSpeed = *_maxSpeed;
  _vfx->SpawnOffset = *_spawnOffset;
  _vfx->SpawnRange = *_spawnRange;
  _vfx->Scale = Scale();
  _vfx->ScaleBias = *_scaleBias;
}

void FishSmall::SetOffset(Vector3 offset) {
  _offset = offset;
  // The target moves before Play, which scatters the members around it and reads the scale that
  // Init has set.
  _traceTarget->SetPosition(Owner()->Position() + offset);
  _vfx->Play();
}

}  // namespace Zorvan
