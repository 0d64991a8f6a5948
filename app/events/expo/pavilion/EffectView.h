#pragma once

#include "app/events/expo/pavilion/InteractableView.h"
#include "engine/assets/Element.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// Sparks and the like, from their beginning at each opening.
class EffectView : public InteractableView {
 public:
  void OpenView() override;
  void CloseView() override;

 private:
  ELEMENT(ParticleSystem, _particleSystem);
};

}  // namespace Zorvan
