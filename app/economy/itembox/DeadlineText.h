#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

class Text;

// Counts down to a deadline, in the text on its object: days, hours, minutes.
class DeadlineText : public Component {
 public:
  // Without a deadline it says that there is none.
  static void Show(Text* text, std::optional<DateTime> deadline);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void Update();

  std::optional<DateTime> _deadline;
  // When the text says something else.
  DateTime _nextChange = DateTime::MaxValue();
};

}  // namespace Zorvan
