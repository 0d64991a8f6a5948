/*
 * Keeps the banners due at one time in order of priority and ends itself once a removal leaves
 * none. Both an explicit removal and a change of the allowed kinds lead to EndIfEmpty, which
 * publishes the due time and then disposes of the subscription, the subject and the wait.
 */
#include "app/social/notifications/banner/NotificationDataGroup.h"

#include <algorithm>

#include "app/masterdata/ServerDateTime.h"
#include "app/user/UserSettings.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

NotificationDataGroup::NotificationDataGroup(DateTime notifyTime) : NotifyTime(notifyTime) {
  // The callback holds a bare this, so the subscription must not outlive the group; Dispose and
  // the destructor both end it.
  _disposable =
      UserSettings::Current().InAppNotificationAllowable.SubscribeChanges(nullptr, [this] {
        std::erase_if(_notifications, [](const auto& data) { return !data->IsAllowed(); });
        EndIfEmpty();
      });
}

bool NotificationDataGroup::Contains(const InAppNotificationDataPtr& data) const {
  return std::ranges::find(_notifications, data) != _notifications.end();
}

void NotificationDataGroup::AddNotification(InAppNotificationDataPtr data) {
  _notifications.push_back(std::move(data));
  // Equal priorities keep their order of arrival: with 5 and 0 held, a new 5 lands between them.
  std::ranges::stable_sort(_notifications, std::greater(), &InAppNotificationData::Priority);
}

void NotificationDataGroup::RemoveNotification(
    const std::vector<InAppNotificationDataPtr>& records) {
  for (const InAppNotificationDataPtr& data : records) std::erase(_notifications, data);
  EndIfEmpty();
}

Task<> NotificationDataGroup::WaitForNotifyTimeAsync(CancelToken token) {
  return WaitUntil([due = NotifyTime] { return ServerDateTime::Now() >= due; },
                   Restart(_cts, {token}));
}

void NotificationDataGroup::Dispose() {
  _disposable.Dispose();
  _isEmptySubject.Complete();
  _cts.Cancel();
}

void NotificationDataGroup::EndIfEmpty() {
  if (!_notifications.empty()) return;
  // A subscriber may let go of the last outside reference while it is told, so this one keeps the
  // group alive through Dispose. The group must therefore be owned by a shared_ptr.
  const auto self = shared_from_this();
  _isEmptySubject.Publish(NotifyTime);
  Dispose();
}

}  // namespace Zorvan
