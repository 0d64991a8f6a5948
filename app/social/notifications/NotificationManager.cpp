/*
 * Turns links and opened notifications into actions. A link, at launch or later, goes through
 * HandleDeeplink, which picks one handler by the key that the link contains; a notification is
 * looked up by OnPauseChanged when the app returns, and its kind picks the handler. The handlers
 * pass the way on to DeeplinkNavigator, except for invitations, which are stored and announced.
 * LastPushTransition in the shared State keeps one notification from being followed again at each
 * return. Initialize must run first, since it adds the listener for pauses and later links.
 */
#include "app/social/notifications/NotificationManager.h"

#include <charconv>
#include <optional>

#include "app/core/MainSystem.h"
#include "app/core/device/DeepLinks.h"
#include "app/core/scene/OutsideSceneBase.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/social/SocialTexts.h"
#include "app/social/friends/FriendRequestNotice.h"
#include "app/social/invite/FriendInviteUtility.h"
#include "app/social/invite/InvitePrefs.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/social/notifications/LocalNotificationManager.h"
#include "app/social/notifications/PresentNotice.h"
#include "app/social/notifications/ServerNotificationManager.h"
#include "app/ui/notice/AppPushNotifyManager.h"
#include "app/user/SignedIn.h"
#include "app/world/move/menu/MoveUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

using Target = DeeplinkNavigator::RequestTargetType;

constexpr std::string_view RoomScheme = "roompublic=";
constexpr std::string_view SpawnScheme = "spawn=";

// In UTC, like NotificationData::Time, with which OnPauseChanged compares it.
DateTime DeviceTime() {
  return App::Current().Time().WallClock().ToUtc();
}

struct State {
  // Starts at the time the State is made, so a notification stamped earlier is not followed.
  DateTime LastPushTransition = DeviceTime();
  LocalNotificationManager LocalNotification;
  ServerNotificationManager ServerNotification;
};
const AppStatic<State> Shared;

// Who is past the login would otherwise see nothing happen. Many try the link that they copied.
void TellOfInvitation(bool isOwn) {
  constexpr int Seconds = 6;
  SceneManager& scenes = App::Current().Scenes();
  if (scenes.FindFirst<OutsideSceneBase>()) return;
  scenes.FindFirst<AppPushNotifyManager>()->CreateNotify(
      isOwn ? Texts::OwnInvitationText() : Texts::InvitationWaitsText(), nullptr, Seconds);
}

void InviteHandler(const std::string& url) {
  // Read before SetInviteFromUrl, which may replace it, so that it can be put back if the link
  // turns out to be the user's own.
  const std::string waiting = FriendInviteUtility::InviteCharacterId();
  FriendInviteUtility::SetInviteFromUrl(url);
  const std::string inviter = FriendInviteUtility::InviteCharacterId();
  if (inviter.empty()) return;
  const bool isOwn = inviter == SignedIn::Character().ID;
  // A friend's invitation goes on waiting.
  if (isOwn) Prefs::FriendInviteCharacterId.Set(waiting);
  TellOfInvitation(isOwn);
}

void RoomPublicHandler(const std::string& url) {
  if (const auto visit = UserRoomSceneParams::FromLink(url)) {
    DeeplinkNavigator::TryNavigateAsync(Target::Scene, "UserRoom", visit).Forget();
  }
}

// The first digits that follow the key; none when they are too many.
std::optional<std::int32_t> GetSpawnPointIdFromUrl(std::string_view url) {
  // Each pass cuts the text behind the key it found, so the search moves on. In "spawn=x&spawn=12"
  // the first key has no digit after it and is skipped, and 12 is returned; "spawn=12ab" gives 12
  // too. A number too large for 32 bits ends the search, even if another key follows.
  for (std::size_t at; (at = url.find(SpawnScheme)) != url.npos;) {
    url.remove_prefix(at + SpawnScheme.size());
    if (url.empty() || url[0] < '0' || url[0] > '9') continue;
    std::int32_t id = 0;
    if (std::from_chars(url.data(), url.data() + url.size(), id).ec == std::errc()) return id;
    break;
  }
  return std::nullopt;
}

// Only the login tells which shows, meet-and-greets and riddles are open to the user.
Task<std::optional<WarpTarget>> FindWayAsync(std::int32_t spawnPointId, CancelToken token) {
  auto warp = WarpParamsBuilder::TryBuildWarpParam(spawnPointId);
  // Tries again once per frame while an outside scene is up. When that scene is gone, a failure is
  // final, so a spawn point without a way can't keep this waiting after the login.
  while (!warp && App::Current().Scenes().FindFirst<OutsideSceneBase>()) {
    co_await NextFrame(token);
    warp = WarpParamsBuilder::TryBuildWarpParam(spawnPointId);
  }
  co_return warp;
}

