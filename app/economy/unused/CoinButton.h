#pragma once

#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// On a button that shows the currency: tells those who want to know that it was tapped.
class CoinButton : public Component {
 public:
  UiEvent<> OnCoin;

 protected:
  void OnCreate() override {
    Get<Button>()->AddClickSeEvent(Se::Ok);
    Get<Button>()->OnClick.AddListener([this] { OnCoin.Invoke(); });
  }
};

}  // namespace Zorvan
