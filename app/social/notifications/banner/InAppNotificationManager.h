#pragma once

#include <map>
#include <optional>
#include <vector>

#include "app/social/notifications/banner/InAppNotificationData.h"
#include "engine/assets/Element.h"

namespace Zorvan {

class GlobalUIManager;
class NotificationDataGroup;
class SceneTransitionManager;
enum class ScreenOrientation : std::int32_t;

namespace Notification {

// Shows banners when they are due and the screen is free. They stay until the user closes them:
// the newest in front, the one before it peeping out behind, older ones hidden.
//   MainSystem::Instance()->InAppNotificationManager->ScheduleNotification(data);
class InAppNotificationManager : public Component {
 public:
  void Initialize(GlobalUIManager& globalUIManager, SceneTransitionManager& sceneTransitionManager);

  void ScheduleNotification(InAppNotificationDataPtr notificationData);
  void ScheduleNotifications(const std::vector<InAppNotificationDataPtr>& notifications);
  // Those that wait and those that show: their user is no longer here.
  void Forget();

 protected:
  void OnDestroyed() override { CancelScheduled(); }

 private:
  using GroupPtr = std::shared_ptr<NotificationDataGroup>;

  void CancelScheduled();
  void OnSceneChangeStarted() { CancelScheduled(); }
  void OnSceneChangeFinished();
  GroupPtr CreateNotificationGroup(DateTime notifyTime);
  Task<> ScheduleGroupAsync(GroupPtr group, CancelToken token);
  Task<> NotifyAsync(GroupPtr group, InAppNotificationDataPtr data, CancelToken token);
  static bool HasAdditiveUI();

  InAppNotificationItem* InstantiateNotificationItem(const std::string& title,
                                                     const std::string& message);
  void PushBackFrontItem(const CancelToken& token);
  void DeleteAndPopFrontItem(InAppNotificationItem* item);
  void SetScaleForOrientation(ScreenOrientation orientation);

  ELEMENT(SceneObject, _backgroundRoot);
  ELEMENT(SceneObject, _contentRoot);

  // The newest last.
  std::vector<Ref<InAppNotificationItem>> _backgroundStack;
  Ref<InAppNotificationItem> _frontItem;
  Ref<SceneTransitionManager> _sceneTransitionManager;
  // None while the scene changes.
  std::optional<CancelSource> _notifiableCts{std::in_place};
  std::map<DateTime, GroupPtr> _notificationDataGroups;
};

}  // namespace Notification

}  // namespace Zorvan
