#pragma once

#include "app/ui/layout/ReferenceResolutionManager.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Dialoger;

// Holds what all screens share, on the resident object.
class UIManager : public Component {
 public:
  ReferenceResolutionManager ReferenceResolutions;
  Ref<Zorvan::Dialoger> Dialoger;

 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
