#pragma once

namespace Zorvan {

// The shared control that opens the emotes, as the rest of the app reaches it.
class IEmoteButton {
 public:
  virtual ~IEmoteButton() = default;
  virtual bool IsOpenEmotePanel() const = 0;
  virtual void UpdateNotificationState() = 0;
};

}  // namespace Zorvan
