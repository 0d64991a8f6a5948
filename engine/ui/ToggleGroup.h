#pragma once

#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

class Toggle;

// At most one of its toggles is on. Turning one on first turns the old one off, with all that its
// listeners do.
class ToggleGroup final : public Component {
 public:
  // Whether a tap may turn the last one off; code always may.
  bool AllowAllOff = false;

  std::vector<Toggle*> Toggles() const;
  // In the order in which they joined.
  Toggle* FirstOn() const;
  bool IsAnyOn() const { return FirstOn() != nullptr; }
  void TurnAllOff(bool notify = true);

 private:
  friend class Toggle;
  void TurnOthersOff(Toggle* except, bool notify);

  std::vector<Ref<Toggle>> _toggles;
};

}  // namespace Zorvan
