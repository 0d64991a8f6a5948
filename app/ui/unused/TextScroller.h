#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace Zorvan {

class Text;

// One line of text that runs sideways, again and again, when it is wider than its window.
class TextScroller : public Widget {
 public:
  // Canvas units a second, and the pause before each run.
  float ScrollSpeed = 80;
  double ScrollWaitTime = 1;

  Text* Label() const { return _label; }
  void SetText(std::string text);

  void BuildParts() override;

 protected:
  void OnEnabled() override { Restart(); }
  void OnLateFrame() override;

 private:
  void Restart();

  Ref<Text> _label;
  std::string _shownText;
  float _distance = 0;
  double _waitTime = 0;
};

}  // namespace Zorvan
