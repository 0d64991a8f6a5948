#include "app/social/links/DeeplinkNavigator.h"

#include <algorithm>

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/social/friends/FriendRequestNotice.h"
#include "app/social/friends/FriendView.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/progress/ProgressDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/tips/TutorialTips.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/interactables/InteractCameraController.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Restart.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

const AppStatic<DeeplinkNavigator::Request> Held;
const AppStatic<bool> IsSceneChanging;
// Alive while a notice opens its screen.
const AppStatic<std::weak_ptr<void>> Opening;
// Notices are for who is signed in.
const AppStatic<CancelSource> Addressee;

const UserRoomSceneParams* AsRoomVisit(const SceneParamPtr& params) {
  return dynamic_cast<const UserRoomSceneParams*>(params.get());
}

// A place's download ends in the change to it, whether its dialog is still there or not.
bool IsOnTheWay() {
  return *IsSceneChanging || MainSystem::Instance()->Dialog->Contains<ProgressDialog>();
}

// Scene changes are not queued: a second one would run into the first.
Task<> WaitForSceneChangeAsync() {
  if (!IsOnTheWay()) co_return;
  co_await WaitUntil([] { return !IsOnTheWay(); }, MainSystem::Instance()->LifeToken());
}

bool IsReadingTips() {
  return std::ranges::any_of(App::Current().Scenes().FindAll<TutorialTips>(),
                             &TutorialTips::LieOverAll);
}

// A question waits for an answer that only the user can give, and that may lead to the title. The
// greeting at home has closed the menu: it would not go on below another screen.
bool IsWayFree() {
  const Ref<MainSystem> main = MainSystem::Instance();
  return !IsOnTheWay() && !main->Dialog->HasQuestion() && !IsReadingTips() &&
         main->GlobalUIManager->IsMenuButtonInteractState();
}

// Who looks closely at a wheel or a signboard has no screens, and none could open.
bool IsLookingClosely() {
  const auto views = App::Current().Scenes().FindAll<InteractCameraController>();
  return std::ranges::any_of(views, &InteractCameraController::IsActivated);
}

bool IsView(DeeplinkNavigator::RequestTargetType target) {
  using enum DeeplinkNavigator::RequestTargetType;
  return target == FriendView || target == ItemBox;
}

// The friend list comes after a purchase.
bool IsInShop() {
  const ViewClass view = MainSystem::Instance()->ViewManager->PeekViewType();
  return view && view != ViewClass::Of<FriendView>() &&
         view.Allowable() != DeeplinkNavigationAllowable::Allow;
}

// While one screen opens, another would be refused.
Task<> WaitForTurnAsync(DeeplinkNavigator::RequestTargetType target, CancelToken token) {
  const auto isTurn = [target] { return IsWayFree() && (!IsView(target) || Opening->expired()); };
  do {
    if (!isTurn()) co_await WaitUntil(isTurn, token);
    if (IsView(target)) co_await MainSystem::Instance()->ViewManager->WaitForChangeAsync(token);
  } while (!isTurn());
}

// The avatar editor may lead back to any place. The own room greets the user first, and then
// follows by itself.
void FollowNoticeThatWaited() {
  const bool isHome = App::Current().Scenes().IsLoaded(std::string(SceneNames::MyRoom));
  if (IsView(Held->RequestTargetType) && !isHome) {
    DeeplinkNavigator::ExecuteOnHoldIfNeedAsync().Forget();
  }
}

Task<> OpenFriendViewAsync(bool isAtRequests) {
  GlobalUIManager::Current().CloseGlobalSideMenu();
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  const auto list = co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<FriendView>();
  // It opens with the friends.
  if (list && isAtRequests) co_await list->LookAgainAsync(true);
}

}  // namespace

void DeeplinkNavigator::Request::Set(DeeplinkNavigator::RequestTargetType type, std::string name,
                                     SceneParamPtr params) {
  RequestTargetType = type;
  TargetName = std::move(name);
  TargetParams = std::move(params);
  if (IsEmpty()) return;
  const bool isWarp = type == RequestTargetType::Scene && !AsRoomVisit(TargetParams);
  NavigatorTargetType =
      isWarp ? NavigatorTargetType::SpawnPoint : NavigatorTargetType::MyRoomPublic;
}

void DeeplinkNavigator::Request::Clear() {
  Set(RequestTargetType::None, {}, nullptr);
}

void DeeplinkNavigator::Follow(SceneTransitionManager& transition) {
  transition.OnSceneChangeStarted.Subscribe(&transition, [] { *IsSceneChanging = true; });
  transition.OnSceneChangeFinished.Subscribe(&transition, [] {
    *IsSceneChanging = false;
    FollowNoticeThatWaited();
  });
}

