#pragma once

#include <memory>
#include <vector>

#include "engine/animation/PositionConstraint.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"
#include "engine/math/Curve.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

class Material;
class MeshRenderer;

// What a cleaner sucks up: small pieces whirl from the rubbish to the nozzle, and then the rubbish
// itself is drawn in.
class FxVaccumController : public Component {
 public:
  // Some time after each Stop.
  Stream<Unit>& FxFinishedObservable() { return _fxFinished; }

  // The pieces look like the renderer's.
  void Play(SceneObject* vaccumTrans, SceneObject* rubbishTrans, MeshRenderer* fxRubbishRenderer);
  void Stop();
  // Lets go of the rubbish; nothing is finished.
  void Cancel();

 protected:
  void OnLateFrame() override;

 private:
  static constexpr const char* _propIdSuckPoint = "_SuckPoint";
  static constexpr const char* _propIdSuckStrength = "_SuckStrength";

  void EndSuction();
  void SetRubbishVuccumPoint(Vector3 offset) { _rubbishParticle->OrbitalOffset = offset; }
  void SuckRubbish(float goalStrength, float duration);
  void SuckRubbish(const std::shared_ptr<Material>& material, float goalStrength, float duration);

  ELEMENT(ParticleSystem, _rubbishParticle);
  ELEMENT(ParticleSystem, _airParticle);
  ELEMENT(PositionConstraint, _airConstrint);
  TUNED(Curve, _suckSpeedCurve, Curve::Linear(0, 0, 1, 1));
  TUNED(float, _delayAfterStop, 2);

  Ref<SceneObject> _currentVuccumTrans;
  Ref<SceneObject> _currentRubbishTrans;
  bool _isTracing = false;
  Tween _finish;
  std::vector<Tween> _sucking;
  Subject<Unit> _fxFinished;
};

}  // namespace Zorvan
