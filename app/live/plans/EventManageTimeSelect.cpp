/*
 * Shows a time of day on four digit wheels, each made from a template with its own two buttons.
 * Initialize splits the time into digits, and Hour() and Minute() put them together again.
 */
#include "app/live/plans/EventManageTimeSelect.h"

#include "app/ui/sound/Se.h"

namespace Zorvan {

TimeViewContent* TimeViewContent::Create(SceneObject* parent, std::string name, int digit,
                                         int maxCount) {
  auto* content = Template::Instantiate<TimeViewContent>(parent);
  content->Owner()->SetName(std::move(name));
  content->_wheel->SetDigits(maxCount);
  // Comes after SetDigits, as the position refers to the items made there.
  content->_wheel->SetTargetPosition(digit);
  return content;
}

void TimeViewContent::OnCreate() {
  _downButton->AddClickSeEvent(Se::Select);
  _downButton->OnClick.AddListener([this] { _wheel->SnapToIndex(Digit() - 1); });
  _upButton->AddClickSeEvent(Se::Select);
  _upButton->OnClick.AddListener([this] { _wheel->SnapToIndex(Digit() + 1); });
}

// At 17:45 the wheels get 1, 7, 4 and 5. The tens go up to 2 for hours and 5 for minutes.
void EventManageTimeSelect::Initialize(DateTime time) {
  _hour1 = TimeViewContent::Create(_hours, "hour1", time.Hour() / 10, 3);
  _hour2 = TimeViewContent::Create(_hours, "hour2", time.Hour() % 10, 10);
  _minute1 = TimeViewContent::Create(_minutes, "minute1", time.Minute() / 10, 6);
  _minute2 = TimeViewContent::Create(_minutes, "minute2", time.Minute() % 10, 10);
}

}  // namespace Zorvan
