#pragma once

// Sits beside a real camera and gives it the view of the leading virtual camera, blending over when
// another one takes the lead. It needs no picture to do so.
//
//   CameraBrain* brain = camera->Owner()->Add<CameraBrain>();
//   brain->BlendSeconds = 1;  closeUp->SetPriority(10);
//   co_await WaitUntil([&] { return !brain->IsBlending(); });

#include "engine/camera/CameraState.h"
#include "engine/core/Component.h"

namespace Zorvan {

class VirtualCamera;

class CameraBrain : public Component {
 public:
  // Read at the change of cameras; 0 is a cut.
  float BlendSeconds = 0.5f;
  // With one, it chooses only among the virtual cameras below this object.
  Ref<SceneObject> Rig;

  // After every change of cameras for a frame at least, also after a cut.
  bool IsBlending() const { return _isBlending; }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class CameraSystem;

  void Advance(float seconds, VirtualCamera* leading);
  void BeginBlend();
  void Show(const CameraState& state);

  Ref<VirtualCamera> _active;
  // While it lives, the camera that is left goes on following its targets.
  Ref<VirtualCamera> _leaving;
  CameraState _from, _shown;
  float _blendSeconds = 0, _blendedSeconds = 0;
  bool _isShowing = false;
  bool _isBlending = false;
};

}  // namespace Zorvan
