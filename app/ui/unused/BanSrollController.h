#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Beside a scroll view: it does not scroll while the pointer is over one of the buttons that it has
// from the beginning.
class BanSrollController : public Component {
 public:
  void EnabledScroll() { SetScrolls(true); }
  void UnenabledScroll() { SetScrolls(false); }

 protected:
  void OnFirstFrame() override;

 private:
  void SetScrolls(bool scrolls);
};

}  // namespace Zorvan
