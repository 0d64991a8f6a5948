#pragma once

#include <vector>

#include "app/social/notifications/banner/InAppNotificationData.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// The banners that are due at one time, the highest priority first. Those of a kind that the user
// switches off fall out.
class NotificationDataGroup : public std::enable_shared_from_this<NotificationDataGroup> {
 public:
  explicit NotificationDataGroup(DateTime notifyTime);
  ~NotificationDataGroup() { _disposable.Dispose(); }

  const std::vector<InAppNotificationDataPtr>& Notifications() const { return _notifications; }
  bool Contains(const InAppNotificationDataPtr& data) const;
  void AddNotification(InAppNotificationDataPtr data);
  void RemoveNotification(const std::vector<InAppNotificationDataPtr>& records);
  // Once; the group is of no use afterwards.
  Stream<DateTime>& IsEmptyObservable() { return _isEmptySubject; }

  // Cancels the wait before it.
  Task<> WaitForNotifyTimeAsync(CancelToken token);
  void Dispose();

  const DateTime NotifyTime;

 private:
  void EndIfEmpty();

  std::vector<InAppNotificationDataPtr> _notifications;
  Subject<DateTime> _isEmptySubject;
  Subscription _disposable;
  CancelSource _cts;
};

}  // namespace Zorvan
