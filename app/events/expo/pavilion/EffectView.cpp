/*
 * Restarts a particle system at each opening, with old particles cleared first, and deactivates
 * and stops it on closing.
 */
#include "app/events/expo/pavilion/EffectView.h"

#include "engine/core/SceneObject.h"

namespace Zorvan {

void EffectView::OpenView() {
  InteractableView::OpenView();
  _particleSystem->SetActive(true);
  _particleSystem->Clear();
  _particleSystem->Play();
}

void EffectView::CloseView() {
  InteractableView::CloseView();
  _particleSystem->SetActive(false);
  _particleSystem->Stop();
}

}  // namespace Zorvan
