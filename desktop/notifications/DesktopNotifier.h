#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

struct DBusConnection;
struct DBusMessage;

namespace Zorvan {

// The desktop's own notifications, over its session bus. A desktop without them gets a line in the
// terminal. Nothing here waits for the desktop.
class DesktopNotifier {
 public:
  DesktopNotifier();
  ~DesktopNotifier();
  DesktopNotifier(const DesktopNotifier&) = delete;

  void Show(const std::string& title, const std::string& text, std::function<void()> onClick);
  void RemoveAll();
  // In every turn of the loop; clicks are told from here.
  void Update();

 private:
  struct Notification {
    std::string Line;
    std::function<void()> OnClick;
  };

  void OnReply(DBusMessage* reply);
  void OnSignal(DBusMessage* signal);
  void Close(std::uint32_t id);

  DBusConnection* _bus = nullptr;
  // By the number of the call, and once that is answered by the desktop's id.
  std::map<std::uint32_t, Notification> _asked;
  std::map<std::uint32_t, Notification> _shown;
  // Who has answered; nobody else can tell of a click.
  std::string _desktop;
};

}  // namespace Zorvan
