/*
 * Runs text chat over one client: it connects, joins channels, sends lines and hands on what
 * arrives. A request to join or leave a channel waits in AwaitAnswerAsync() with its slot filled,
 * until OnSubscribed(), OnUnsubscribed() or OnDisconnected() answers it. Own lines stay in
 * _sentLines until they come back through OnMessage(), so those lost with a connection can be sent
 * again after the next join. Commands travel on a moderator channel beside the chat and are
 * published apart from it.
 */
#include "app/realtime/chat/ChatSessionManager.h"

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/core/Constants.h"
#include "app/realtime/session/AuthenticationExtensions.h"
#include "app/realtime/session/LiveServiceExtension.h"
#include "app/realtime/session/LiveTaskExtensions.h"
#include "app/realtime/session/SessionParam.h"
#include "app/user/SignedIn.h"
#include "app/user/UserRoleType.h"
#include "engine/core/AtEnd.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

using Status = TaskCompletionStatus;

constexpr double AnswerSeconds = Constants::REALTIME_CONNECT_TIMEOUT;
// A connection is given up well before that. What was sent earlier has arrived or was refused.
constexpr double SecondsInDoubt = 20;

}  // namespace

void ChatSessionManager::Send(const ChatPayload& payload, bool forwardAsWebhook) {
  SentLine& line =
      _sentLines.emplace_back(payload, forwardAsWebhook, App::Current().Time().RealTime());
  // It goes out behind those from before a lost connection.
  if (!_areLinesWaiting) Publish(line);
}

void ChatSessionManager::Publish(SentLine& line) {
  // Renewed at each attempt, so the doubt in OnDisconnected() is counted from the latest one.
  line.SentAt = App::Current().Time().RealTime();
  _client.Publish(CurrentChannelName(), ChatPayload::Serialize(line.Payload), line.IsForwarded);
}

void ChatSessionManager::SendCommand(const std::string& command, bool forwardAsWebhook) {
  _client.Publish(_moderatorChannel, command, forwardAsWebhook);
}

std::vector<std::string> ChatSessionManager::GetChannelSubscribers(
    const std::string& channelName) const {
  const ChatServiceChannel* channel = _client.FindChannel(channelName);
  // A channel that does not publish its subscribers looks the same as an empty one, and its count
  // is 0 as well.
  if (!channel || !channel->PublishSubscribers) return {};
  return {channel->Subscribers.begin(), channel->Subscribers.end()};
}

int ChatSessionManager::GetChannelSubscriberCount(const std::string& channelName) const {
  return static_cast<int>(GetChannelSubscribers(channelName).size());
}

Task<Status> ChatSessionManager::SubscribeChannelAsync(std::string channelName, CancelToken token) {
  if (!ChatAllowed.Value()) co_return Status::Cancelled;
  const Status status = co_await SubscribeChannelInternalAsync(channelName, true, token);
  if (status != Status::Succeed) co_return status;
  // Set before the count, which is taken from the current channel.
  _currentChannel.Set(channelName);
  UpdateSubscriberCount();
  co_return status;
}

Task<Status> ChatSessionManager::UnsubscribeChannelAsync(std::string channelName,
                                                         CancelToken token) {
  // This channel is not to be left by request, since OnUnsubscribed() answers its loss by
  // disconnecting altogether.
  if (channelName == _moderatorChannel) co_return Status::Cancelled;
  if (!_client.Unsubscribe(channelName)) co_return Status::Fault;
  co_return co_await AwaitAnswerAsync(&ChatSessionManager::_unsubscribing, channelName, token);
}

