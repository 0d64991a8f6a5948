#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// A cube that floats and turns in a shaft of light, and can be dimmed.
class FxFragmentLight : public Component {
 public:
  void TurnOff();
  void TurnOn();

 private:
  void OnFirstFrame() override { Prepare(); }
  void OnPhysicsStep() override;
  void Prepare();
  void Turn(Vector3 cylinderRatio, Vector3 cubeRatio);

  ELEMENT(SceneObject, _cubeBaseTrans);
  ELEMENT(SceneObject, _cubeTrans);
  ELEMENT(Renderer, _cubeRenderer);
  OPTIONAL_ELEMENT_LIST(ParticleSystem, _fxParticles);
  OPTIONAL_ELEMENT_LIST(Renderer, _cylinderFxRendererList);
  // Degrees in a physics step.
  TUNED(Vector3, _rotateSpeed, Vector3());
  TUNED(float, _floatSpeed, 0);
  TUNED(float, _floatLength, 0);
  TUNED(Vector3, _turnOffHsvRatio, Vector3::One());
  TUNED(Vector3, _turnOffCubeHsvRatio, Vector3());
  TUNED(float, _turnDuration, 1);

  std::shared_ptr<Material> _cubeMat;
  std::vector<std::shared_ptr<Material>> _cylinderFxMats;
  std::vector<float> _psInitialEmissions;
  std::vector<Tween> _turning;
  Vector3 _initialCubePos;
  bool _isPrepared = false;
};

}  // namespace Zorvan
