#include "app/events/aquarium/FishNamePresenter.h"

#include <algorithm>
#include <cmath>

#include "app/events/aquarium/FishBase.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

// Of the size of the screen's own texts, or many names would hide the fish.
constexpr float NameSize = 0.75f;
// From here on a name keeps its size in the world, so that a crowd stays a crowd.
constexpr float FullSizeMetres = 8;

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
    SetAppear(IsSeen(label, *viewer));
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
void FishNamePresenter::FaceViewer(Vector3 label, const Camera& viewer) {
  const SceneObject& eye = *viewer.Owner();
  const float depth = Vector3::Dot(label - eye.Position(), eye.Forward());
  const float share = std::clamp(depth, 0.f, FullSizeMetres) / MetresOfScreenSize(viewer);
  _anchorTrans->SetPositionAndRotation(label, eye.Rotation());
  _anchorTrans->SetLocalScale(Vector3::One() * (share * NameSize));
}

}  // namespace Zorvan
