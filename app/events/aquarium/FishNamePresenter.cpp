#include "app/events/aquarium/FishNamePresenter.h"

#include <algorithm>
#include <cmath>

#include "app/events/aquarium/FishBase.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

// From here on a name keeps its size in the world; nearer ones would fill the screen.
constexpr float FullSizeMetres = 5;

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

void FishNamePresenter::FaceViewer(Vector3 label, const Camera& viewer) {
  const SceneObject& eye = *viewer.Owner();
  const float share = Vector3::Distance(eye.Position(), label) / FullSizeMetres;
  _anchorTrans->SetPositionAndRotation(label, eye.Rotation());
  _anchorTrans->SetLocalScale(Vector3::One() * std::clamp(share, 0.2f, 1.f));
}

}  // namespace Zorvan
