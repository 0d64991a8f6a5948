#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Opens the raw console. It hides itself; whoever wants it shows it.
class GMChatButton : public Component {
 public:
  void Open();

 protected:
  void OnCreate() override;

 private:
  Ref<Component> _panel;

  ELEMENT(Button, _consoleButton);
};

}  // namespace Zorvan
