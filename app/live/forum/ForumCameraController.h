#pragma once

#include <vector>

#include "engine/core/SceneObject.h"

namespace Zorvan {

class Camera;

// The cameras that look at a forum's stage: the children of its object, of which one is live while
// the controller's own object is shown. For those who film an event.
class ForumCameraController : public Component {
 public:
  void Activate();
  void Deactivate();
  void NextCamera();
  int CameraCount() const { return static_cast<int>(_cameras.size()); }
  // The one that shows what the live camera sees.
  Ref<Camera> MainCamera() const { return _mainCamera; }

 protected:
  void OnCreate() override;
  void OnLateFrame() override;

 private:
  void Show(int index);

  std::vector<Ref<SceneObject>> _cameras;
  Ref<Camera> _mainCamera;
  int _index = 0;
};

}  // namespace Zorvan
