#include "app/media/gallery/CameraLookAtObject.h"

#include "app/media/gallery/GalleryArtWork.h"

namespace Zorvan {

void CameraLookAtObject::OnTriggerEnter(Collider& other) {
  if (!GalleryArtWork::IsPlayer(other)) return;
  OnColliderEnter.Invoke(Owner());
  SetConfined(true);
}

void CameraLookAtObject::OnTriggerExit(Collider& other) {
  if (GalleryArtWork::IsPlayer(other)) SetConfined(false);
}

}  // namespace Zorvan
