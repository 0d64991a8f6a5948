#pragma once

#include "app/events/aquarium/FishInfoPresenterBase.h"

namespace Zorvan {

// What there is to know about a fish on a display stand.
class FishCaptionPresenter : public FishInfoPresenterBase {
 public:
  // Turns to the camera, but stays upright.
  void UpdateAppearance(const FishBase& target) override;
  void SetData(std::shared_ptr<const FishData> data) override;

 private:
  void HangBefore(const Camera& viewer, Vector3 lowerEdge);

  ELEMENT(Text, _scientificNameLabel);
  ELEMENT(Text, _explainLabel);
  // Stays as the template has it.
  OPTIONAL_ELEMENT(Text, _triviaLabel);
};

}  // namespace Zorvan
