#pragma once

#include <deque>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "app/realtime/chat/ChatPayload.h"
#include "app/realtime/chat/GmCommandPayload.h"
#include "app/realtime/session/ILiveComponent.h"
#include "engine/core/Stream.h"
#include "engine/realtime/chat/ChatClient.h"

namespace Zorvan {

class ChatDisconnectedError : public std::runtime_error {
 public:
  ChatDisconnectedError() : std::runtime_error("Chat Disconnected") {}
};

// The text channel and the moderator channel of the session: LiveSessionManager::Chat().
class ChatSessionManager : public ILiveComponent, private IChatListener {
 public:
  // The user id is the relay's word, and empty for the city itself; the payload is its sender's.
  struct Line {
    std::string UserId;
    ChatPayload Payload;
  };
  struct Command {
    std::string UserId;
    GmCommandPayload Payload;
  };

  // One's own messages come too.
  Stream<Line>& OnChatUpdateStream() { return _chatUpdates; }
  // The city keeps a line that was just sent from the others, for a word in it.
  Stream<Unit>& OnLineRefused() { return _linesRefused; }
  Stream<Command>& OnGotMessageFromManager() { return _commands; }
  Stream<int>& CurrentChannelSubscriberCountObservable() { return _subscriberCount; }
  Stream<ChatConnectionState>& OnStateChangeStream() { return _stateChanges; }
  Stream<ChatDisconnectReason>& OnDisconnect() { return _disconnects; }
  // The place was left for good, and its lines with it. Over a lost connection they stay.
  Stream<Unit>& OnLinesForgotten() { return _linesForgotten; }
  // Set at each start of a session.
  ObservableValue<bool> ChatAllowed;
  // By a moderator, the performer or the operator: the city drops the user's voice and lines here,
  // and tells of each change. MaySpeakHere asks.
  ObservableValue<bool> IsSilenced;

  bool Connected() const { return _client.IsConnected(); }
  // No connection is being made or ended either.
  bool IsClosed() const { return _client.State() == ChatConnectionState::Disconnected; }

  // What is forwarded passes the city's banned words, or is a request that it turns into a command.
  // A line that is lost with the connection goes out again when the session is back.
  void Send(const ChatPayload& payload, bool forwardAsWebhook);
  void SendCommand(const std::string& command, bool forwardAsWebhook);

  // Empty, and none, without a text channel.
  const std::string& CurrentChannelName() const { return _currentChannel.Value(); }
  Stream<std::string>& CurrentChannelNameObservable() { return _currentChannel; }
  const ChatServiceChannel* CurrentChannel() const {
    return _client.FindChannel(CurrentChannelName());
  }
  // Nobody, unless the channel publishes its subscribers.
  std::vector<std::string> GetChannelSubscribers(const std::string& channelName) const;
  int GetChannelSubscriberCount(const std::string& channelName) const;
  Task<TaskCompletionStatus> SubscribeChannelAsync(std::string channelName, CancelToken token);
  Task<TaskCompletionStatus> UnsubscribeChannelAsync(std::string channelName, CancelToken token);

  // For the session manager. A connection that ends while it is made is a ChatDisconnectedError.
  Task<TaskCompletionStatus> ConnectAsync(SessionParam param, CancelToken token);
  Task<TaskCompletionStatus> JoinSessionAsync(Ref<SessionRunner> runner, SessionParam param,
                                              CancelToken token) override;
  void OnShutdown(SessionShutdownReason reason) override;
  // For a new place, whose panel is empty: a lost session may have been the last one here.
  void ForgetLines();
  void Update() { _client.Service(); }

 private:
  struct SentLine {
    ChatPayload Payload;
    bool IsForwarded = false;
    double SentAt = 0;
  };
  // A request about one channel, and whether it was granted.
  struct Request {
    std::string Channel;
    CompletionSource<bool> Answer = {};
  };

  Task<TaskCompletionStatus> SubscribeChannelInternalAsync(std::string name, bool showMissedMsg,
                                                           CancelToken token);
  Task<TaskCompletionStatus> AwaitAnswerAsync(std::optional<Request> ChatSessionManager::*slot,
                                              std::string channel, CancelToken token);
  void UpdateSubscriberCount();
  void Publish(SentLine& line);
  void OnOwnLine(const ChatPayload& line);
  Task<> SendAgainAsync(std::string channel);

  void OnChatStateChange(ChatConnectionState state) override { _stateChanges.Publish(state); }
  void OnConnected() override;
  void OnDisconnected(ChatDisconnectReason reason) override;
  void OnSubscribed(const std::string& channel, bool isAccepted) override;
  void OnUnsubscribed(const std::string& channel) override;
  void OnSubscriberChanged(const std::string& channel, const std::string& userId) override;
  void OnMessage(const std::string& channel, const std::string& sender,
                 const std::string& text) override;

  ChatClient _client{*this};
  Subject<ChatConnectionState> _stateChanges;
  Subject<Line> _chatUpdates;
  Subject<Unit> _linesRefused;
  Subject<Command> _commands;
  Subject<ChatDisconnectReason> _disconnects;
  Subject<> _linesForgotten;
  ObservableValue<int> _subscriberCount;
  std::optional<CompletionSource<>> _connecting;
  std::optional<Request> _subscribing;
  std::optional<Request> _unsubscribing;
  ObservableValue<std::string> _currentChannel;
  std::string _moderatorChannel;
  // Those that have not come back yet.
  std::deque<SentLine> _sentLines;
  // Some are about to go out again.
  bool _areLinesWaiting = false;
};

using IChatSessionManager = ChatSessionManager;

}  // namespace Zorvan
