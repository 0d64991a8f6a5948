#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The heading of a page that changes with what the page shows. A long one begins at the left.
class KaraokeTitleLine : public Component {
 public:
  static constexpr double FadeSeconds = 0.3;

  // At once.
  void Show(const std::string& title);
  Task<> ChangeAsync(std::string title, CancelToken token);

 private:
  ELEMENT(Text, _titleText);
  std::string _title;
};

}  // namespace Zorvan
