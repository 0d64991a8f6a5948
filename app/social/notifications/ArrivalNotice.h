#pragma once

#include <functional>
#include <string>

namespace Zorvan {

// Something has come for the user. A message in the app says so and leads there; the desktop tells
// while the app is out of sight.
struct ArrivalNotice {
  // Only the desktop shows it.
  std::string Title;
  std::string Text;
  // Of the NotificationData that the desktop's notification carries, if it leads anywhere.
  std::string Kind;
  std::function<void()> OnTap;
  // Whether the user is where the message leads. It goes when they arrive there.
  std::function<bool()> IsThere;

  void Show() const;
  void ShowInApp() const;
};

}  // namespace Zorvan
