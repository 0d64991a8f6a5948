#pragma once

#include "app/social/notifications/banner/InAppNotificationData.h"

namespace Zorvan {

// The music of an item that the user owns has run out.
class EquipSoundEndNotificationData : public InAppNotificationData {
 public:
  EquipSoundEndNotificationData(double elapsedTime, std::string title, std::string message,
                                std::string itemId, std::int32_t equipSoundId)
      : InAppNotificationData(elapsedTime, std::move(title), std::move(message)),
        _itemId(std::move(itemId)),
        _equipSoundId(equipSoundId) {}

  InAppNotificationKind Kind() const override;
  bool IsOverlay() const override { return true; }
  std::int32_t Priority() const override { return _equipSoundId; }
  bool IsNotifiable() const override;
  Task<bool> ValidateAsync(CancelToken token) override;
  // Has the server note that the user was told.
  Task<> OnNotificationItemCreatedAsync(Ref<InAppNotificationItem> notificationItem,
                                        CancelToken token) override;

 private:
  std::string _itemId;
  std::int32_t _equipSoundId;
};

}  // namespace Zorvan
