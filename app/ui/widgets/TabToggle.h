#pragma once

#include "engine/ui/Toggle.h"

namespace Zorvan {

// A tab whose look is in the template below it: "mark" shows while it is on, and its first text
// takes the colour of the choice.
class TabToggle : public Toggle {
 public:
  void BuildParts() override;

 protected:
  void OnCreate() override;
  void ShowValue() override;
};

}  // namespace Zorvan
