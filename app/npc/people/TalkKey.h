#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// The key E talks to whoever is nearest, and goes on in the talk: the world's people have no frame
// that the tab key could reach.
class TalkKey : public Component {
 public:
  // Not in a text, and not under a dialog.
  static bool WentDown();

 protected:
  void OnEachFrame() override;
};

}  // namespace Zorvan
