#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

class Button;

// On a form: the enter key presses the button for which it is there (see WayOn), or the only one.
// So do the keys that use the world, since one of them may have led here. Each dialog has it.
class YesKey : public Component {
 protected:
  void OnEnabled() override;
  void OnEachFrame() override;

 private:
  Button* FindWayOn() const;

  double _readFrom = 0;
};

}  // namespace Zorvan
