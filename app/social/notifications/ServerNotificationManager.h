#pragma once

#include <string>

namespace Zorvan {

struct PushMessage;

// Registers the device with the push service, and decides what becomes of each message.
class ServerNotificationManager {
 public:
  static constexpr const char* TOPIC = "TestTopic";

  void Initialize();
  void Dispose();

  // Where the server reaches this device; empty until the push service has answered.
  const std::string& Token() const { return _token; }

 private:
  static void OnPushMessageReceived(const PushMessage& message);
  void OnPushTokenReceived(const std::string& token) { _token = token; }
  static void HandleOpenedMessage(const PushMessage& message);
  static void HandleUnOpenedMessage(const PushMessage& message);

  std::string _token;
};

}  // namespace Zorvan
