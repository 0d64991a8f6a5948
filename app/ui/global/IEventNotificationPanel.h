#pragma once

#include <memory>
#include <string>

namespace Zorvan {

class Texture;

// The shared control with the banners of those who come in, as the rest of the app reaches it.
class IEventNotificationPanel {
 public:
  virtual ~IEventNotificationPanel() = default;
  virtual void AddNotification(std::shared_ptr<Texture> icon, std::string text) = 0;
};

}  // namespace Zorvan
