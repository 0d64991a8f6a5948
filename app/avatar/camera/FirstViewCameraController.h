#pragma once

#include "app/avatar/camera/CameraViewController.h"
#include "app/avatar/motion/InteractableType.h"
#include "engine/core/Subscription.h"

namespace Zorvan {

class FollowBody;
class PovAim;

// Looks through the character's eyes, and hides the character meanwhile.
class FirstViewCameraController : public CameraViewController {
 public:
  // Above the head bone.
  static constexpr float DEFAULT_EYE_OFFSET = 0.06f;

  // With its virtual camera, which rests until there is a character.
  static FirstViewCameraController* Create(SceneObject* parent);

  CharacterCameraMode TargetMode() const override { return CharacterCameraMode::FirstPerson; }
  Task<> SetCharacterAsync(Ref<CharacterBase> character, CharacterCameraOptions options) override;
  void SetActivate(bool isActivate) override;
  // Looks where the character faces.
  void DoCentering();

 protected:
  void OnEachFrame() override;

 private:
  void TakeEyes();
  void FollowRoot();
  void FollowHead();
  void OnInteractTypeChanged(InteractableType type);

  Ref<VirtualCamera> _virtualCamera;
  Ref<FollowBody> _body;
  Ref<PovAim> _aim;
  Ref<CharacterBase> _character;
  Subscription _interactType;
  Subscription _newBody;
  float _yOffset = 0;
  // While the character sits or lies down, the view goes with its head.
  float _centeringSeconds = 0;
  bool _isActivated = false;
  bool _hasTurned = false;
};

}  // namespace Zorvan
