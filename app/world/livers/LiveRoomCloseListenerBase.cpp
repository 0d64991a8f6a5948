#include "app/world/livers/LiveRoomCloseListenerBase.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

bool IsAnotherScreenOpen() {
  return MainSystem::Instance()->ViewManager->HasOtherView() ||
         GlobalUIManager::Current().IsOpenSideMenu();
}

bool IsMoving() {
  const SceneTransitionManager& scenes = *MainSystem::Instance()->SceneTransition;
  return scenes.IsChangingScene() || scenes.LoadingWindowActive();
}

// It outlives the listener, which goes with its scene: while that is there, nobody has left.
Task<> TellWhyAsync(CancelToken listenerLife) {
  co_await Delay(3);
  co_await WaitUntil([listenerLife] { return listenerLife.IsCanceled(); });
  co_await MainSystem::Instance()->SceneTransition->WaitWhileLoadingWindowActive();
  OkCancelDialog::Open({.Title = Texts::StopStreamRoomTitleText(),
                        .Message = Texts::StopStreamRoomText(),
                        .OKButtonText = Texts::CloseText()});
}

}  // namespace

Task<> LiveRoomCloseListenerBase::DoInitialCheckIsIsNeedsForceDisplacementObserve() {
  _isWatching = co_await IsNeedsForceDisplacementObserve();
}

void LiveRoomCloseListenerBase::OnEachFrame() {
  const double now = App::Current().Time().RealTime();
  if (!_isWatching || now <= nextLiveRoomCloseCheckAt()) return;
  _lastCheckTime = now;
  DoCheckLiveRoomClose().Forget();
}

// Of two checks that overlap only the first to find the room closed counts.
Task<> LiveRoomCloseListenerBase::DoCheckLiveRoomClose() {
  const bool isInUse = co_await IsLiveRoomInUseNow();
  if (!isInUse && !IsDestroyed() && std::exchange(_isWatching, false)) co_await OnLiveRoomClose();
}

Task<> LiveRoomCloseListenerBase::OnLiveRoomClose() {
  // A move that leads away takes this listener with it; the one that led here must end first.
  co_await WaitUntil([] { return !IsAnotherScreenOpen() && !IsMoving(); }, LifeToken());
  TellWhyAsync(LifeToken()).Forget();
  ExitLiveRoom();
}

void LiveRoomCloseListenerBase::GoToOwnRoom() {
  MainSystem::Instance()->SceneTransition->GoTo(std::string(SceneNames::MyRoom), nullptr,
                                                {.IsForced = true});
}

}  // namespace Zorvan
