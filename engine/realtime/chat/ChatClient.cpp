/*
 * Runs a chat connection as a state machine that its owner drives by calling Service. Connect only
 * requests a ticket; a later Service turns it into a connection and a greeting, and the relay's
 * answers then arrive through the On overloads. Whatever ends the connection goes through End,
 * which only marks it as Disconnecting, and Service completes the step to Disconnected. The
 * listener is told of all this inside Service, so without those calls it hears nothing.
 */
#include "engine/realtime/chat/ChatClient.h"

#include "engine/core/Guard.h"
#include "engine/realtime/RealtimeSettings.h"
#include "engine/realtime/RelayConnection.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

// Far more than any relay has a use for.
constexpr std::size_t MostChannels = 256;
constexpr std::size_t MostSubscribers = 4096;

// Being barred keeps a reason of its own; every other refusal looks to the listener like a lost
// connection.
ChatDisconnectReason ReasonOf(SessionShutdownReason refusal) {
  const bool isBarred = refusal == SessionShutdownReason::CustomAuthenticationFailed ||
                        refusal == SessionShutdownReason::DisconnectedByPluginLogic;
  return isBarred ? ChatDisconnectReason::CustomAuthenticationFailed
                  : ChatDisconnectReason::ConnectionLost;
}

}  // namespace

ChatClient::ChatClient(IChatListener& listener) : _listener(listener) {}

ChatClient::~ChatClient() = default;

bool ChatClient::Connect(AuthenticationValues values) {
  if (_state != ChatConnectionState::Disconnected) return false;
  _state = ChatConnectionState::Authenticating;
  // End cancels the previous source, and a request with its token would count as canceled from the
  // start.
  _ticketWait = {};
  _ticket = RelayTicket::RequestAsync(RealtimeSettings::Current().ChatAppId, std::move(values),
                                      _ticketWait.Token());
  return true;
}

void ChatClient::Disconnect() {
  End(ChatDisconnectReason::ByClientLogic);
}

void ChatClient::Service() {
  // Tells what Connect or Disconnect has set since the last call, before the ticket or a message
  // moves the state on.
  TellState();
  if (_state == ChatConnectionState::Authenticating && !_ticket.IsPending()) UseTicket();
  if (_connection) _connection->SendWaiting();
  if (_connection) Receive();
  TellState();
  if (_state != ChatConnectionState::Disconnecting) return;
  // The state is already Disconnected and the channels are gone when OnDisconnected runs, so the
  // listener may call Connect from there. _lastLines stays for the next connection.
  _state = ChatConnectionState::Disconnected;
  _isConnected = false;
  _channels.clear();
  TellState();
  _listener.OnDisconnected(_reason);
}

bool ChatClient::Subscribe(const std::string& channel, const ChatSubscription& options) {
  if (!CanSendTo(channel)) return false;
  // Names the highest line number received in this channel, also from before a disconnect, or 0 if
  // there was none.
  _connection->Send(Messages::Subscribe{channel, options.History, _lastLines[channel]});
  return true;
}

bool ChatClient::Unsubscribe(const std::string& channel) {
  if (!CanSendTo(channel)) return false;
  _connection->Send(Messages::Unsubscribe{channel});
  return true;
}

bool ChatClient::Publish(const std::string& channel, const std::string& text,
                         bool forwardAsWebhook) {
  // The limit counts bytes, not letters, and a longer text is refused whole, not cut. True means
  // that the line was handed to the connection, not that it has arrived.
  if (!CanSendTo(channel) || text.size() > RelayLimits::ChatBytes) return false;
  _connection->Send(
      Messages::ChatLine{.Channel = channel, .Text = text, .IsForwarded = forwardAsWebhook});
  return true;
}

const ChatServiceChannel* ChatClient::FindChannel(const std::string& name) const {
  const auto found = std::ranges::find(_channels, name, &ChatServiceChannel::Name);
  return found == _channels.end() ? nullptr : &*found;
}

