#pragma once

// A place from which the world could be seen. The brain on the real camera shows the enabled one of
// highest priority. Stages on the same object move it; without any it stays where its object is.
//
//   VirtualCamera* view = object->Add<VirtualCamera>();
//   view->Follow = avatar;  object->Add<FollowBody>()->Offset = {0, 2, -4};
//   view->SetPriority(10);

#include <cstdint>

#include "engine/camera/CameraState.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

class VirtualCamera : public Component {
 public:
  Ref<SceneObject> Follow;
  Ref<SceneObject> LookAt;
  // As authored; what the stages make of it is in State().
  CameraLens Lens;

  int Priority() const { return _priority; }
  // Among equals, the one that was raised or enabled last wins.
  void SetPriority(int priority);

  // Puts the camera there at once, as near as its stages allow, and they go on from there.
  void ForcePose(Vector3 position, Quaternion rotation);
  // What it shows. Its object keeps the pose without offsets and corrections.
  const CameraState& State() const { return _state; }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class CameraSystem;
  friend class CameraBrain;

  void Advance(float seconds, float aspect);

  CameraState _state;
  int _priority = 0;
  std::uint64_t _turn = 0;
  std::int64_t _lastFrame = -2;
};

}  // namespace Zorvan
