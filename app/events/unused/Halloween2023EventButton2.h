#pragma once

#include "app/ui/sound/Se.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// A plain button of the game that bounces and sounds.
class Halloween2023EventButton2 : public Component {
 public:
  void SetAction(UiEvent<>::Listener action) {
    _button->AddClickWithAnimation(std::move(action), Se::Ok);
  }

 private:
  ELEMENT(Button, _button);
};

}  // namespace Zorvan
