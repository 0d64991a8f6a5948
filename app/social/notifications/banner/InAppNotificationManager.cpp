/*
 * Holds banners until they are due and stacks those that show. Data is grouped by due time, and a
 * group's pass waits for that time, for the loading window and, unless a banner is an overlay, for
 * views and dialogs. The cancel source ties the passes to the scene: a scene change cancels them,
 * and its end starts new ones for the groups that remain. A banner that is ready becomes the front
 * item and moves the former one to the background stack.
 */
#include "app/social/notifications/banner/InAppNotificationManager.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/util/ScreenOrientationExtensions.h"
#include "app/social/notifications/banner/InAppNotificationItem.h"
#include "app/social/notifications/banner/NotificationDataGroup.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Wait.h"

namespace Zorvan::Notification {

namespace {

constexpr float BackgroundScale = 0.95f;
constexpr float LandscapeScale = 1.5f;
constexpr double StackSeconds = 0.2;

void MoveUnder(SceneObject* root, InAppNotificationItem& item) {
  const Vector2 place = item.Rect()->AnchoredPosition();
  item.Owner()->SetParent(root, false);
  item.Rect()->SetAnchoredPosition(place);
}

}  // namespace

void InAppNotificationManager::Initialize(GlobalUIManager& globalUIManager,
                                          SceneTransitionManager& sceneTransitionManager) {
  _sceneTransitionManager = &sceneTransitionManager;
  sceneTransitionManager.OnSceneChangeStarted.Subscribe(this, [this] { OnSceneChangeStarted(); });
  sceneTransitionManager.OnSceneChangeFinished.Subscribe(this, [this] { OnSceneChangeFinished(); });
  globalUIManager.orientation.Subscribe(
      this, [this](ScreenOrientation orientation) { SetScaleForOrientation(orientation); });
}

void InAppNotificationManager::ScheduleNotification(InAppNotificationDataPtr notificationData) {
  ScheduleNotifications({std::move(notificationData)});
}

void InAppNotificationManager::ScheduleNotifications(
    const std::vector<InAppNotificationDataPtr>& notifications) {
  std::vector<GroupPtr> newGroups;
  for (const InAppNotificationDataPtr& data : notifications) {
    // What is switched off now is dropped, not kept for a later change of mind.
    if (!data->IsAllowed()) continue;
    if (!_notificationDataGroups.contains(data->NotifyTime)) {
      // New groups alone are collected, since an older one has its pass already or gets it after
      // the scene change. Two passes for one group could show a banner twice.
      newGroups.push_back(CreateNotificationGroup(data->NotifyTime));
    }
    _notificationDataGroups.at(data->NotifyTime)->AddNotification(data);
  }
  // During a scene change the groups wait, and OnSceneChangeFinished starts them.
  if (!_notifiableCts) return;
  for (const GroupPtr& group : newGroups) {
    ScheduleGroupAsync(group, _notifiableCts->Token()).Forget();
  }
}

void InAppNotificationManager::Forget() {
  // Read before CancelScheduled empties the source. Making a new one in mid-change would let
  // passes start too early.
  const bool isChangingScene = !_notifiableCts;
  CancelScheduled();
  if (!isChangingScene) _notifiableCts.emplace();
  _notificationDataGroups.clear();
  std::vector<Ref<InAppNotificationItem>> shown = std::exchange(_backgroundStack, {});
  shown.push_back(std::exchange(_frontItem, nullptr));
  for (const Ref<InAppNotificationItem>& item : shown) {
    if (item) Destroy(item->Owner());
  }
}

void InAppNotificationManager::CancelScheduled() {
  // Taken out first, so code that runs upon the cancel already finds no source.
  if (auto passes = std::exchange(_notifiableCts, std::nullopt)) passes->Cancel();
}

void InAppNotificationManager::OnSceneChangeFinished() {
  CancelScheduled();
  const CancelToken token = _notifiableCts.emplace().Token();
  // A copy, because a group that becomes empty erases itself from the map, perhaps during the
  // loop.
  const auto groups = _notificationDataGroups;
  for (const auto& [time, group] : groups) ScheduleGroupAsync(group, token).Forget();
}

InAppNotificationManager::GroupPtr InAppNotificationManager::CreateNotificationGroup(
    DateTime notifyTime) {
  const auto group = std::make_shared<NotificationDataGroup>(notifyTime);
  group->IsEmptyObservable().Subscribe(
      this, [this](DateTime time) { _notificationDataGroups.erase(time); });
  return _notificationDataGroups[notifyTime] = group;
}

// A pass that does not reach its end leaves all in the group, for the next scene.
Task<> InAppNotificationManager::ScheduleGroupAsync(GroupPtr group, CancelToken token) {
  co_await group->WaitForNotifyTimeAsync(token);
  co_await WaitUntil([this] { return !_sceneTransitionManager->LoadingWindowActive(); }, token);
  const std::vector<InAppNotificationDataPtr> due = group->Notifications();
  std::vector<InAppNotificationDataPtr> notified;
  for (const InAppNotificationDataPtr& data : due) {
    if (!data->IsNotifiable()) continue;
    co_await NotifyAsync(group, data, token);
    // Also reached when NotifyAsync found the banner no longer valid, so that it is removed too.
    notified.push_back(data);
  }
  group->RemoveNotification(notified);
}

Task<> InAppNotificationManager::NotifyAsync(GroupPtr group, InAppNotificationDataPtr data,
                                             CancelToken token) {
  if (!co_await data->ValidateAsync(token)) co_return;
  // A loop, because a view or dialog may open again while the validation runs.
  while (!data->IsOverlay() && HasAdditiveUI()) {
    co_await WaitUntil([] { return !HasAdditiveUI(); }, token);
    // What it tells of may be over by now.
    if (!co_await data->ValidateAsync(token)) co_return;
  }
  token.ThrowIfCanceled();
  // What it has waited for may have been the settings, where its kind was switched off.
  if (!group->Contains(data)) co_return;

  const Ref<InAppNotificationItem> item = InstantiateNotificationItem(data->Title, data->Message);
  try {
    co_await data->OnNotificationItemCreatedAsync(item, token);
    token.ThrowIfCanceled();
  } catch (...) {
    if (item) Destroy(item->Owner());
    throw;
  }
  // Moved back after the new banner is ready, so a failed preparation leaves the front as it was.
  if (_frontItem) PushBackFrontItem(token);
  _frontItem = item;
  item->ShowAsync().Forget();
}

bool InAppNotificationManager::HasAdditiveUI() {
  const Ref<MainSystem> main = MainSystem::Instance();
  return main->ViewManager->IsShowing() || main->Dialog->IsOpenDialog();
}

InAppNotificationItem* InAppNotificationManager::InstantiateNotificationItem(
    const std::string& title, const std::string& message) {
  auto* item = Template::Instantiate<InAppNotificationItem>(_contentRoot);
  item->Initialize(title, message);
  item->CloseObservable().Subscribe(
      this, [this](InAppNotificationItem* closing) { DeleteAndPopFrontItem(closing); });
  return item;
}

// With A in front, B sends A to the stack, where it peeps out. When C comes, A is hidden and B
// peeps out: the stack is A, B and the front is C.
void InAppNotificationManager::PushBackFrontItem(const CancelToken& token) {
  MoveUnder(_backgroundRoot, *_frontItem);
  _frontItem->ScaleTo(BackgroundScale, StackSeconds).Wait(token).Forget();
  if (!_backgroundStack.empty()) _backgroundStack.back()->SetActive(false);
  _backgroundStack.push_back(_frontItem);
}

void InAppNotificationManager::DeleteAndPopFrontItem(InAppNotificationItem* item) {
  // The one behind takes taps where it peeps out.
  std::erase(_backgroundStack, Ref(item));
  // Closing C brings B to the front and shows A again. Closing B instead leaves C in front and
  // also shows A.
  if (item == _frontItem.Get()) {
    _frontItem = nullptr;
    if (_backgroundStack.empty()) return;
    _frontItem = _backgroundStack.back();
    _backgroundStack.pop_back();
    MoveUnder(_contentRoot, *_frontItem);
    // The closing banner is still fading under the same root; the one brought forward goes before
    // it among the siblings.
    _frontItem->Owner()->SetSiblingIndex(0);
    _frontItem->ScaleTo(1, StackSeconds);
  }
  if (!_backgroundStack.empty()) _backgroundStack.back()->SetActive(true);
}

void InAppNotificationManager::SetScaleForOrientation(ScreenOrientation orientation) {
  // In landscape the content is at 1.5 and the background root at 1.425. A banner moved back also
  // shrinks itself to 0.95, which makes about 1.35.
  const Vector3 scale = Vector3(1, 1, 1) * (IsLandscape(orientation) ? LandscapeScale : 1);
  _contentRoot->SetLocalScale(scale);
  _backgroundRoot->SetLocalScale(scale * BackgroundScale);
}

}  // namespace Zorvan::Notification
