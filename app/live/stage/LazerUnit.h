#pragma once

#include "app/live/stage/AutoRotateParam.h"
#include "engine/assets/Element.h"
#include "engine/render/Gizmos.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

// One beam of a LazerGroupController. It sweeps by itself and ends where it hits something.
//   LazerUnit meshRenderer=light lazerSurfaceTrans=light lazerRig=rig
class LazerUnit : public Component, public IGizmoSource {
 public:
  void LookAtImmediate(Vector3 target) { Owner()->LookAt(target); }
  void SetDefaultScale(float scale) { _defaultScale = scale; }

  Color Col;
  // Hue added, saturation and value multiplied.
  Vector3 HsvShift{0, 1, 1};
  float BandSize() const { return _bandSize; }
  void SetBandSize(float share);
  float LineNum = 1;
  float Bend = 0;
  AutoRotateParam RotateX, RotateY, RotateZ;
  bool IsRaycastHit() const { return _isRaycastHit; }

  void DrawGizmos(Gizmos& gizmos) const override;

 protected:
  void OnCreate() override;
  void OnPhysicsStep() override;
  void OnEachFrame() override;

 private:
  float Turned(float current, const AutoRotateParam& param) const;
  void EndAtSurface();

  OPTIONAL_ELEMENT(MeshRenderer, _meshRenderer);
  ELEMENT(SceneObject, _lazerSurfaceTrans);
  ELEMENT(SceneObject, _lazerRig);
  TUNED(float, _autoRotateSpeed, 1);
  TUNED(bool, isRandomOffset, false);

  std::shared_ptr<Material> _material;
  float _defaultScale = 1;
  float _bandSize = 0;
  float _timeOffset = 0;
  bool _isRaycastHit = false;
};

}  // namespace Zorvan
