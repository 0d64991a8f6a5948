#pragma once

#include <string>

#include "app/ui/widgets/NoticeBadge.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class ChatSessionManager;

// What others write while somebody's chat is closed: the badge of its button counts the lines.
class UnreadLines {
 public:
  void Begin(ChatSessionManager& chat, NoticeBadge& badge);
  // False for one's own, and for what was said before the player came.
  bool Add(const std::string& senderUserId);
  void Clear();
  // The place was left for good, and its channel with it.
  void Forget();

 private:
  Ref<NoticeBadge> _badge;
  int _count = 0;
  // The latest one, also over a lost connection. What was said before comes right after it opened.
  std::string _channel;
  double _channelOpenedAt = 0;
  SubscriptionBag _subscriptions;
};

}  // namespace Zorvan
