#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class RectMask;
class Toggle;

// On the content of a tabbed screen: when another tab is chosen, the content fades and slides in
// from that tab's side. What it shows is the screen's own business, or that of TabPages.
//   content->Add<ToggleChangeController>(tabs, 900);
class ToggleChangeController : public Component {
 public:
  // In the order of the tabs; the first one is taken to be on. The mask cuts the content off only
  // while it slides.
  ToggleChangeController(std::vector<Toggle*> tabs, int slideDistance, RectMask* mask = nullptr);

  Task<> ClickToggleAnimationAsync(int index);
  // The tab was changed without a slide.
  void SetCurrent(int index) { _nowToggleIndex = index; }

 private:
  std::vector<Ref<Toggle>> _toggles;
  Ref<RectMask> _mask;
  int _slideDistance;
  int _nowToggleIndex = 0;
};

}  // namespace Zorvan
