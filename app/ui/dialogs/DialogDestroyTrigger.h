#pragma once

#include <vector>

#include "app/ui/panels/WindowPanelBase.h"

namespace Zorvan {

// Takes windows with it when its object goes.
class DialogDestroyTrigger : public Component {
 public:
  void AddDialog(WindowPanelBase* dialog);

 protected:
  void OnDestroyed() override;

 private:
  std::vector<Ref<WindowPanelBase>> _linkedDialogs;
};

}  // namespace Zorvan
