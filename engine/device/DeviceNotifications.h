#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/DevicePost.h"

namespace Zorvan {

class DeviceLife;

struct PushMessage {
  bool IsOpenedFromTray = false;
  std::map<std::string, std::string> Data;
  struct Text {
    std::string Title;
    std::string Body;
  };
  // None for a message that only carries data.
  std::optional<Text> Visible;

  // The data under this key, or none.
  const std::string* Find(const std::string& key) const {
    const auto found = Data.find(key);
    return found == Data.end() ? nullptr : &found->second;
  }
};

// The push service. Tests and the local city hand in messages with Receive; ChangeToken is how a
// service renews the device's token.
class DevicePush {
 public:
  explicit DevicePush(DevicePost post) : _post(std::move(post)) {}
  virtual ~DevicePush() = default;

  std::function<void(const PushMessage&)> OnMessage;
  std::function<void(const std::string& token)> OnToken;

  virtual void Subscribe(const std::string& topic) { Topics.push_back(topic); }
  virtual void RequestPermission() { IsPermissionAsked = true; }
  // None when the service can't be reached.
  virtual void FetchToken(std::function<void(std::optional<std::string> token)> done);

  std::vector<std::string> Topics;
  bool IsPermissionAsked = false;
  std::optional<std::string> Token = "push-token";
  void Receive(PushMessage message);
  void ChangeToken(std::string token);

 private:
  DevicePost _post;
};

struct TrayChannel {
  std::string Id;
  std::string Name;
  std::string Description;
  int Importance = 3;
};

struct TrayNotification {
  std::string Channel;
  std::string Title;
  std::string Text;
  std::string SmallIcon;
  std::string LargeIcon;
  double DelaySeconds = 0;
  int Number = 0;
  bool IsRemovedOnTap = true;
  std::string Data;
};

// The notification tray: what is scheduled shows up through ShowScheduled, a tap is Open.
class DeviceTray {
 public:
  explicit DeviceTray(DeviceLife& life) : _life(life) {}
  virtual ~DeviceTray() = default;

  virtual void Register(TrayChannel channel) { Channels.push_back(std::move(channel)); }
  virtual void Schedule(TrayNotification notification) {
    Scheduled.push_back(std::move(notification));
  }
  virtual void CancelScheduled() { Scheduled.clear(); }
  virtual void RemoveShown() { Shown.clear(); }
  // The notification that last opened the app; it stays readable at every later return.
  virtual const std::optional<TrayNotification>& LastOpened() const { return _lastOpened; }

  std::vector<TrayChannel> Channels;
  std::vector<TrayNotification> Scheduled;
  std::vector<TrayNotification> Shown;
  void ShowScheduled();
  void Open(std::size_t index);

 private:
  DeviceLife& _life;
  std::optional<TrayNotification> _lastOpened;
};

}  // namespace Zorvan
