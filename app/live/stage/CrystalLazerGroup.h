#pragma once

#include "app/live/stage/LazerGroupController.h"
#include "engine/core/Tween.h"

namespace Zorvan {

// A floating crystal: as soon as the lasers that enter it hit something, it changes its colour and
// sends out others.
class CrystalLazerGroup : public Component {
 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
  void OnPhysicsStep() override;
  void OnEachFrame() override;

 private:
  void Light(bool isHit);

  ELEMENT(SceneObject, _crystal);
  OPTIONAL_ELEMENT(MeshRenderer, _crystalRenderer);
  ELEMENT(LazerGroupController, _enterLazer);
  ELEMENT(LazerGroupController, _releaseLazer);
  TUNED(Vector3, _hsvShift, Vector3(0, 1, 1));
  TUNED(Vector3, _releaseHsvShift, Vector3(0, 1, 1));
  TUNED(Vector3, _rotatePower, Vector3());
  TUNED(Vector3, _movePower, Vector3());
  TUNED(float, _animSpeed, 1);
  TUNED(float, _appearance, 1);

  std::shared_ptr<Material> _material;
  Vector3 _modifyHsvShift{0, 1, 1};
  Vector3 _startPosition;
  float _releaseAlpha = 0;
  bool _hasBegun = false;
  Tween _change;
};

}  // namespace Zorvan
