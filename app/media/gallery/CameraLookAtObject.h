#pragma once

#include <string_view>

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Something that a look-at camera can be led to: where the camera stands, and the box that it stays
// in while the player is in this object's zone.
class CameraLookAtObject : public Component {
 public:
  // What an author calls the object's zone and the camera's box.
  static constexpr std::string_view POV_CAMERA_BOX_COLLIDER = "item_collider";
  static constexpr std::string_view POV_CAMERA_CONFINE_VOLUME = "item_confine_volume";

  float distanceToCamera = 8;
  // In the world.
  Vector3 povCameraTarget;
  Ref<BoxCollider> povCameraConfineVolume;

  // The player has come, not only ended an emote here.
  UiEvent<SceneObject*> OnColliderEnter;

 protected:
  void OnCreate() override;

 private:
  void SetConfined(bool isConfined) {
    if (povCameraConfineVolume) povCameraConfineVolume->SetEnabled(isConfined);
  }
};

}  // namespace Zorvan
