#include "app/core/effects/BillBoard.h"

#include "engine/render/Camera.h"

namespace Zorvan {

void BillBoard::FaceCamera() {
  const Camera* camera = Camera::Main();
  if (!camera) return;
  // Texts and pictures are read from behind their z axis.
  const Vector3 here = Owner()->Position();
  Owner()->LookAt(here + (here - camera->Owner()->Position()).WithY(0));
}

}  // namespace Zorvan
