#pragma once

#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Beside a button that leads back.
class BackButton : public Component {
 public:
  UiEvent<> OnBack;

 protected:
  void OnCreate() override {
    Get<Button>()->AddClickWithAnimation([this] { OnBack.Invoke(); }, Se::Back);
  }
};

}  // namespace Zorvan