Task<Status> ChatSessionManager::ConnectAsync(SessionParam param, CancelToken token) {
  // The city says so again to whoever still is.
  IsSilenced.Set(false);
  if (!_client.Connect(AuthenticationExtensions::ToChatAuthValues(param.AuthParam))) {
    co_return Status::Fault;
  }
  Status status = co_await LiveTaskExtensions::SetCancellationTokenWithTimeout(
      _connecting.emplace(), AnswerSeconds, token);
  _connecting.reset();
  // After a timeout or a cancel the client may still be trying, so it is told to stop.
  if (status != Status::Succeed) _client.Disconnect();
  if (status != Status::Succeed || !param.GmAllowed) co_return status;

  const std::string channel = LiveServiceExtension::GetGMChatChannelName(param);
  // Only users who are not normal ones ask for the commands they missed. If this subscription
  // fails the caller gets its status, but the connection stays up.
  status = co_await SubscribeChannelInternalAsync(channel, !UserUtility::IsNormalUser(), token);
  if (status == Status::Succeed) _moderatorChannel = channel;
  co_return status;
}

Task<Status> ChatSessionManager::JoinSessionAsync(Ref<SessionRunner> runner, SessionParam param,
                                                  CancelToken token) {
  const Status status = co_await SubscribeChannelAsync(
      LiveServiceExtension::GetChatChannelName(*runner, param), token);
  // Lines are left here after a lost connection. They are sent in the background, so the join does
  // not wait for them.
  if (status == Status::Succeed && !_sentLines.empty()) SendAgainAsync(CurrentChannelName()).Forget();
  co_return status;
}

// What did arrive comes with the channel's history, and the answer to one more question behind it.
Task<> ChatSessionManager::SendAgainAsync(std::string channel) {
  _areLinesWaiting = true;
  // Lets Send() publish directly again however this task ends, early returns included.
  const AtEnd sent([this] { _areLinesWaiting = false; });
  // Asks the client itself, because SubscribeChannelInternalAsync() would find the channel already
  // held and return without a question.
  if (!_client.Subscribe(channel)) co_return;
  co_await AwaitAnswerAsync(&ChatSessionManager::_subscribing, channel, {});
  // The channel may have been lost or changed during the wait; the lines then stay for the next
  // join. The answer's status is not looked at, so after a refusal or a timeout they are sent all
  // the same.
  if (channel != CurrentChannelName()) co_return;
  for (SentLine& line : _sentLines) Publish(line);
}

// Lines keep their order, so those before it were refused.
void ChatSessionManager::OnOwnLine(const ChatPayload& line) {
  const auto sent = std::ranges::find_if(_sentLines, [&](const SentLine& one) {
    // A masked line carries neither text nor time, so it is matched with the oldest one still
    // waiting.
    return line.InvalidChat || (one.Payload.TimestampEpoch == line.TimestampEpoch &&
                                one.Payload.Message == line.Message);
  });
  if (sent == _sentLines.end()) return;
  // With A, B and C waiting, the return of B removes A and B and leaves C.
  _sentLines.erase(_sentLines.begin(), sent + 1);
  if (line.InvalidChat) _linesRefused.Publish();
}

void ChatSessionManager::ForgetLines() {
  _client.ForgetLines();
  _sentLines.clear();
  _linesForgotten.Publish();
}

// Whoever is joined again after a lost connection still has the lines before it, and is silenced.
void ChatSessionManager::OnShutdown(SessionShutdownReason reason) {
  if (reason == SessionShutdownReason::Ok) {
    ForgetLines();
    IsSilenced.Set(false);
  }
  _client.Disconnect();
}

Task<Status> ChatSessionManager::SubscribeChannelInternalAsync(std::string name, bool showMissedMsg,
                                                               CancelToken token) {
  if (_client.FindChannel(name)) co_return Status::Succeed;
  if (!_client.Subscribe(name, {.History = showMissedMsg ? -1 : 0})) co_return Status::Fault;
  co_return co_await AwaitAnswerAsync(&ChatSessionManager::_subscribing, name, token);
}

