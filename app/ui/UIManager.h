#pragma once

#include "app/ui/layout/ReferenceResolutionManager.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Dialoger;
class TouchEffectManager;

// Holds what all screens share, on the resident object.
class UIManager : public Component {
 public:
  ReferenceResolutionManager ReferenceResolutions;
  Ref<Zorvan::Dialoger> Dialoger;
  Ref<TouchEffectManager> TouchEffects;

  // The marks of touches and the main objects of the global UI.
  void SetVisibility(bool isVisible);

 protected:
  void OnCreate() override { Initialize(); }

 private:
  void Initialize();
};

}  // namespace Zorvan
