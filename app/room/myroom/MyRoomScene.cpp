#include "app/room/myroom/MyRoomScene.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/api/ops/system/SystemFlagDetail.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/RoomCharacter.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/realtime/avatars/FreePlace.h"
#include "app/room/build/CharacterRoomController.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/myroom/DeliveryCatController.h"
#include "app/room/myroom/Homecoming.h"
#include "app/room/myroom/MyRoomMainView.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void MyRoomScene::OnCreate() {
  NetworkClientPresent::Current().PresentSentObservable().Subscribe(
      this, [this](const PresentSentEventArgs& sent) {
        if (_roomController) _roomController->TryRemoveInterior(sent.ItemDetails.ItemId);
      });
}

Task<> MyRoomScene::InitializeAsync(SceneParamPtr, CancelToken token) {
  // Until the main view has greeted the user.
  GlobalUIManager::Current().MenuButtonInteractState(false);

  co_await roomDataManager().InitializeAsync(token);
  const auto cat = OrNone(DeliveryCatController::CreateAsync(token), token);
  co_await BuildRoomAsync(roomDataManager().ActiveRoomId, token);
  // To its end, also when the user goes out meanwhile.
  _roomController->LightIntensityLevelObservable().Subscribe(
      this, [this] { roomDataManager().SaveLightAsync(_roomController->RoomDetail).Forget(); });
  _deliveryCatController = co_await cat;
  co_await CreateCharacterAsync();
  WatchDoors();
  co_await viewManager().ChangeViewAsync<MyRoomMainView>({_roomController}, {}, token);

  AnnouncePresentsAsync().Forget();
  if (UserSettings::Current().IsMyRoomPublishing.Value()) co_await CloseOpenRoomAsync(token);
  // Nothing may keep the user out of the first place after the login, not even for a while.
  Homecoming::RunAsync(Homecoming::Moment::Arrival, LifeToken()).Forget();
  PlayRoomMusic();
}

std::optional<GlobalUISetting> MyRoomScene::GetGlobalUISetting() {
  using enum ControlType;
  return GlobalUISetting{.EnableOnScreenControl = true,
                         .EnableElPanel = true,
                         .Control = Menu | Motion | Camera | FPPCamera | Landscape | TextEmote};
}

// The user may be led away before the main view has given the menu back.
void MyRoomScene::OnDestroyed() {
  const auto mainSystem = MainSystem::Instance();
  if (mainSystem && mainSystem->GlobalUIManager) {
    mainSystem->GlobalUIManager->MenuButtonInteractState(true);
  }
}

void MyRoomScene::AppearanceDeliveryCat(std::vector<std::string> labelList) {
  if (_deliveryCatController) _deliveryCatController->Appearance(std::move(labelList));
}

Task<> MyRoomScene::CreateCharacterAsync() {
  const TransformPoint spawn = FreePlace::Near(_roomController->GetCharacterSpawnPoint());
  _roomCharacter = Characters::Create<RoomCharacter>();
  spawn.Apply(*_roomCharacter->Owner());
  co_await _roomCharacter->InitializeAsync(SignedIn::Character().Avatar);

  // It may have settled while its model loaded.
  spawn.Apply(*_roomCharacter->Owner());
  _roomCharacter->SetUserControlCharacter(true);
  _roomCharacter->SetAvatarControllerActive(true);
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(_roomCharacter,
                                                               CharacterCameraOptions::Reverse());
}

Task<> MyRoomScene::AnnouncePresentsAsync() {
  const auto notifications =
      co_await NetworkClientPresent::Current().RequestPresentNotification(LifeToken());
  std::vector<std::string> labels;
  for (const SystemFlagDetail& notification : notifications) labels.push_back(notification.Label);
  if (labels.empty()) co_return;
  // They may have come since the presents were last read, and the cat carries each of them.
  co_await OrNone(
      NetworkClientInventory::Current().RequestUpdateCharacterPresents(100, 0, LifeToken()),
      LifeToken());
  AppearanceDeliveryCat(std::move(labels));
}

Task<> MyRoomScene::CloseOpenRoomAsync(CancelToken token) {
  // A room that stays marked as open is closed by the next homecoming.
  co_await OrNone(
      NetworkClientMyroom::Current().RequestMyRoomPublicSetVisibility(
          roomDataManager().ActiveRoomId, EnumMyroomVisibility::CLOSED,
          MyRoomPublicInviteUtility::GetRoomPassword(false), RequestLevel::Silent, true, token),
      token);
}

}  // namespace Zorvan
