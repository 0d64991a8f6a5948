#include "app/world/effects/mirror/InteriorMirror.h"

namespace Zorvan {

void InteriorMirror::OnFirstFrame() {
  mirrorCamera = Get<Camera>();
}

void InteriorMirror::OnEachFrame() {
  // A place may stand before its camera does.
  if (!mainCamera) mainCamera = Camera::Main();
  if (!mirrorPlane || !mainCamera || !mirrorCamera) return;
  // Its picture costs as much as the main one.
  const Renderer* glass = mirrorPlane->Get<Renderer>();
  if (glass) mirrorCamera->SetEnabled(glass->IsVisible());
  const Vector3 eye = mirrorPlane->InverseTransformPoint(mainCamera->Owner()->Position());
  mirrorCamera->Owner()->SetPosition(mirrorPlane->TransformPoint(eye.WithY(-eye.Y)));
}

}  // namespace Zorvan
