#pragma once

#include "app/events/aquarium/FishBase.h"
#include "engine/math/Spline.h"

// The ways to swim. Those that go by steps make one of a physics step's length in every frame, so
// fish are slower where frames are few.
namespace Zorvan {

// Not at all.
class DisplayMovementField : public MovementFieldBase {
 public:
  void Init(FishBase&) override {}
  Vector3 Next(const FishBase&, const OverlapInfo*) override { return {}; }
};

// After something that moves, each at its own place beside it.
class FollowMovementField : public MovementFieldBase {
 public:
  void Init(FishBase& fish) override;
  Vector3 Next(const FishBase& fish, const OverlapInfo* overlapInfo) override;

  SceneObject* Target() const { return _target; }

 private:
  ELEMENT(SceneObject, _target);
  TUNED(float, _forceStrength, 0.25f);
};

// Round and round on a smooth way.
class PathMovementField : public MovementFieldBase {
 public:
  void Init(FishBase& fish) override;
  Vector3 Next(const FishBase& fish, const OverlapInfo* overlapInfo) override;

 private:
  const Spline& Path();

  // Its children are the points of the way, which ends where it began.
  ELEMENT(SceneObject, _path);
  // Seconds of a fish's life for each round.
  TUNED(float, _aroundBaseTime, 1);
  // Spreads a group along the way.
  TUNED(bool, _isRandomAround, false);
  TUNED(bool, _isReverse, false);
  Spline _spline;
};

// Wherever it likes, in gentle bends.
class SelfNavigationField : public MovementFieldBase {
 public:
  void Init(FishBase& fish) override;
  Vector3 Next(const FishBase& fish, const OverlapInfo* overlapInfo) override;

  Vector2 Bendtrength() const { return *_bendStrength * _valueSacle; }
  float BendSpeed() const { return *_bendSpeed * _valueSacle; }
  float BendOctarve() const { return *_bendOctarve; }

 private:
  static constexpr float _valueSacle = 0.01f;

  // To the sides, and up and down.
  TUNED(Vector2, _bendStrength, Vector2());
  TUNED(float, _bendOctarve, 1);
  TUNED(float, _bendSpeed, 1);
  TUNED(float, _limitationForce, 1);
  // How much of its climb a fish loses in a second. Without it some end up swimming upright.
  TUNED(float, _levelling, 0);
};

}  // namespace Zorvan