bool ChatClient::CanSendTo(const std::string& channel) const {
  return _state == ChatConnectionState::Connected && !channel.empty() &&
         channel.size() <= RelayLimits::NameBytes;
}

void ChatClient::UseTicket() {
  // A request that failed or was canceled has no result to read, so its status comes first.
  if (_ticket.Status() != TaskStatus::Succeeded) return End(ChatDisconnectReason::ConnectionLost);
  const RelayTicket& ticket = _ticket.Result();
  if (ticket.Refusal != SessionShutdownReason::Ok) return End(ReasonOf(ticket.Refusal));
  _state = ChatConnectionState::Connecting;
  _connection = std::make_unique<RelayConnection>(ticket);
  _connection->Send(Messages::ConnectChat{ticket.Code});
  // The answer may be handled within the same Service, and Connecting would then be passed over
  // untold.
  TellState();
}

void ChatClient::Receive() {
  // A handler, or a listener that calls Disconnect, may reset _connection, so it is tested before
  // each message. The message is held by value and outlives that.
  while (const auto message = _connection ? _connection->Next() : std::nullopt) {
    std::visit(
        [this](const auto& content) {
          // Kinds without an On here are ignored.
          if constexpr (requires { this->On(content); }) RunGuarded([&] { On(content); });
        },
        *message);
  }
  if (_connection && _connection->IsLost()) End(ChatDisconnectReason::ConnectionLost);
}

// The first reason counts, since later calls return at once. The listener is not called from here,
// so this can run in the middle of a handler.
void ChatClient::End(ChatDisconnectReason reason) {
  if (_state == ChatConnectionState::Disconnected || _state == ChatConnectionState::Disconnecting) {
    return;
  }
  _state = ChatConnectionState::Disconnecting;
  _reason = reason;
  _ticketWait.Cancel();
  _connection.reset();
}

void ChatClient::TellState() {
  // The state is marked as told before the listener runs, so a nested call does not tell it twice.
  if (std::exchange(_toldState, _state) != _state) _listener.OnChatStateChange(_state);
}

void ChatClient::On(const Messages::Refused& refusal) {
  End(ReasonOf(refusal.Reason));
}

void ChatClient::On(const Messages::ChatConnected&) {
  _state = ChatConnectionState::Connected;
  _isConnected = true;
  TellState();
  _listener.OnConnected();
}

void ChatClient::On(const Messages::Subscribed& answer) {
  // A repeated answer leaves the stored channel and its subscribers as they are, but the listener
  // is told each time.
  if (answer.IsAccepted && !FindChannel(answer.Channel) && _channels.size() < MostChannels) {
    _channels.push_back({answer.Channel,
                         answer.PublishSubscribers,
                         {answer.Subscribers.begin(), answer.Subscribers.end()}});
  }
  _listener.OnSubscribed(answer.Channel, answer.IsAccepted);
}

void ChatClient::On(const Messages::Unsubscribe& answer) {
  _channels.remove_if([&](const auto& channel) { return channel.Name == answer.Channel; });
  _listener.OnUnsubscribed(answer.Channel);
}

void ChatClient::On(const Messages::SubscriberChanged& change) {
  const auto channel = std::ranges::find(_channels, change.Channel, &ChatServiceChannel::Name);
  if (channel == _channels.end()) return;
  if (change.IsSubscribed) {
    if (channel->Subscribers.size() < MostSubscribers) channel->Subscribers.insert(change.UserId);
  } else {
    channel->Subscribers.erase(change.UserId);
  }
  _listener.OnSubscriberChanged(change.Channel, change.UserId);
}

void ChatClient::On(const Messages::ChatLine& line) {
  // A line for a channel that is not subscribed is dropped before it can touch _lastLines.
  if (!FindChannel(line.Channel)) return;
  std::uint64_t& last = _lastLines[line.Channel];
  last = std::max(last, line.Number);
  _listener.OnMessage(line.Channel, line.Sender, line.Text);
}

}  // namespace Zorvan
