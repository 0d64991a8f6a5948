/*
 * Raises an effect's particles in the drawing order and announces its end once.
 */
#include "app/avatar/emote/EffectController.h"

#include "engine/render/ParticleSystem.h"

namespace Zorvan {

void EffectController::OnCreate() {
  for (ParticleSystem* particles : Owner()->AllInChildren<ParticleSystem>()) {
    // Adding, instead of assigning, keeps the systems' order among themselves.
    particles->SortingOrder += SortingOrderLift;
  }
}

void EffectController::SetFinishSource(Stream<Unit>& finishSourceObservable) {
  finishSourceObservable.Subscribe(this, [this] {
    // Later values of the source are ignored.
    if (!std::exchange(_isFinished, true)) _finished.Publish(this);
  });
}

}  // namespace Zorvan
