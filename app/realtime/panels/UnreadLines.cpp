/*
 * Counts lines from others on a badge, leaving out those that arrive within 1.5 seconds of a
 * channel's opening.
 */
#include "app/realtime/panels/UnreadLines.h"

#include "app/realtime/chat/ChatSessionManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"

namespace Zorvan {

void UnreadLines::Begin(ChatSessionManager& chat, NoticeBadge& badge) {
  _badge = &badge;
  chat.CurrentChannelNameObservable().Subscribe(_subscriptions, [this](const std::string& channel) {
    // An empty name leaves _channel as it is, so coming back to the same channel does not start
    // the 1.5 seconds again. Forget clears it, and then the same name counts as new.
    if (channel.empty() || std::exchange(_channel, channel) == channel) return;
    _channelOpenedAt = App::Current().Time().UnscaledTime();
  });
}

bool UnreadLines::Add(const std::string& senderUserId) {
  constexpr double HistorySeconds = 1.5;
  if (senderUserId == SignedIn::User().ID() ||
      App::Current().Time().UnscaledTime() - _channelOpenedAt < HistorySeconds)
    return false;
  _badge->SetCount(++_count);
  return true;
}

void UnreadLines::Clear() {
  _count = 0;
  _badge->SetCount(0);
}

void UnreadLines::Forget() {
  Clear();
  _channel.clear();
}

}  // namespace Zorvan
