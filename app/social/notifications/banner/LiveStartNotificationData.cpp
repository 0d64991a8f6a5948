/*
 * Decides whether a banner about a started stream may show, and gives it its content.
 * ValidateAsync has to run first: it asks the server for the performer and keeps the row that
 * OnNotificationItemCreatedAsync later hands to the banner's item.
 */
#include "app/social/notifications/banner/LiveStartNotificationData.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverExtensions.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/room/myroom/MyRoomScene.h"
#include "app/room/visit/UserRoomScene.h"
#include "app/social/notifications/banner/InAppNotificationItem.h"
#include "app/user/UserSettings.h"
#include "app/world/areas/AreaControlSceneBase.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

InAppNotificationKind LiveStartNotificationData::Kind() const {
  return InAppNotificationKind::LiveStart;
}

bool LiveStartNotificationData::IsNotifiable() const {
  const SceneMainBase* scene = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (!scene) return false;
  // The cast admits any scene derived from the area base, while typeid matches the two room
  // classes exactly and not classes derived from them.
  return dynamic_cast<const AreaControlSceneBase*>(scene) ||
         typeid(*scene) == typeid(MyRoomScene) || typeid(*scene) == typeid(UserRoomScene);
}

Task<bool> LiveStartNotificationData::ValidateAsync(CancelToken token) {
  const UserSettings& settings = UserSettings::Current();
  // Read again here, as the user may have moved a switch since the data was made; with either off
  // no request is sent.
  if (!settings.IsAllNotification.Value() || !settings.GetEnabledNotification(_userId))
    co_return false;
  const auto liver =
      co_await NetworkClientLiver::Current().RequestLiverGetWithIdAsync(_userId, token);
  // A missing or no longer streaming performer clears the row, so none is left over from an
  // earlier call.
  _liverListRow = liver && liver->IsStreaming ? Box(ToLiverListRow(*liver)) : nullptr;
  co_return _liverListRow.HasValue();
}

Task<> LiveStartNotificationData::OnNotificationItemCreatedAsync(
    Ref<InAppNotificationItem> notificationItem, CancelToken) {
  return notificationItem->SetUpForLiveStartAsync(_liverListRow);
}

}  // namespace Zorvan
