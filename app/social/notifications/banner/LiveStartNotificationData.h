/*
 * Declares the banner data for a started stream: it carries the performer's id from construction
 * on, and a list row that stays empty until validation has found the performer streaming.
 */
#pragma once

#include "app/social/notifications/banner/InAppNotificationData.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct LiverListRow;

// A performer whom the user wants to hear of has begun to stream.
class LiveStartNotificationData : public InAppNotificationData {
 public:
  LiveStartNotificationData(double elapsedTime, std::string title, std::string message,
                            std::string userId)
      : InAppNotificationData(elapsedTime, std::move(title), std::move(message)),
        _userId(std::move(userId)) {}

  InAppNotificationKind Kind() const override;
  bool IsOverlay() const override { return false; }
  // NotificationDataGroup sorts by this from high to low, so data with a positive value goes ahead
  // of this one.
  std::int32_t Priority() const override { return 0; }
  bool IsNotifiable() const override;
  Task<bool> ValidateAsync(CancelToken token) override;
  Task<> OnNotificationItemCreatedAsync(Ref<InAppNotificationItem> notificationItem,
                                        CancelToken token) override;

 private:
  std::string _userId;
  // Filled by ValidateAsync and read when the banner's item is made.
  Box<LiverListRow> _liverListRow;
};

}  // namespace Zorvan
