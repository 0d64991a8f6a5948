#pragma once

#include <optional>

#include "engine/core/Stream.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

class LiveSessionMemberManager;
class NetworkAvatarModel;

// On a performer's device: while somebody is muted, has the others ask the server again every
// three minutes, in case they have missed it.
class MuteReminder {
 public:
  explicit MuteReminder(LiveSessionMemberManager& members);
  ~MuteReminder() { StopReminderIfNeed(); }

 private:
  void ObserverMuteState(NetworkAvatarModel& model);
  void CountRemoteMuted();
  void StartReminderIfNeed();
  void StopReminderIfNeed();
  Task<> RemindAsync(CancelToken token);

  LiveSessionMemberManager& _memberManager;
  ObservableValue<int> _mutedCount;
  SubscriptionBag _subscriptions;
  // Present while the reminder runs.
  std::optional<CancelSource> _reminding;
  DateTime _remindTime;
};

}  // namespace Zorvan
