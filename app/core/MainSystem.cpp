#include "app/core/MainSystem.h"

#include <algorithm>

#include "app/api/client/ApiManager.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/core/CharacterNameOffsetFactorDataBase.h"
#include "app/core/IBackButtonHandle.h"
#include "app/core/IScreens.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/analytics/AttributionTracker.h"
#include "app/core/device/DeepLinks.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/ui/sound/Se.h"
#include "engine/input/Input.h"

namespace Zorvan {

MainSystem::MainSystem() = default;
MainSystem::~MainSystem() = default;

void MainSystem::OnCreate() {
  SingletonComponent::OnCreate();
  if (IsDestroyed()) return;
  ApiManager::SetBasePath(ZorvanServiceSettings::Current().APIUrl);
  AttributionTracker::Initialize();
}

void MainSystem::OnFirstFrame() {
  FollowLaunchLinkAsync().Forget();
}

Task<> MainSystem::FollowLaunchLinkAsync() {
  if (!MasterData) co_return;
  co_await MasterData->IsInitializedObservable().First([](bool is) { return is; }, LifeToken());
  const std::string url = DeepLinks::Current();
  if (OpenDeepLink && !url.empty()) OpenDeepLink(url);
}

void MainSystem::OnEachFrame() {
  if (IsNowOpenCloseAnimation || StopBackKeyEvent) return;
  if (Input::Current().WentDown(Key::Escape)) DispatchBackKey();
}

// The first who can use the key gets it.
void MainSystem::DispatchBackKey() {
  if (!EnableAndroidBackKey) return PlaySe(Se::Cancel);
  if (SceneTransition->IsChangingScene()) return;
  if (!_backKeyCovers.empty()) return BackAction(_backKeyCovers.back())();
  if (!_backKeySceneEvents.empty()) {
    if (SceneTransition->CanBackScene()) ActionBackKeyEvent(true);
    return;
  }
  if (Screens->EnterBackButton()) return;
  if (!IsBackKeyEventTmpAvoidance && !_backKeyEvents.empty()) return ActionBackKeyEvent(false);
  const bool isUsed = std::ranges::any_of(
      Screens->BackButtonHandles(), [](auto* handle) { return handle->BackButtonPressHandle(); });
  if (isUsed) PlaySe(Se::Cancel);
}

float MainSystem::GetCharacterNameOffsetFactor(const std::string& avatarName) {
  return CharacterNameOffsetFactorDataBase::Current().GetFactor(avatarName);
}

bool MainSystem::IsFixedOffset(const std::string& avatarName) {
  return CharacterNameOffsetFactorDataBase::Current().IsFixedOffsetCharacter(avatarName);
}

void MainSystem::AddBackKeyEvent(BackAction action, bool isScene) {
  QueueOf(isScene).push_back(std::move(action));
}

void MainSystem::ActionBackKeyEvent(bool isScene) {
  BackActions& queue = QueueOf(isScene);
  const BackAction action = std::move(queue.front());
  queue.pop_front();
  action();
}

void MainSystem::RemoveBackKeyHash(std::size_t hash, bool isScene) {
  std::erase_if(QueueOf(isScene), [&](const BackAction& action) { return action.Hash() == hash; });
}

void MainSystem::RemoveBackKeyCover(std::size_t hash) {
  std::erase_if(_backKeyCovers, [&](const BackAction& action) { return action.Hash() == hash; });
}

void MainSystem::OnAppPaused(bool paused) {
  _isPaused = paused;
  if (!paused && NetworkClient) NetworkClient->RequestHeartBeat().Forget();
}

void MainSystem::OnDestroyed() {
  PlayerData = nullptr;
}

}  // namespace Zorvan