Task<> WarpAsync(std::int32_t spawnPointId) {
  // The title fetches the master data anew.
  const Ref<MainSystem> main = MainSystem::Instance();
  // Holds back a link that comes early until the master data is ready; the token ends the wait
  // together with MainSystem.
  co_await MasterDataManager::Current().IsInitializedObservable().First([](bool is) { return is; },
                                                                        main->LifeToken());
  const auto warp = co_await FindWayAsync(spawnPointId, main->LifeToken());
  if (!warp || RefuseClosedArea(spawnPointId)) co_return;
  co_await DeeplinkNavigator::TryNavigateAsync(Target::Scene, warp->SceneName, warp->Param);
}

void SpawnPointHandler(const std::string& url) {
  if (const auto id = GetSpawnPointIdFromUrl(url)) WarpAsync(*id).Forget();
}

void UserMyroomInviteHandler() { DeeplinkNavigator::TryNavigateAsync(Target::FriendView).Forget(); }
void FriendRequestHandler() {
  DeeplinkNavigator::TryNavigateAsync(Target::FriendView, FriendRequestNotice::KIND).Forget();
}
void PresentHandler() { DeeplinkNavigator::TryNavigateAsync(Target::ItemBox).Forget(); }

// A host's name stands unescaped in the link to their room, and may hold any key.
std::string WithoutHostName(std::string url) {
  // In "roompublic=7&name=spawn=3&pass=1" this cuts out "name=spawn=3&", so the name can't choose
  // the handler. The end is the last "pass=", as the name may contain that too. Without the room
  // key the search for "name=" starts at npos and finds nothing, and the link stays whole.
  const std::size_t name = url.find("name=", url.find(RoomScheme)), end = url.rfind("pass=");
  if (end != url.npos && name < end) url.erase(name, end - name);
  return url;
}

// The first whose key occurs anywhere else in a link takes it.
constexpr struct SubSchemeHandler {
  std::string_view SubScheme;
  void (*Handle)(const std::string& url);
} SubSchemeHandlers[] = {
    {"invite=", InviteHandler}, {RoomScheme, RoomPublicHandler}, {SpawnScheme, SpawnPointHandler}};

constexpr struct NotificationHandle {
  std::string_view Kind;
  void (*Handle)();
} NotificationHandlers[] = {{NotificationManager::USER_MYROOM_INVITE, UserMyroomInviteHandler},
                            {FriendRequestNotice::KIND, FriendRequestHandler},
                            {FriendRequestNotice::APPROVED_KIND, UserMyroomInviteHandler},
                            {PresentNotice::KIND, PresentHandler}};

}  // namespace

class NotificationManager::AppListener : public Component {
 protected:
  void OnAppPaused(bool paused) override { OnPauseChanged(paused); }
  void OnAppQuitting() override { ServerNotification().Dispose(); }
};

void NotificationManager::Initialize() {
  LocalNotification().Initialize();
  ServerNotification().Initialize();
  DeepLinks::OnActivated().Subscribe(MainSystem::Instance()->Owner()->Add<AppListener>(),
                                     HandleDeeplink);
}

void NotificationManager::Start(const std::string& launchUrl) {
  HandleDeeplink(launchUrl);
}

void NotificationManager::HandleDeeplink(const std::string& url) {
  const std::string keys = WithoutHostName(url);
  for (const SubSchemeHandler& handler : SubSchemeHandlers) {
    // The shortened text serves only to choose; the handler gets the whole link. The return ends
    // the search, so for a link with both "invite=" and "spawn=" only InviteHandler runs.
    if (keys.find(handler.SubScheme) != keys.npos) return handler.Handle(url);
  }
}

bool NotificationManager::HandleNotification(const std::string& kind) {
  for (const NotificationHandle& handler : NotificationHandlers) {
    if (handler.Kind != kind) continue;
    handler.Handle();
    return true;
  }
  return false;
}

void NotificationManager::OnPauseChanged(bool paused) {
  if (paused) return;
  const auto message = LocalNotification().GetLastNotificationMessage();
  // The device names the same notification at every later return.
  if (!message || !message->Data || message->Data->Time() < Shared->LastPushTransition) return;
  // The mark moves only when a handler ran or the navigator holds a request. A notification
  // stamped 12:00 and opened at 12:05 sets it to 12:05, so at the next return 12:00 lies before
  // the mark and is passed over.
  if (HandleNotification(message->Data->Kind) || DeeplinkNavigator::HasOnHoldRequest()) {
    Shared->LastPushTransition = DeviceTime();
  }
}

LocalNotificationManager& NotificationManager::LocalNotification() {
  return Shared->LocalNotification;
}

ServerNotificationManager& NotificationManager::ServerNotification() {
  return Shared->ServerNotification;
}

}  // namespace Zorvan
