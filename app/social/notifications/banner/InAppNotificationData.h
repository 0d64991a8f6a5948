#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Object.h"
#include "engine/core/Task.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

class InAppNotificationItem;
enum class InAppNotificationKind : std::int32_t;

// A banner that is to come. The manager keeps it alive while one of its tasks runs.
class InAppNotificationData {
 public:
  // Due so many seconds from now.
  InAppNotificationData(double elapsedTime, std::string title, std::string message);
  virtual ~InAppNotificationData() = default;

  virtual InAppNotificationKind Kind() const = 0;
  // It does not wait for views and dialogs to close.
  virtual bool IsOverlay() const = 0;
  // Of those that are due at one time, the highest shows first.
  virtual std::int32_t Priority() const = 0;
  // Whether the scene is one to show it in; if not, it waits for the next.
  virtual bool IsNotifiable() const = 0;
  // Whether it still holds; if not, it is dropped.
  virtual Task<bool> ValidateAsync(CancelToken token) = 0;
  // Before the banner shows.
  virtual Task<> OnNotificationItemCreatedAsync(Ref<InAppNotificationItem> notificationItem,
                                                CancelToken token) = 0;

  // The user has not switched its kind off.
  bool IsAllowed() const;

  // On the server's clock.
  const DateTime NotifyTime;
  const std::string Title;
  const std::string Message;
};

using InAppNotificationDataPtr = std::shared_ptr<InAppNotificationData>;

}  // namespace Zorvan
