#include "app/events/aquarium/FishCaptionPresenter.h"

#include <algorithm>
#include <cmath>

#include "app/events/aquarium/FishBase.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

// From its middle to its edges.
constexpr float HalfHeight = 0.25f;
// Of the size of the screen's own texts.
constexpr float CaptionSize = 0.8f;
// How near to the upper edge of the picture it may be, for whoever looks at the fish from close by.
constexpr float Pictured = 0.92f;

}  // namespace

void FishCaptionPresenter::SetData(std::shared_ptr<const FishData> data) {
  Show(_nameLabel, [data] { return data->LocalizedName(); });
  _scientificNameLabel->SetText(data->scientificName);
  Show(_explainLabel, [data] { return data->LocalizedInfo(); });
}

void FishCaptionPresenter::UpdateAppearance(const FishBase& target) {
  const Camera* viewer = Viewer();
  if (!viewer) return;
  HangBefore(*viewer, target.NameLabelPos() - Vector3::Up() * HalfHeight);
  // A canvas is read from behind.
  const Vector3 ahead = (_anchorTrans->Position() - viewer->Owner()->Position()).WithY(0);
  if (ahead.Length() > 0.01f) _anchorTrans->SetRotation(Quaternion::LookRotation(ahead));
}

// As near as it must be to be read, and so before whatever stands round the fish.
void FishCaptionPresenter::HangBefore(const Camera& viewer, Vector3 lowerEdge) {
  const SceneObject& eye = *viewer.Owner();
  const Vector3 way = lowerEdge - eye.Position();
  const float depth = Vector3::Dot(way, eye.Forward());
  // Else it would stay where it hung when the viewer turned away.
  if (depth <= 0) return _anchorTrans->SetLocalScale({});
  const float readable = MetresOfScreenSize(viewer) / CaptionSize;
  const float near = std::min(depth / 2, readable), size = near / readable;
  const Vector3 middle = way * (near / depth) + Vector3::Up() * (HalfHeight * size);
  const float edge = Pictured * near * std::tan(viewer.FieldOfView / 2 * Math::ToRadians);
  const float beyond = Vector3::Dot(middle, eye.Up()) + HalfHeight * size - edge;
  _anchorTrans->SetPosition(eye.Position() + middle - eye.Up() * std::max(beyond, 0.f));
  _anchorTrans->SetLocalScale(Vector3::One() * size);
}

}  // namespace Zorvan
