#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Beside the button of an always-visible control. Of all these controls only one acts at a time:
// the taps on the others, and those right after it, are lost.
class ButtonMultiTapBlocker : public Component {
 public:
  // Sounds with each tap. What else listens to the button is removed.
  std::string Sound;
  // What the control does.
  std::function<Task<>()> OnClickInternal;

 protected:
  void OnFirstFrame() override;

 private:
  Task<> OnClickAsync();
};

}  // namespace Zorvan