Task<bool> DeeplinkNavigator::TryNavigateAsync(RequestTargetType requestTargetType,
                                               std::string targetName, SceneParamPtr targetParams) {
  using enum DeeplinkNavigationAllowable;
  const Ref<MainSystem> main = MainSystem::Instance();
  const bool isView = IsView(requestTargetType);
  const CancelToken token =
      CancelSource::Linked({main->LifeToken(), isView ? Addressee->Token() : CancelToken()})
          .Token();
  if (requestTargetType == RequestTargetType::FriendView && IsInShop()) {
    co_await WaitUntil([] { return !IsInShop(); }, token);
  }
  if (CheckCanChangeScene(requestTargetType) == Allow) {
    co_await WaitForTurnAsync(requestTargetType, token);
  }
  DeeplinkNavigationAllowable allowable = CheckCanChangeScene(requestTargetType);
  std::shared_ptr<void> opening;
  if (allowable == Allow) {
    if (isView) *Opening = opening = std::make_shared<char>();
    main->Dialog->CloseDialogAll();
    // The item box comes on top, and leads back to where the user was.
    if (requestTargetType != RequestTargetType::ItemBox) {
      co_await main->ViewManager->ClosePeekView();
    }
    if (isView && IsLookingClosely()) co_await WaitUntil([] { return !IsLookingClosely(); }, token);
    // A notice leads away when it goes: home if the room has closed, to the title after an error.
    if (IsOnTheWay()) {
      co_await WaitUntil(IsWayFree, token);
      allowable = CheckCanChangeScene(requestTargetType);
    }
  }
  if (allowable == OnHold) Held->Set(requestTargetType, targetName, targetParams);
  if (allowable != Allow) co_return false;

  if (requestTargetType == RequestTargetType::FriendView) {
    co_await OpenFriendViewAsync(targetName == FriendRequestNotice::KIND);
  }
  if (requestTargetType == RequestTargetType::ItemBox) {
    GlobalUIManager::Current().CloseGlobalSideMenu();
    co_await SharedScreen<ItemBoxParam>::OpenAsync();
  }
  if (requestTargetType == RequestTargetType::Scene) {
    main->SceneTransition->GoTo(std::move(targetName), std::move(targetParams));
  }
  co_return true;
}

Task<bool> DeeplinkNavigator::ExecuteOnHoldIfNeedAsync() {
  if (Held->IsEmpty()) co_return false;
  if (Held->NavigatorTargetType == NavigatorTargetType::SpawnPoint) {
    co_await MainSystem::Instance()->SceneTransition->WaitWhileLoadingWindowActive();
  }
  co_await WaitForSceneChangeAsync();

  // At once, or somebody else would follow it too.
  const Request request = *Held;
  Held->Clear();
  // Before the login nobody could tell that the link was the user's own.
  const UserRoomSceneParams* visit = AsRoomVisit(request.TargetParams);
  if (request.IsEmpty() || (visit && visit->IsHost())) co_return false;

  if (co_await TryNavigateAsync(request.RequestTargetType, request.TargetName,
                                request.TargetParams)) {
    co_return true;
  }
  // Refused here, it waits for another place.
  if (Held->IsEmpty()) *Held = request;
  co_return false;
}

void DeeplinkNavigator::ForgetNotices() {
  Restart(*Addressee);
  if (IsView(Held->RequestTargetType)) Held->Clear();
}

DeeplinkNavigator::Request& DeeplinkNavigator::OnHoldRequest() {
  return *Held;
}

bool DeeplinkNavigator::TryGetOnHoldRequestParams(SceneParamPtr& params) {
  params = Held->TargetParams;
  return HasOnHoldRequest();
}

DeeplinkNavigationAllowable DeeplinkNavigator::CheckCanChangeScene(RequestTargetType target) {
  using enum DeeplinkNavigationAllowable;
  SceneMainBase* scene = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (!scene) return Reject;
  // What a notice shows waits until its user has left a place where no link may disturb them.
  if (const auto answer = scene->RequestChangeSceneByDeeplink(); answer != Allow) {
    return IsView(target) ? OnHold : answer;
  }
  // The avatar editor, which hides the global UI, would lie over the view.
  if (IsView(target) && !scene->GetGlobalUISetting()) return OnHold;
  if (target == RequestTargetType::ItemBox) return Allow;
  const ViewClass view = MainSystem::Instance()->ViewManager->PeekViewType();
  return view ? view.Allowable() : Allow;
}

}  // namespace Zorvan
