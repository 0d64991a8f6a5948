#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace Zorvan {

class ScrollView;
class Text;

// A text that scrolls when it is taller than a limit, and takes just its own height when it is not.
class ScrollableTextController : public Widget {
 public:
  void SetText(std::string text, float bodyMaxHeight);

  Text* InfoText() const { return _infoText; }
  bool IsScrollable() const { return _isScrollable; }

  void BuildParts() override;

 private:
  Ref<ScrollView> _scroll;
  Ref<Text> _infoText;
  bool _isScrollable = false;
};

}  // namespace Zorvan
