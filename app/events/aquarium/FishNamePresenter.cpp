#include "app/events/aquarium/FishNamePresenter.h"

#include <algorithm>
#include <cmath>

#include "app/events/aquarium/FishBase.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "engine/render/CameraSubject.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// Of the size of the screen's own texts, or many names would hide the fish.
constexpr float NameSize = 0.75f;
// From here on a name keeps its size in the world, so that a crowd stays a crowd.
constexpr float FullSizeMetres = 12;
// So far it comes towards the viewer, or the frame of the glass and other fish would cover it; but
// not before whoever looks on.
constexpr float MetresAhead = 3.8f, BehindViewer = 0.6f;
constexpr float MostRowsAtOnce = 0.1f;

float NearestTo(const SceneObject& eye) {
  const auto* subject = eye.Get<CameraSubject>();
  if (!subject || !subject->Shown) return 1;
  return Vector3::Dot(subject->Shown->Position() - eye.Position(), eye.Forward()) + BehindViewer;
}

}  // namespace

void FishNamePresenter::OnFirstFrame() {
  FishInfoPresenterBase::OnFirstFrame();
  // So that many labels do not all look in one frame.
  _updateCount = Random::Range(0, _framesPerUpdate);
}

void FishNamePresenter::SetData(std::shared_ptr<const FishData> data) {
  Show(_nameLabel, [data] { return data->LocalizedName(); });
}

void FishNamePresenter::UpdateAppearance(const FishBase& target) {
  const Camera* viewer = IsEnable() ? Viewer() : nullptr;
  if (!viewer) return;
  const Vector3 label = target.NameLabelPos();
  if (++_updateCount >= _framesPerUpdate) {
    _updateCount = 0;
    _isSeen = IsSeen(label, *viewer);
    // Nobody lays out a canvas that has not been seen yet.
    RectTransform* plate = RectTransform::Of(_nameLabel->Owner()->Parent());
    _size = {LayoutPass::PreferredWidth(plate), LayoutPass::PreferredHeight(plate)};
  }
  FaceViewer(label, *viewer);
}

// A ray that begins within the camera's collider does not meet it, so names vanish close by.
bool FishNamePresenter::IsSeen(Vector3 label, const Camera& viewer) const {
  const Vector3 way = viewer.Owner()->Position() - label, direction = way.Normalized();
  if (way.Length() >= _appearDistance) return false;
  if (Vector3::Dot(direction, viewer.Owner()->Forward()) >= 0) return false;
  const auto hit = Physics::Raycast({label, direction}, _appearDistance, _raycatLayerMask->Mask);
  return hit && hit->Collider->Owner()->Name() == NameCamCollider;
}

// As large on any screen, upright or not.
void FishNamePresenter::FaceViewer(Vector3 fish, const Camera& viewer) {
  const SceneObject& eye = *viewer.Owner();
  const float depth = Vector3::Dot(fish - eye.Position(), eye.Forward());
  if (depth <= 0) return _anchorTrans->SetLocalScale({});
  const float near = std::min(std::max(depth - MetresAhead, NearestTo(eye)), depth);
  const float size = std::min(depth, FullSizeMetres) / depth * near / MetresOfScreenSize(viewer);
  const Vector3 label = Vector3::Lerp(eye.Position(), fish, near / depth);
  _anchorTrans->SetLocalScale(Vector3::One() * (size * NameSize));
  const std::optional<Vector3> place = RoomFor(label, viewer);
  SetAppear(_isSeen && place);
  // Where there is none it is gone at once, or it would cover others.
  if (!place) return _anchorTrans->SetLocalScale({});
  _anchorTrans->SetPositionAndRotation(*place, eye.Rotation());
}

std::optional<Vector3> FishNamePresenter::RoomFor(Vector3 label, const Camera& viewer) {
  if (!_isSeen && !_canvas->IsEnabled()) {
    _row = {};
    return std::nullopt;
  }
  const SceneObject& eye = *viewer.Owner();
  const float metres = _canvas->Owner()->LocalScale().X * _anchorTrans->LocalScale().X;
  const Vector2 size = _size * metres;
  const Vector3 whole = eye.Right() * LabelRow::WayIntoWindow(viewer, label, size.X);
  const Vector3 toMiddle = eye.Up() * (size.Y / 2);
  const Vector3 foot = label + whole - toMiddle;
  const auto place = _row.Find(viewer, foot, size);
  if (!place) return std::nullopt;
  // On its way to another row it would cross those in between.
  const float rise = Vector3::Dot(*place - foot, eye.Up()) / size.Y;
  const float way = std::abs(rise - std::exchange(_rise, rise));
  if (way > MostRowsAtOnce) return std::nullopt;
  return *place + toMiddle;
}

}  // namespace Zorvan
