#pragma once

#include <string>

#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Beside a button: a sound that may change, and that can be switched off.
class ButtonSe : public Component {
 public:
  std::string SeKey;

  void PlaySe() {
    if (!SeKey.empty()) Zorvan::PlaySe(SeKey);
  }

 protected:
  void OnEnabled() override { Get<Button>()->OnClick.AddListener({this, &ButtonSe::PlaySe}); }
  void OnDisabled() override { Get<Button>()->OnClick.RemoveListener({this, &ButtonSe::PlaySe}); }
};

}  // namespace Zorvan
