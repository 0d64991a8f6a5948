#pragma once

#include "app/events/aquarium/FishInfoPresenterBase.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "engine/scene/LayerNames.h"

namespace Zorvan {

// The name over a fish, while the camera is near and sees it. Where it would cover another name it
// rises into the next free row, as those of people do.
class FishNamePresenter : public FishInfoPresenterBase {
 public:
  static constexpr const char* NameCamCollider = "CameraCollider";

  void UpdateAppearance(const FishBase& target) override;
  void SetData(std::shared_ptr<const FishData> data) override;

 protected:
  void OnFirstFrame() override;

 private:
  bool IsSeen(Vector3 label, const Camera& viewer) const;
  void FaceViewer(Vector3 fish, const Camera& viewer);
  std::optional<Vector3> RoomFor(Vector3 label, const Camera& viewer);

  static constexpr int _framesPerUpdate = 30;
  static constexpr float _appearDistance = 20;

  // What can hide a fish, and the collider around the camera.
  TUNED(LayerNames, _raycatLayerMask, LayerNames{Layers::AllMask});
  int _updateCount = 0;
  bool _isSeen = false;
  Vector2 _size;  // in units of its canvas
  LabelRow _row;
  // Above the fish's own place, in heights of the name.
  float _rise = 0;
};

}  // namespace Zorvan
