/*
 * Puts up one beam on each anchor and drives them all from one chosen curve. In each frame MoveOn
 * advances the time, then Animate turns the curve's value into colour, direction, band and lines,
 * each as far as its own weight lets it. The beams pass this on to their materials themselves.
 * Without a valid curve index the group leaves its beams alone, and the hit state stays as it was.
 */
#include "app/live/stage/LazerGroupController.h"

#include <cmath>
#include <stdexcept>

#include "engine/core/App.h"
#include "engine/core/Needed.h"
#include "engine/math/Math.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

constexpr float LazerSpeedBaseRatio = 0.125f;
constexpr Vector3 UnshiftedHsv{0, 1, 1};

// From 1 to the curve's value, as far as the weight says.
float Weighted(float value, float weight) {
  // A value of 0.2 at weight 0.5 gives 1 - 0.8 * 0.5 = 0.6; at weight 0 it is 1 whatever the curve
  // says.
  return 1 + (value - 1) * Math::Clamp01(weight);
}

}  // namespace

void LazerGroupController::RegisterKind() {
  using Self = LazerGroupController;
  ComponentKinds::Add<LazerUnit>("LazerUnit");
  ComponentKinds::Add<Self>("LazerGroupController")
      .Field("lazerUnitPref", &Self::_lazerUnitPref)
      .Lines("curve",
             [](Self& self, const TemplateNode& line, const ObjectFinder&) {
               Curve& curve = self._animCurves.emplace_back();
               for (const auto& [name, text] : line.Values) {
                 if (name != "keys" || !ReadTuned(text, curve)) {
                   throw line.Error("a curve has keys=0,0;1,1");
                 }
               }
             })
      .OnCopy([](Self& copy, const Self& original, const CloneMap&) {
        // The curves come in by Lines and not by Field, so a copy is given them here.
        copy._animCurves = original._animCurves;
      });
}

void LazerGroupController::OnCreate() {
  for (const Ref<SceneObject>& anchor : _lazerAnchors) {
    SceneObject* object = _lazerUnitPref ? _lazerUnitPref->Instantiate(anchor.Get()) : nullptr;
    LazerUnit* beam = object ? object->Get<LazerUnit>() : nullptr;
    if (!beam) throw std::runtime_error("\"" + Owner()->Name() + "\" has no laser to put up");
    object->SetLocalPosition({});
    beam->SetDefaultScale(_defautScale);
    // Keeps the order of the anchors, since OnEachFrame pairs both lists by index.
    _lazers.push_back(beam);
  }
}

const Curve* LazerGroupController::SelectCurve() const {
  const int index = _animCurveIndex;
  return index >= 0 && index < std::ssize(_animCurves) ? &_animCurves[index] : nullptr;
}

void LazerGroupController::SetBend(float value) {
  for (const Ref<LazerUnit>& beam : _lazers) beam->Bend = value;
}

void LazerGroupController::OnEachFrame() {
  const Curve* curve = SelectCurve();
  if (!curve) return;
  MoveOn();
  bool hitsAny = false;
  for (std::size_t i = 0; i < _lazers.size(); ++i) {
    // Each beam runs ahead of the one before by the delay: with 2.35 elapsed and a delay of 0.1,
    // the beam at index 2 reads the curve at 0.55.
    const double at = std::fmod(_elapsed + _animDelayTime * static_cast<double>(i), 1);
    Animate(*_lazers[i], Needed(*this, _lazerAnchors[i]), curve->Evaluate(static_cast<float>(at)));
    hitsAny |= _lazers[i]->IsRaycastHit();
  }
  _isRaycastHitAny.Set(hitsAny);
}

void LazerGroupController::MoveOn() {
  if (_playableDir) {
    // Taken from the timeline and not added up, so the beams follow when it pauses or jumps. At
    // speed 1 one pass of the curve takes 8 seconds.
    _elapsed = LazerSpeedBaseRatio * _playableDir->Time() * _animSpeed;
  } else {
    _elapsed += LazerSpeedBaseRatio * App::Current().Time().Delta() * _animSpeed;
  }
}

void LazerGroupController::Animate(LazerUnit& beam, const SceneObject& anchor, float value) const {
  const Color& color = _defaultColor;
  beam.Col = color.WithAlpha(Weighted(value, _alphaAnim) * color.A);
  beam.HsvShift =
      Vector3::Lerp(UnshiftedHsv, _shiftHsvTarget, Math::Clamp01(Weighted(value, _hsvAnim)));
  if (_lookAtTarget) {
    // Where the beam points at weight 0: 0 is along its anchor, 1 is at the target. From 1, a
    // value of 0.25 at weight 0.5 gives 1 - 0.75 * 0.5 = 0.625 of the way.
    const float straight = _isRotTagetDefault ? 0 : 1;
    const float turned = Math::Clamp01(straight + (value - straight) * Math::Clamp01(_rotAnim));
    const Vector3 ahead = beam.Owner()->Position() + anchor.Forward();
    beam.LookAtImmediate(Vector3::Lerp(ahead, _lookAtTarget->Position(), turned));
  }
  beam.SetBandSize(Math::Clamp01(Weighted(value, _bandAnim)) * _bandTarget);
  // Rounded up, so a small share still leaves a line: 0.3 of 3 is 0.9, which makes 1.
  beam.LineNum = std::ceil(Math::Clamp01(Weighted(value, _lineAnim)) * _lineNumTarget);
  beam.RotateX = _localRotateX;
  beam.RotateY = _localRotateY;
  beam.RotateZ = _localRotateZ;
}

void LazerGroupController::DrawGizmos(Gizmos& gizmos) const {
  const auto cube = [](const SceneObject& object) {
    return Matrix4::TRS(object.Position(), object.Rotation(), Vector3::One() * 0.2f);
  };
  for (const Ref<SceneObject>& anchor : _lazerAnchors)
    gizmos.WireBox(cube(*anchor), Gizmos::Yellow);
  if (_lookAtTarget) gizmos.Box(cube(*_lookAtTarget), Gizmos::Red);
}

}  // namespace Zorvan
