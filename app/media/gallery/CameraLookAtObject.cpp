/*
 * Switches the camera's box on when the player arrives in the object's zone and off when they
 * leave, beginning with it off.
 */
#include "app/media/gallery/CameraLookAtObject.h"

#include "app/avatar/character/PlayerZone.h"

namespace Zorvan {

void CameraLookAtObject::OnCreate() {
  SetConfined(false);
  auto* zone = Owner()->GetOrAdd<PlayerZone>();
  zone->OnArrived.Subscribe(this, [this] {
    OnColliderEnter.Invoke(Owner());
    SetConfined(true);
  });
  zone->OnExited.Subscribe(this, [this] { SetConfined(false); });
}

}  // namespace Zorvan
