#include "app/events/aquarium/FishCaptionPresenter.h"

namespace Zorvan {

void FishCaptionPresenter::SetData(std::shared_ptr<const FishData> data) {
  Show(_nameLabel, [data] { return data->LocalizedName(); });
  _scientificNameLabel->SetText(data->scientificName);
  Show(_explainLabel, [data] { return data->LocalizedInfo(); });
}

void FishCaptionPresenter::UpdateAppearance(const FishBase&) {
  const Camera* viewer = Viewer();
  if (!viewer) return;
  // A canvas is read from behind.
  const Vector3 ahead = (_anchorTrans->Position() - viewer->Owner()->Position()).WithY(0);
  if (ahead.Length() > 0.01f) _anchorTrans->SetRotation(Quaternion::LookRotation(ahead));
}

}  // namespace Zorvan
