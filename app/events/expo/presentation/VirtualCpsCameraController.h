#pragma once

#include <map>
#include <string>

#include "app/avatar/camera/CustomViewCameraController.h"

namespace Zorvan {

// Stands before the first target that it is given and turns from there to the others.
class VirtualCpsCameraController : public CustomViewCameraController {
 public:
  // At the top of the scene. It knows the targets that are there by now.
  static VirtualCpsCameraController* Create();

  // A tag that no target has changes nothing.
  void SetTarget(const std::string& targetTag);
  Ref<SceneObject> FindTarget(const std::string& targetTag) const;

  Task<> SetCharacterAsync(Ref<CharacterBase>, CharacterCameraOptions) override { co_return; }

 protected:
  void OnCreate() override;
  void OnDestroyed() override;
  void OnActivateChanged(bool isActivate) override;

 private:
  void ShowInvitations(bool show);

  Ref<VirtualCamera> _virtualCamera;
  std::map<std::string, Ref<SceneObject>> _targetDict;
};

}  // namespace Zorvan
