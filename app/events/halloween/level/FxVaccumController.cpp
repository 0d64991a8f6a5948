/*
 * Runs the suction effect between a nozzle and a piece of rubbish. Play stores both and starts the
 * particles, and OnLateFrame then keeps them aimed while the nozzle moves. Stop and Cancel end
 * this and work on what the last Play stored: Stop draws the rubbish in and publishes the finish
 * later, Cancel eases it back.
 */
#include "app/events/halloween/level/FxVaccumController.h"

#include "engine/render/MeshRenderer.h"

namespace Zorvan {

void FxVaccumController::Play(SceneObject* vaccumTrans, SceneObject* rubbishTrans,
                              MeshRenderer* fxRubbishRenderer) {
  // Drops a finish still pending from an earlier Stop, so it can't be published in the middle of
  // the new run.
  EndSuction();
  _currentVuccumTrans = vaccumTrans;
  _currentRubbishTrans = rubbishTrans;
  SceneObject& pieces = *_rubbishParticle->Owner();
  pieces.SetPosition(rubbishTrans->Position());
  pieces.LookAt(vaccumTrans->Position().WithY(0));
  _airConstrint->Follow(vaccumTrans);
  _isTracing = true;
  _rubbishParticle->ParticleMesh = fxRubbishRenderer->GetMesh();
  _rubbishParticle->SetMaterials(fxRubbishRenderer->SharedMaterials());
  _rubbishParticle->Play();
}

// After the animators, which move the nozzle.
void FxVaccumController::OnLateFrame() {
  if (!_isTracing || !_currentVuccumTrans) return;
  const SceneObject& pieces = *_rubbishParticle->Owner();
  const Vector3 nozzle = _currentVuccumTrans->Position();
  // The offset is in the pieces' own axes; a world vector would point the wrong way once LookAt
  // has turned them.
  SetRubbishVuccumPoint(pieces.InverseTransformDirection(nozzle - pieces.Position()));
  _airParticle->Owner()->LookAt(pieces.Position());
}

void FxVaccumController::Stop() {
  _rubbishParticle->Stop();
  EndSuction();
  _sucking.clear();
  // With the default delay of 2 the pull lasts 1, so the rubbish is drawn in well before the
  // finish at 2.
  SuckRubbish(1, _delayAfterStop * 0.5f);
  _finish = Animate(this, _delayAfterStop,
                    [this](float way) {
                      // The step runs all along the way, and only the end, at exactly 1,
                      // publishes.
                      if (way == 1) _fxFinished.Publish();
                    },
                    {.Ease = Ease::Linear});
}

void FxVaccumController::Cancel() {
  _rubbishParticle->Stop();
  EndSuction();
  for (Tween& sucking : std::exchange(_sucking, {})) sucking.Stop();
  SuckRubbish(0, 0.2f);
}

void FxVaccumController::EndSuction() {
  _finish.Stop();
  _isTracing = false;
}

void FxVaccumController::SuckRubbish(float goalStrength, float duration) {
  if (!_currentRubbishTrans) return;
  for (MeshRenderer* renderer : _currentRubbishTrans->AllInChildren<MeshRenderer>()) {
    for (const auto& material : renderer->OwnMaterials())
      if (material) SuckRubbish(material, goalStrength, duration);
  }
}

void FxVaccumController::SuckRubbish(const std::shared_ptr<Material>& material, float goalStrength,
                                     float duration) {
  if (_currentVuccumTrans)
    material->SetVector(_propIdSuckPoint, Vector4::From(_currentVuccumTrans->Position(), 0));
  // Starting from the present strength avoids a jump: canceled at 0.6, the value passes 0.3 where
  // the curve gives 0.5, and ends at 0.
  const float start = material->GetFloat(_propIdSuckStrength);
  _sucking.push_back(Animate(this, duration,
                             [=, curve = *_suckSpeedCurve](float way) {
                               material->SetFloat(_propIdSuckStrength,
                                                  start + (goalStrength - start) * curve(way));
                             },
                             {.Ease = Ease::Linear}));
}

}  // namespace Zorvan
