#pragma once

#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/physics/Collider.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class MeshRenderer;
class POVCameraConfineVolume;

// A picture in the gallery. Whoever stops before it looks at it through the point-of-view camera,
// and then it shows a finer texture: the remote asset of the same name with "_hd" behind it.
//   object koi at=0,0,5 own-layer=Sensor
//     BoxCollider size=2,2,2 trigger=true
//     GalleryArtWork distanceToCamera=2 povCameraTarget=0,1.6,3 povCameraConfineVolume=room
//     object displayitems_mesh at=0,1.6,0 scale=1.8,1.2,1
//       MeshRenderer shape=quad shader=Unlit
//         material _MainTex=@art/koi
//     object room own-layer=Hidden
//       BoxCollider center=0,1.6,-1.2 size=2,1.4,1.8
//       POVCameraConfineVolume
class GalleryArtWork : public Component, public ITriggerListener {
 public:
  // What an author calls the work's zone and the camera's box.
  static constexpr std::string_view POV_CAMERA_BOX_COLLIDER = "displayitems_collider";
  static constexpr std::string_view POV_CAMERA_CONFINE_VOLUME = "displayitems_confine_volume";

  // The camera's width of view and the speed of its zoom go by it.
  float DistanceToCamera = 8;
  // In the world.
  Vector3 POVCameraTarget;
  // Degrees to the right and downwards; what is not above 0 follows from the way to the work.
  Vector2 POVCameraAxis;
  Ref<Zorvan::POVCameraConfineVolume> POVCameraConfineVolume;

  // The player's own avatar and this work's zone.
  UiEvent<SceneObject*> OnColliderEnter, OnColliderExit, OnColliderStay;

  std::string TextureName, HDTextureName;

  // Shows the texture of this address and gives back the one before.
  Task<> ApplyTextureAsync(std::string newAddress);
  // The work's direction to the right, in the world, and how wide it is.
  Vector3 Right();
  float Width();
  float Height();

  // Whether it belongs to the character that the player walks.
  static bool IsPlayer(const Collider& other);

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 protected:
  void OnFirstFrame() override;

 private:
  MeshRenderer* ItemMesh() const;
  // Answers with the name of the texture that was there; empty when nothing has changed.
  Task<std::string> LoadAssetAsync(std::string key);

  Vector3 _right;
  float _width = 0;
  // The newest wish counts, whichever texture comes last.
  int _turn = 0;
};

}  // namespace Zorvan
