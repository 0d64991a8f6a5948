/*
 * Holds what all kinds of fish share: setup, the clock of each fish, and the moves that a kind can
 * use in its UpdateMovement. Init binds the record, field and label first; after that each frame
 * moves the fish, advances its lifetime and updates the label, in that order, so that the label
 * follows the new position.
 */
#include "app/events/aquarium/FishBase.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/math/Random.h"

namespace Zorvan {

Task<> FishBase::Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                      FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) {
  Bind(std::move(data), movement, infoLabel, indexInGroup, totalInGroup);
  // Only after Bind, since Scale is 0 without a record and the fish would vanish.
  Owner()->SetLocalScale(Vector3::One() * Scale());
  _lifetime = *_lifeTimeOffset;
  co_return;
}

void FishBase::Bind(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                    FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) {
  _instanceId = Random::Range(0, _instanceIdRange);
  _fishData = std::move(data);
  _movement = movement;
  _instanceIndexInGroup = indexInGroup;
  _totalInGroup = totalInGroup;
  _infoLabel = infoLabel;
  // The label must exist here; later it may go before the fish does, so OnEachFrame checks it.
  _infoLabel->SetData(_fishData);
}

void FishBase::OnEachFrame() {
  UpdateMovement();
  // The clock runs with the swimming speed: at a speed ratio of 1 and an axel rate of 1, one
  // second counts as two.
  _lifetime += App::Current().Time().Delta() * SpeedRatio() * (1 + _axelRate);
  if (_infoLabel) _infoLabel->UpdateAppearance(*this);
}

void FishBase::SetOffset(Vector3 offset) {
  _offset = offset;
  // Added to the present position, so a second call moves the fish on from there, while _offset
  // keeps only the last value.
  Owner()->SetPosition(Owner()->Position() + offset);
}

Vector3 FishBase::NameLabelPos() const {
  return (_infoLabelTrans ? _infoLabelTrans.Get() : Owner())->Position();
}

void FishBase::Swim(SceneObject& body, const OverlapInfo* overlapInfo) {
  if (!_movement) return;
  const Vector3 next = _movement->Next(*this, overlapInfo);
  // Turn before moving: once the body stands at next, there is no direction left to look in.
  body.LookAt(next);
  body.SetPosition(next);
}

void FishBase::Bob(SceneObject& anchor, float range, float speed) const {
  // The id shifts the wave by up to 10 seconds, so fish don't bob in step; id 5000 is 5 seconds
  // ahead. At speed 10 one wave takes about 6.3 seconds.
  const double time = App::Current().Time().RealTime() + InstanceIdNormalize() * 10;
  anchor.SetLocalPosition({0, range * static_cast<float>(std::sin(speed * 0.1 * time)), 0});
}

}  // namespace Zorvan
