#pragma once

#include "app/core/SingletonComponent.h"
#include "app/user/EnumItemCategory.h"
#include "engine/assets/Element.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class TouchDetector;
struct Touch;

// Moves the editor's camera: a drag turns it round the avatar or lifts it, two fingers zoom, a
// double tap resets it, and each menu draws it to what that menu changes.
class AvatarViewManager : public SingletonComponent<AvatarViewManager> {
 public:
  enum class RotState { None, Pitch, Yaw };
  enum class ResetMenyuType { Head, Body, Preview };

  void SetPreviewArea(TouchDetector& area);
  void ChangeMenu(EnumMenuCategory category);

 protected:
  void OnFirstFrame() override;
  void OnPhysicsStep() override;
  void OnEachFrame() override;

 private:
  bool IsTouched() const;
  void OnPointerUp();
  void CameraOperation();
  void CalcCameraRotAxel(const Touch& touch);
  void SampleDirection(Vector2 move);
  void CalcCameraZoomAxel(Vector2 a, Vector2 b);
  void ResetCamerPosition();

  void UpdateCameraPosition();
  void UpdateCameraRotation();
  void UpdateCameraZoom();

  SceneObject& Target() const;
  void SetTargetPosition(SceneObject& target);
  void SetTargetNoRotePosition(SceneObject& target);
  void Glide(std::function<void(float)> step);

  ELEMENT(SceneObject, _cameraRigYaw);
  ELEMENT(SceneObject, _cameraRigPitch);
  ELEMENT(SceneObject, _cameraTrans);
  ELEMENT(SceneObject, _changeWhole);
  ELEMENT(SceneObject, _changeHead);
  ELEMENT(SceneObject, _characterSelect);
  TUNED(float, _moveAxelCorrection, 150);
  TUNED(float, _doubleClickTimeThreshold, 0.5f);
  // In degrees. The camera is lifted in place of being pitched, so nothing reaches them.
  TUNED(float, _pitchUpLimit, 45);
  TUNED(float, _pitchDownLimit, 45);

  Ref<TouchDetector> _previewArea;
  ResetMenyuType _resetPoint = ResetMenyuType::Head;
  Vector3 _selectedPosition;

  // A drag keeps to the direction of its first moves.
  RotState _rotState = RotState::None;
  int _rotPrepareCount = 0;
  Vector2 _sampleMoment;
  Vector2 _beforePos;
  // For each physics step.
  float _liftAxel = 0;
  float _yawAxel = 0;
  float _pinchAxel = 0;
  float _pinchBeforeRadius = 0;
  bool _isZooming = false;

  float _doubleClickWaitTime = 0;
  bool _clickedOnce = false;
  bool _isTouchArea = false;
};

}  // namespace Zorvan
