#include "app/core/MainSystem.h"

#include <algorithm>
#include <optional>

#include "app/api/client/ApiManager.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/core/CharacterNameOffsetFactorDataBase.h"
#include "app/core/IBackButtonHandle.h"
#include "app/core/IScreens.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/device/DeepLinks.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/ui/sound/Se.h"
#include "app/user/AttributionTracker.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

// A canvas below another one lifts what it has to its own order. None while one of them is off, as
// under a full screen.
std::optional<int> LayerOf(const Component& shown) {
  int layer = 0;
  for (const SceneObject* object = shown.Owner(); object; object = object->Parent()) {
    const auto* canvas = object->Get<Canvas>();
    if (canvas && !canvas->IsEnabled()) return {};
    if (canvas) layer = std::max(layer, canvas->SortOrder);
  }
  return layer;
}

}  // namespace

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
  if (const BackAction onBackKey = ActionOfTopCover()) return onBackKey();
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

void MainSystem::RemoveBackKeyCover(const Component* cover) {
  std::erase_if(_backKeyCovers, [&](const BackKeyCover& each) {
    return !each.Shown || each.Shown.Get() == cover;
  });
}

MainSystem::BackAction MainSystem::ActionOfTopCover() {
  const BackKeyCover* top = nullptr;
  const std::optional<int> dialogs = Screens->DialogLayer();
  int topLayer = dialogs ? *dialogs + 1 : 0;
  for (const BackKeyCover& cover : _backKeyCovers) {
    if (!cover.Shown || !cover.Shown->IsActiveAndEnabled()) continue;
    const std::optional<int> layer = LayerOf(*cover.Shown);
    if (!layer || *layer < topLayer) continue;
    top = &cover;
    topLayer = *layer;
  }
  return top ? top->OnBackKey : BackAction();
}

void MainSystem::OnAppPaused(bool paused) {
  _isPaused = paused;
  if (!paused && NetworkClient) NetworkClient->RequestHeartBeat().Forget();
}

void MainSystem::OnDestroyed() {
  PlayerData = nullptr;
}

}  // namespace Zorvan
