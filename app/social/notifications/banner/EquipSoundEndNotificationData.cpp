/*
 * Decides when a banner about an item's ended music may show, and reports it to the server.
 */
#include "app/social/notifications/banner/EquipSoundEndNotificationData.h"

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/core/scene/OutsideSceneBase.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

InAppNotificationKind EquipSoundEndNotificationData::Kind() const {
  return InAppNotificationKind::EquipSoundEnd;
}

// While an OutsideSceneBase scene is there, the banner waits in its group.
bool EquipSoundEndNotificationData::IsNotifiable() const {
  return !App::Current().Scenes().FindFirst<OutsideSceneBase>();
}

// Answered from the inventory at hand, without a request.
Task<bool> EquipSoundEndNotificationData::ValidateAsync(CancelToken) {
  co_return SignedIn::Character().ItemInventory.HaveItem(_itemId);
}

// The manager awaits this before it shows the banner, and a request that throws takes the banner
// away again.
Task<> EquipSoundEndNotificationData::OnNotificationItemCreatedAsync(Ref<InAppNotificationItem>,
                                                                     CancelToken) {
  return NetworkClientNpc::Current().RequestNpcUpdateFlag(
      {NpcFlag{.FlagName = _itemId, .Value = 1}}, RequestLevel::Silent);
}

}  // namespace Zorvan
