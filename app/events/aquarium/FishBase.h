#pragma once

#include "app/events/aquarium/FishDataList.h"
#include "app/events/aquarium/FishInfoPresenterBase.h"
#include "app/world/effects/overlap/OverlapAreaBase.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class FishBase;

// Says where a fish goes next.
struct IFishMovement {
  // One frame on, in the world. The overlap tells what the fish should keep away from; may be none.
  virtual Vector3 Next(const FishBase& fish, const OverlapInfo* overlapInfo) = 0;
};

class MovementFieldBase : public Component, public IFishMovement {
 public:
  // Once, when the fish has been set up.
  virtual void Init(FishBase& fish) = 0;
};

// A fish of the aquarium: its record, its place in its group, and a label over it. Its kind says
// what it looks like, a movement field where it swims.
class FishBase : public Component {
 public:
  enum class State { Idle, Move, Axel };

  // How much free room it needs.
  virtual Vector3 EvaluateSize() const = 0;
  virtual Task<> Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                      FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup);
  virtual void UpdateMovement() = 0;
  // Its place within its group; the fish moves there.
  virtual void SetOffset(Vector3 offset);
  virtual void ChangeState(State state) { _state = state; }

  const std::string& Id() const { return *_id; }
  State CurrentState() const { return _state; }
  Vector3 Offset() const { return _offset; }
  float LifeTime() const { return _lifetime; }
  float LifeTimeOffset() const { return *_lifeTimeOffset; }
  float SpeedRatio() const { return *_speedRatio; }
  void SetSpeedRatio(float ratio) { _speedRatio.Set(ratio); }
  float Speed() const { return _fishData ? SpeedRatio() * _fishData->speed : 0; }
  float ScaleRatio() const { return *_scaleRatio; }
  void SetScaleRatio(float ratio) { _scaleRatio.Set(ratio); }
  float Scale() const { return _fishData ? ScaleRatio() * _fishData->scale : 0; }
  int InstanceId() const { return _instanceId; }
  float InstanceIdNormalize() const { return static_cast<float>(_instanceId) / _instanceIdRange; }
  float InstanceIdNormalizeInGroup() const {
    return static_cast<float>(_instanceIndexInGroup) / static_cast<float>(_totalInGroup);
  }
  // How much faster it swims during a burst: 1 is twice as fast.
  float AxelRate() const { return _axelRate; }
  // Where its label is; without an anchor, at the fish.
  Vector3 NameLabelPos() const;

 protected:
  void OnEachFrame() override;

  // Takes over all that Init is given, and shows the record on the label.
  void Bind(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
            FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup);
  // Turns it to where its movement field leads, and moves it there.
  void Swim(SceneObject& body, const OverlapInfo* overlapInfo);
  // Lifts and sinks the part that carries the model.
  void Bob(SceneObject& anchor, float range, float speed) const;

  static constexpr int _instanceIdRange = 10000;

  TUNED(std::string, _id, "");
  TUNED(float, _speedRatio, 1);
  TUNED(float, _scaleRatio, 1);
  TUNED(float, _lifeTimeOffset, 0);
  OPTIONAL_ELEMENT(SceneObject, _infoLabelTrans);

  std::shared_ptr<const FishData> _fishData;
  Ref<MovementFieldBase> _movement;
  Ref<FishInfoPresenterBase> _infoLabel;
  State _state = State::Idle;
  Vector3 _offset;
  int _instanceId = 0;
  int _instanceIndexInGroup = 0;
  int _totalInGroup = 1;
  float _axelRate = 0;
  float _lifetime = 0;
};

}  // namespace Zorvan
