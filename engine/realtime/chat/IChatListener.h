#pragma once

#include <string>

namespace Zorvan {

enum class ChatConnectionState {
  Disconnected,
  Authenticating,
  Connecting,
  Connected,
  Disconnecting
};

enum class ChatDisconnectReason {
  None,
  ByClientLogic,
  CustomAuthenticationFailed,
  // The relay refused, could not be reached, or fell silent.
  ConnectionLost
};

// What a chat client tells its owner, always inside ChatClient::Service.
class IChatListener {
 public:
  virtual ~IChatListener() = default;

  virtual void OnChatStateChange(ChatConnectionState state) {}
  virtual void OnConnected() {}
  // Once for each Connect, also one that failed.
  virtual void OnDisconnected(ChatDisconnectReason reason) {}
  // The channel's history follows as messages.
  virtual void OnSubscribed(const std::string& channel, bool isAccepted) {}
  virtual void OnUnsubscribed(const std::string& channel) {}
  virtual void OnSubscriberChanged(const std::string& channel, const std::string& userId) {}
  // The publisher's own too. The relay names the sender: a user id, or nothing for the city itself.
  virtual void OnMessage(const std::string& channel, const std::string& sender,
                         const std::string& text) {}
};

}  // namespace Zorvan
