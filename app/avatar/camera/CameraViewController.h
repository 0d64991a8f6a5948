#pragma once

#include "app/avatar/camera/CharacterCameraOptions.h"
#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class CharacterBase;
class CharacterCameraManager;
class VirtualCamera;

// One way of looking at the world, which the manager may give the main camera to.
class CameraViewController : public Component {
 public:
  Ref<CharacterCameraManager> Manager;
  void SetManager(Ref<CharacterCameraManager> manager);

  virtual CharacterCameraMode TargetMode() const = 0;
  // Nobody waits for it.
  virtual Task<> SetCharacterAsync(Ref<CharacterBase> character,
                                   CharacterCameraOptions options) = 0;
  virtual void SetActivate(bool isActivate) = 0;

 protected:
  static void SetVirtualCameraEnable(VirtualCamera& virtualCamera, bool isEnable);
  // Leaves all avatars out of the picture, or brings them back.
  void SetCullingAllAvatar(bool isCulling);
  // Degrees to the right and upwards by which the player turns the view in this frame.
  static Vector2 LookInput();
};

}  // namespace Zorvan
