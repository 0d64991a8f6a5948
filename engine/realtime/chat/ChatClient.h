#pragma once

#include <cstdint>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Task.h"
#include "engine/realtime/RelayTicket.h"
#include "engine/realtime/chat/ChatServiceChannel.h"
#include "engine/realtime/chat/IChatListener.h"

namespace Zorvan {

class RelayConnection;
namespace Messages {
struct ChatConnected;
struct ChatLine;
struct Refused;
struct Subscribed;
struct SubscriberChanged;
struct Unsubscribe;
}  // namespace Messages

struct ChatSubscription {
  // How many of the channel's last messages come first; -1 for all that the relay keeps. Those that
  // this client has had do not come again.
  int History = 0;
};

// Text channels of the relay, over a connection of their own. It can connect again and again.
class ChatClient {
 public:
  explicit ChatClient(IChatListener& listener);
  ~ChatClient();

  // With the chat's id, the region and the version of RealtimeSettings. False unless disconnected.
  bool Connect(AuthenticationValues values);
  void Disconnect();
  // From now on a channel's history comes whole again: its lines are shown nowhere any more.
  void ForgetLines() { _lastLines.clear(); }
  // Once a frame.
  void Service();

  ChatConnectionState State() const { return _state; }
  // From the notice of the connection to that of its end, also while it is being closed.
  bool IsConnected() const { return _isConnected; }

  // All three are false when they send nothing: without a connection, or for a text too long.
  bool Subscribe(const std::string& channel, const ChatSubscription& options = {});
  bool Unsubscribe(const std::string& channel);
  // What is forwarded passes the city, which may mask it or turn a request into a command.
  bool Publish(const std::string& channel, const std::string& text, bool forwardAsWebhook = false);

  // In the order of subscription.
  const std::list<ChatServiceChannel>& Channels() const { return _channels; }
  const ChatServiceChannel* FindChannel(const std::string& name) const;

 private:
  bool CanSendTo(const std::string& channel) const;
  void UseTicket();
  void Receive();
  void End(ChatDisconnectReason reason);
  void TellState();

  void On(const Messages::Refused& refusal);
  void On(const Messages::ChatConnected&);
  void On(const Messages::Subscribed& answer);
  void On(const Messages::Unsubscribe& answer);
  void On(const Messages::SubscriberChanged& change);
  void On(const Messages::ChatLine& line);

  IChatListener& _listener;
  Task<RelayTicket> _ticket;
  CancelSource _ticketWait;
  std::unique_ptr<RelayConnection> _connection;
  std::list<ChatServiceChannel> _channels;
  // The number of the last line that came, by channel.
  std::map<std::string, std::uint64_t> _lastLines;
  ChatConnectionState _state = ChatConnectionState::Disconnected;
  ChatConnectionState _toldState = ChatConnectionState::Disconnected;
  ChatDisconnectReason _reason = ChatDisconnectReason::None;
  bool _isConnected = false;
};

}  // namespace Zorvan
