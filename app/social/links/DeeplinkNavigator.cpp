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
#include "engine/core/Holds.h"
#include "engine/core/Restart.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

using Target = DeeplinkNavigator::RequestTargetType;

const AppStatic<DeeplinkNavigator::Request> Held;
// Alive while a notice opens its screen.
const AppStatic<Holds> Opening;
// Notices are for who is signed in.
const AppStatic<CancelSource> Addressee;

const UserRoomSceneParams* AsRoomVisit(const SceneParamPtr& params) {
  return dynamic_cast<const UserRoomSceneParams*>(params.get());
}

bool IsView(Target target) {
  return target == Target::FriendView || target == Target::ItemBox;
}

// A place's download ends in the way to it.
bool IsTravelling() {
  const Ref<MainSystem> main = MainSystem::Instance();
  return main->SceneTransition->IsChangingScene() || main->Dialog->Contains<ProgressDialog>();
}

bool IsReadingTips() {
  return std::ranges::any_of(App::Current().Scenes().FindAll<TutorialTips>(),
                             &TutorialTips::LieOverAll);
}

bool IsAtFriends() {
  return MainSystem::Instance()->ViewManager->PeekViewType() == ViewClass::Of<FriendView>();
}

bool IsInShop() {
  const ViewClass view = MainSystem::Instance()->ViewManager->PeekViewType();
  return view && !IsAtFriends() && view.Allowable() != DeeplinkNavigationAllowable::Allow;
}

bool IsLookingClosely() {
  const auto views = App::Current().Scenes().FindAll<InteractCameraController>();
  return std::ranges::any_of(views, &InteractCameraController::IsActivated);
}

// All that has to end first.
bool MustWait(Target target) {
  const Ref<MainSystem> main = MainSystem::Instance();
  // Two journeys would run into each other.
  if (IsTravelling()) return true;
  // Only the user can answer, and that may lead to the title.
  if (main->Dialog->HasQuestion()) return true;
  // They would lie over what opens.
  if (IsReadingTips()) return true;
  // The greeting at home has closed the menu, and would not go on below another screen.
  if (!main->GlobalUIManager->IsMenuButtonInteractState()) return true;
  // The friend list comes after a purchase. The item box comes over it, and a link is dropped.
  if (target == Target::FriendView && IsInShop()) return true;
  // While one screen opens, another would be refused.
  return IsView(target) && Opening->IsAny();
}

// Who has waited longest comes first. The next one's turn comes when nobody keeps what this gives.
Task<std::shared_ptr<void>> WaitForTurnAsync(Target target, CancelToken token) {
  const auto isTurn = [target] { return !MustWait(target); };
  do {
    if (!isTurn()) co_await WaitUntil(isTurn, token);
    if (IsView(target)) co_await MainSystem::Instance()->ViewManager->WaitForChangeAsync(token);
  } while (!isTurn());
  co_return IsView(target) ? Opening->Take() : nullptr;
}

Task<> CloseWhatIsOpenAsync(Target target, CancelToken token) {
  const Ref<MainSystem> main = MainSystem::Instance();
  main->Dialog->CloseDialogAll();
  // The item box comes on top, and leads back to where the user was.
  const bool isKept = target == Target::ItemBox || (target == Target::FriendView && IsAtFriends());
  if (!isKept) co_await main->ViewManager->ClosePeekView();
  // A close look at a wheel or a signboard ends with its dialog. Until then no screen could open.
  while (IsView(target) && IsLookingClosely()) co_await NextFrame(token);
}

// The avatar editor may lead back to any place. The own room greets the user first, and then
// follows by itself.
void FollowNoticeThatWaited() {
  const bool isHome = App::Current().Scenes().IsLoaded(std::string(SceneNames::MyRoom));
  if (IsView(Held->RequestTargetType) && !isHome) {
    DeeplinkNavigator::ExecuteOnHoldIfNeedAsync().Forget();
  }
}

Task<> ShowFriendsAsync(bool isAtRequests) {
  if (IsAtFriends()) {
    auto* open = MainSystem::Instance()->ViewManager->GetMainView<FriendView>();
    co_return co_await open->LookAgainAsync(isAtRequests);
  }
  GlobalUIManager::Current().CloseGlobalSideMenu();
  const UprightHold upright = co_await GlobalUIManager::Current().TurnUprightAsync();
  const auto list = co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<FriendView>();
  // It opens with the friends.
  if (list && isAtRequests) co_await list->LookAgainAsync(true);
}

Task<> OpenAsync(DeeplinkNavigator::Request request) {
  const Target target = request.RequestTargetType;
  if (target == Target::Scene) {
    MainSystem::Instance()->SceneTransition->GoTo(request.TargetName, request.TargetParams);
  }
  if (target == Target::FriendView) {
    co_await ShowFriendsAsync(request.TargetName == FriendRequestNotice::KIND);
  }
  if (target == Target::ItemBox) {
    GlobalUIManager::Current().CloseGlobalSideMenu();
    co_await SharedScreen<ItemBoxParam>::OpenAsync();
  }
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
  transition.OnSceneChangeFinished.Subscribe(&transition, FollowNoticeThatWaited);
}

Task<bool> DeeplinkNavigator::TryNavigateAsync(RequestTargetType requestTargetType,
                                               std::string targetName, SceneParamPtr targetParams) {
  Request request;
  request.Set(requestTargetType, std::move(targetName), std::move(targetParams));
  const CancelToken user = IsView(requestTargetType) ? Addressee->Token() : CancelToken();
  const CancelToken token =
      CancelSource::Linked({MainSystem::Instance()->LifeToken(), user}).Token();
  if (!IsAllowed(request)) co_return false;
  while (true) {
    const auto turn = co_await WaitForTurnAsync(requestTargetType, token);
    // The user may be elsewhere by now.
    if (!IsAllowed(request)) co_return false;
    co_await CloseWhatIsOpenAsync(requestTargetType, token);
    // What has closed may lead away: home if the room has closed, to the title after an error.
    if (IsTravelling()) continue;
    co_await OpenAsync(request);
    co_return true;
  }
}

Task<bool> DeeplinkNavigator::ExecuteOnHoldIfNeedAsync() {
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
  // Dropped here, it waits for another place.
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

bool DeeplinkNavigator::IsAllowed(const Request& request) {
  using enum DeeplinkNavigationAllowable;
  const DeeplinkNavigationAllowable answer = CheckCanChangeScene(request.RequestTargetType);
  if (answer == OnHold) *Held = request;
  return answer == Allow;
}

DeeplinkNavigationAllowable DeeplinkNavigator::CheckCanChangeScene(RequestTargetType target) {
  using enum DeeplinkNavigationAllowable;
  SceneMainBase* scene = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (!scene) return Reject;
  if (target == RequestTargetType::FriendView && IsAtFriends()) return Allow;
  // What a notice shows waits until its user has left a place where no link may disturb them.
  if (const auto answer = scene->RequestChangeSceneByDeeplink(); answer != Allow) {
    return IsView(target) ? OnHold : answer;
  }
  // The avatar editor, which hides the global UI, would lie over the view.
  if (IsView(target) && !scene->GetGlobalUISetting()) return OnHold;
  // Neither disturbs a purchase.
  if (IsView(target)) return Allow;
  const ViewClass view = MainSystem::Instance()->ViewManager->PeekViewType();
  return view ? view.Allowable() : Allow;
}

}  // namespace Zorvan
