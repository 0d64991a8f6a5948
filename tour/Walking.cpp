#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/user/AvatarData.h"
#include "engine/input/Input.h"
#include "tour/Chapters.h"
#include "tour/StandInPlaza.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

const std::vector<std::int32_t> Outfit{2145, 2234, 2031, 2043, 2051, 2061, 3109, 3206, 3053, 3067};
constexpr std::int32_t Cheer = 7, SeatedWave = 101, SitDown = 20;

void ShowWhileHolding(Tour& tour, Key key, std::string_view picture) {
  Input::Current().FeedKey(key, true);
  tour.Show(picture);
  Input::Current().FeedKey(key, false);
  tour.App().Frames(1);
}

Task<> Emote(CharacterBase& player, std::int32_t id) {
  return player.MotionController()->PlayEmoteAsync(
      *MasterDataManager::Current().Emote->GetEmoteById(id), nullptr, {}, false, true);
}

}  // namespace

Ref<CharacterBase> StandInPlaza(Tour& tour) {
  const MainSystem& mainSystem = *MainSystem::Instance();
  Await(tour, mainSystem.RemoteAssets->LoadSceneAsync("area/plaza.scene", SceneMode::Single));
  Await(tour, mainSystem.RemoteAssets->LoadSceneAsync("area/plaza_day.scene"));
  const Ref<CharacterBase> player = Characters::Create<LiveCharacter>();
  player->SetIsLocal(true);
  Await(tour, player->InitializeAsync(AvatarData{Outfit}.ToAvatar()));
  tour.App().Frames(1);
  player->AvatarController()->SetPosAndRot({0, 0, -8}, {});
  player->AvatarController()->SetAllowRun(true);
  player->SetUserControlCharacter(true);
  mainSystem.PlayerData->Register(player);
  mainSystem.CharacterCameraManager->SetCharacter(player);
  return player;
}

void Walking(Tour& tour) {
  ArriveAsGuest(tour);
  const Ref<CharacterBase> player = StandInPlaza(tour);
  const Ref<CharacterCameraManager> cameras = MainSystem::Instance()->CharacterCameraManager;
  tour.Show("standing");
  ShowWhileHolding(tour, Key::W, "running-ahead");
  ShowWhileHolding(tour, Key::D, "running-across");
  player->AvatarController()->SetAllowRun(false);
  ShowWhileHolding(tour, Key::A, "walking");

  player->AvatarController()->FaceCamera();
  const Task<> cheering = Emote(*player, Cheer);
  tour.App().Step(1);
  tour.Show("cheering");
  player->MotionController()->TriggerLoopEnd();
  Await(tour, cheering);

  tour.App().WalkTo(player->Owner(), {0, 0, -2});
  tour.App().WalkTo(player->Owner(), {0, 0, 2});
  cameras->ChangeToFirstPersonView();
  Await(tour, cameras->WaitForCameraChanged());
  tour.App().LookTowards({-29, 0, 10});
  tour.Show("first-person");
  cameras->ChangeToThirdPersonView();

  const SceneObject& seat =
      *App::Current().Scenes().Find("plaza")->Roots().front()->FindDescendant("seat_1");
  player->AvatarController()->SetPosAndRot(seat.Position(), seat.Rotation());
  cameras->SetCharacter(player, CharacterCameraOptions::Reverse());
  player->MotionController()
      ->PlayMotionAsync(MasterDataManager::Current().AvatarMotion->GetRecordById(SitDown), false,
                        nullptr)
      .Forget();
  tour.App().Step(2);
  Emote(*player, SeatedWave).Forget();
  tour.Show("waving-from-a-bench");
}

}  // namespace Zorvan
