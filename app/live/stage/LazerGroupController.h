#pragma once

#include <vector>

#include "app/live/stage/LazerUnit.h"
#include "engine/core/Stream.h"
#include "engine/math/Curve.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

class Thing;

// A row of laser beams, one on each anchor, that follow one curve a little after each other. How
// far the curve moves what, a timeline says:
//   values Lasers target=lasers
//     clip at=30 length=8 LazerGroupController.alphaAnim=1 LazerGroupController.bandTarget=0.4
class LazerGroupController : public Component, public IGizmoSource {
 public:
  static void RegisterKind();

  // None when the index is not within the list.
  const Curve* SelectCurve() const;
  const Color& DefaultColor() const { return _defaultColor; }
  void SetDefaultColor(const Color& color) { _defaultColor.Set(color); }
  ObservableValue<bool>& IsRaycastHitAny() { return _isRaycastHitAny; }
  void SetBend(float value);
  const std::vector<Ref<LazerUnit>>& Lazers() const { return _lazers; }

  void DrawGizmos(Gizmos& gizmos) const override;

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void MoveOn();
  void Animate(LazerUnit& beam, const SceneObject& anchor, float value) const;

  OPTIONAL_ELEMENT(TimelinePlayer, _playableDir);
  // A thing with a LazerUnit.
  std::shared_ptr<Thing> _lazerUnitPref;
  ELEMENT_LIST(SceneObject, _lazerAnchors, 0);
  TUNED(float, _defautScale, 30);
  TUNED(float, _animSpeed, 1);
  TUNED(AutoRotateParam, _localRotateX, AutoRotateParam());
  TUNED(AutoRotateParam, _localRotateY, AutoRotateParam());
  TUNED(AutoRotateParam, _localRotateZ, AutoRotateParam());
  std::vector<Curve> _animCurves;
  TUNED(int, _animCurveIndex, 0);
  TUNED(float, _animDelayTime, 0.1f);
  TUNED(Color, _defaultColor, Color::White());
  OPTIONAL_ELEMENT(SceneObject, _lookAtTarget);
  TUNED(float, _bandTarget, 0.1f);
  TUNED(float, _lineNumTarget, 1);
  TUNED(Vector3, _shiftHsvTarget, Vector3(0, 1, 1));
  // From 0, where the curve doesn't count, to 1.
  TUNED(float, _alphaAnim, 0);
  TUNED(float, _hsvAnim, 0);
  TUNED(float, _rotAnim, 0);
  TUNED(float, _bandAnim, 0);
  TUNED(float, _lineAnim, 0);
  TUNED(bool, _isRotTagetDefault, true);

  std::vector<Ref<LazerUnit>> _lazers;
  ObservableValue<bool> _isRaycastHitAny{false};
  double _elapsed = 0;
};

}  // namespace Zorvan
