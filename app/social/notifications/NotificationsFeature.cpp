/*
 * Wires links, push notices, banners and two settings pages into the main system. Two canvases are
 * made above the dialogs, one for banners and one for notices, and both are emptied when the user
 * is forgotten. Other code reaches the banner manager through the pointer stored in MainSystem.
 * GlobalUIManager, SceneTransition and PlayerData must be in place before, because they are
 * dereferenced here.
 */
#include "app/social/notifications/NotificationsFeature.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/social/notifications/LocalNotificationManager.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/social/notifications/NotificationPrefs.h"
#include "app/social/notifications/banner/EquipSoundEndNotificationData.h"
#include "app/social/notifications/banner/InAppNotificationManager.h"
#include "app/social/notifications/settings/InAppNotificationController.h"
#include "app/social/notifications/settings/NotificationController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/notice/AppPushNotifyManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/settings/SettingExtensions.h"
#include "app/user/UserData.h"
#include "app/user/holdings/EquipSoundNotices.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

// Over the dialogs, and below the cover of a scene change.
constexpr int BannerLayer = UiLayers::MessageWindows + 1;

void AddBanners(MainSystem& mainSystem) {
  Canvas* canvas = Canvas::Create("Banners", BannerLayer, mainSystem.Owner());
  // As many units high however the screen lies; the manager enlarges the banners for landscape.
  mainSystem.GlobalUIManager->orientation.SubscribeChanges(canvas, [canvas] {
    // Landscape multiplies both sides by height over width, so the width becomes the upright
    // height. An upright 900 by 1600 would give 1600 by 2844.
    const Vector2 upright = Canvas::DefaultResolution;
    canvas->SetReferenceResolution(
        GlobalUIManager::IsScreenLandscape() ? upright * (upright.Y / upright.X) : upright);
  });
  auto* banners = Template::Instantiate<Notification::InAppNotificationManager>(canvas->Owner());
  banners->Initialize(*mainSystem.GlobalUIManager, *mainSystem.SceneTransition);
  mainSystem.InAppNotificationManager = banners;
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(banners,
                                                               [banners] { banners->Forget(); });
}

// Delays count from the moment the banner data is made, so this has to be called as soon as they
// are known.
void ScheduleEquipSoundEnds(const std::vector<EquipSoundNotice>& notices) {
  std::vector<InAppNotificationDataPtr> banners;
  for (const EquipSoundNotice& notice : notices) {
    banners.push_back(std::make_shared<EquipSoundEndNotificationData>(
        notice.DelaySeconds, notice.Title, notice.Message, notice.ItemId, notice.EquipSoundsId));
  }
  // Looked up at the call, because this function is stored as a plain hook and captures no
  // manager.
  MainSystem::Instance()->InAppNotificationManager->ScheduleNotifications(banners);
}

}  // namespace

void AddNotificationsFeature(MainSystem& mainSystem) {
  mainSystem.OpenDeepLink = NotificationManager::Start;
  DeeplinkNavigator::Follow(*mainSystem.SceneTransition);
  SharedScreen<HeldLinkParam>::Provide(
      [](HeldLinkParam) { return DeeplinkNavigator::ExecuteOnHoldIfNeedAsync(); });

  AddBanners(mainSystem);
  // One layer higher than the banners, so a notice covers a banner where the two meet.
  SceneObject* notices = Canvas::Create("Notices", BannerLayer + 1, mainSystem.Owner())->Owner();
  notices->Add<AppPushNotifyManager>();
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(notices, [notices] {
    // The canvas and its manager stay for the next user; what hangs below them goes.
    notices->DestroyChildren();
    DeeplinkNavigator::ForgetNotices();
    // A click would lead the next user there.
    NotificationManager::LocalNotification().ClearAllNotifications();
    // One user's choices must not hold for the next.
    Prefs::NewsNotification.Delete();
    Prefs::PresentNotification.Delete();
  });
  EquipSoundNotices::Current().Schedule = ScheduleEquipSoundEnds;

  using enum SettingSection;
  SettingExtensions& settings = SettingExtensions::Current();
  settings.AddPage<NotificationController>(
      {General, 50, "notificationButton", "bell", Texts::NotificationCacheText});
  settings.AddPage<InAppNotificationController>(
      {General, 40, "inAppNotificationButton", "chat", Texts::InAppNotificationText});
}

}  // namespace Zorvan