Task<Status> ChatSessionManager::AwaitAnswerAsync(std::optional<Request> ChatSessionManager::*slot,
                                                  std::string channel, CancelToken token) {
  // A slot holds one request. A second one takes the place of the first, whose caller is then left
  // to its timeout.
  this->*slot = Request{channel};
  const auto [status, isGranted] = co_await LiveTaskExtensions::SetCancellationTokenWithTimeout(
      (this->*slot)->Answer, AnswerSeconds, token);
  // Another channel's request may have taken the slot during the wait, and that one must stay.
  if (this->*slot && (this->*slot)->Channel == channel) (this->*slot).reset();
  if (status == Status::Cancelled || status == Status::Timeout) co_return status;
  co_return isGranted ? Status::Succeed : Status::Fault;
}

void ChatSessionManager::UpdateSubscriberCount() {
  _subscriberCount.Set(GetChannelSubscriberCount(CurrentChannelName()));
}

void ChatSessionManager::OnConnected() {
  // Answered through a copy, since ConnectAsync may resume at once and reset the member.
  if (const auto connecting = _connecting) connecting->TrySetResult();
}

void ChatSessionManager::OnDisconnected(ChatDisconnectReason reason) {
  // Read before the channel is cleared in the next step.
  const double now = App::Current().Time().RealTime();
  // Ways back that fail make the wait longer, and no line less lost.
  const bool wasJoined = !CurrentChannelName().empty();
  _currentChannel.Set({});
  // After a joined connection is lost, a line sent 25 s ago is dropped and one sent 5 s ago is
  // kept. When no channel was joined, all are kept.
  std::erase_if(_sentLines, [&](const SentLine& line) {
    return wasJoined && now - line.SentAt > SecondsInDoubt;
  });
  _moderatorChannel.clear();
  // All slots are emptied before anybody is told, so that a caller who tries again at once finds
  // them free and its new request is not failed here.
  const auto connecting = std::exchange(_connecting, {});
  const auto requests = {std::exchange(_subscribing, {}), std::exchange(_unsubscribing, {})};
  // The session ends first: a join that fails below may be tried again at once, and this notice
  // would then end the new one.
  _disconnects.Publish(reason);
  if (connecting) connecting->TrySetFailure(std::make_exception_ptr(ChatDisconnectedError()));
  for (const std::optional<Request>& request : requests) {
    // False becomes Fault in AwaitAnswerAsync(), the same as a refusal.
    if (request) request->Answer.TrySetResult(false);
  }
}

void ChatSessionManager::OnSubscribed(const std::string& channel, bool isAccepted) {
  const auto request = _subscribing;
  if (request && request->Channel == channel) request->Answer.TrySetResult(isAccepted);
}

void ChatSessionManager::OnUnsubscribed(const std::string& channel) {
  if (channel == _moderatorChannel) {
    _client.Disconnect();
  } else if (channel == CurrentChannelName()) {
    std::string left;
    for (const ChatServiceChannel& held : _client.Channels()) {
      // The last channel held besides the moderator's becomes the current one; if there is none,
      // the name is left empty.
      if (held.Name != _moderatorChannel) left = held.Name;
    }
    _currentChannel.Set(left);
    if (!_client.Channels().empty()) UpdateSubscriberCount();
  }
  const auto request = _unsubscribing;
  if (request && request->Channel == channel) request->Answer.TrySetResult(true);
}

void ChatSessionManager::OnSubscriberChanged(const std::string&, const std::string&) {
  UpdateSubscriberCount();
}

void ChatSessionManager::OnMessage(const std::string& channel, const std::string& sender,
                                   const std::string& text) {
  if (channel == _moderatorChannel) {
    _commands.Publish({sender, GmCommandPayload::Create(text)});
  } else if (channel == CurrentChannelName()) {
    std::optional<ChatPayload> payload = ChatPayload::Deserialize(text);
    // Text that cannot be read is dropped, while a masked line goes on to the listeners with
    // InvalidChat set.
    if (!payload) return;
    // An own line is taken off the waiting list and still published below like anybody else's.
    if (sender == SignedIn::User().ID()) OnOwnLine(*payload);
    payload->IconPath = ZorvanServiceSettings::Current().InOwnCity(payload->IconPath);
    _chatUpdates.Publish({sender, *payload});
  }
}

}  // namespace Zorvan
