#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

class Camera;
class CharacterAvatar;
class MoveRunner;
class SpringBoneColliderSwitch;

// Turns the stick into a character's walk: up is away from the camera. It sits beside the capsule,
// and nothing turns or moves while it is disabled.
class DefaultAvatarController : public Component {
 public:
  static constexpr float DEFAULT_RUN_SPEED_MAX = 5.0f;
  static constexpr float DEFAULT_WALK_SPEED_MAX = 1.5f;
  // The share of the remaining angle that each frame turns.
  static constexpr float ROTATION_SMOOTH_TIME = 0.5f;

  struct InputMagnitudeNormalizer {
    static constexpr float WALK_THRESHOLD = 0.8f;
    static constexpr float WALK_MAGNITUDE = 1 / 3.0f;
    static constexpr float MIN = 0.01f;

    bool AllowRun = false;

    // 0 stands, a third walks, 1 runs.
    float Normalize(Vector2 input) const;
  };

  DefaultAvatarController();
  ~DefaultAvatarController() override;

  ObservableValue<float> AnimatorSpeedParam;
  Ref<Zorvan::CharacterAvatar> CharacterAvatar;
  Ref<SceneObject> CameraLookTarget() const;
  Stream<bool>& IsEnableObservable() { return _isEnableSubject; }

  void SetMainCamera(Ref<Camera> camera);
  void SetCharacterAvatar(Ref<Zorvan::CharacterAvatar> avatar);
  // Chooses what moves the character. Until then it turns and steps on the spot, and warps fail.
  void SetEnableNavmesh(bool enableNavmesh);
  void SetAllowRun(bool allowRun) { _inputMagnitudeNormalizer.AllowRun = allowRun; }
  // In thousandths of a metre a second. The first frame puts the defaults in their place.
  void SetSceneMoveSpeed(std::int32_t runningSpeed, std::int32_t walkingSpeed);

  float GetSpeedParam() const { return AnimatorSpeedParam.Value(); }
  void SetSpeedParam(float value);
  // In thousandths.
  std::int32_t GetSpeedNetworkParam() const;
  void SetSpeedNetworkParam(std::int32_t value) { SetSpeedParam(value / 1000.0f); }

  void SetMoveInput(Vector2 input);
  // After the camera has turned.
  void RefreshDirection();
  void CalcRotation();
  void FaceCamera();
  void ProcessInput();

  // A character that has walked before turns back to where it was heading.
  void Warp(Vector3 position, Quaternion rotation);
  void SetPosAndRot(Vector3 position, Quaternion rotation);
  // Steps and turns without moving, for when something else moves the character.
  void SetMagnitudeAndRot(float magnitude, Quaternion rotation);

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnEachFrame() override { ProcessInput(); }
  void OnDisabled() override;
  void OnDestroyed() override { _isEnableSubject.Complete(); }

 private:
  std::optional<Quaternion> CameraYaw() const;

  Subject<bool> _isEnableSubject;
  InputMagnitudeNormalizer _inputMagnitudeNormalizer;
  std::vector<Ref<SpringBoneColliderSwitch>> _colliderSwitches;
  Ref<Camera> _mainCamera;
  // None until the character is first sent somewhere.
  std::optional<Quaternion> _targetRotation;
  Vector2 _directionInput;
  std::unique_ptr<MoveRunner> _moveRunner;
  float _inputMagnitude = 0;
  float _runSpeedMax = 0;
  float _walkSpeedMax = 0;
  float _moveSpeed = 0;
};

}  // namespace Zorvan
