/*
 * Builds a world with one local player who can walk and play motions, served by a test city
 * instead of a real server. The constructor's order matters: services and master data come first,
 * then the parts and assets that depend on them, then the floor, the dressed character and the
 * camera that follows it. Fixtures built on this one feed input, let frames pass and read the
 * result through the short accessors.
 */
#pragma once

#include "app/ZorvanApp.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/avatar/motion/MotionFeature.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/Startup.h"
#include "app/core/input/InputManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/user/AvatarData.h"
#include "app/user/MasterAvatarPartManager.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "tests/support/AppTest.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {

// Serves the assets; it is there before the app and outlives it.
struct PlayerTestCity {
  PlatformOptions Connected() {
    PlatformOptions options;
    Town.Connect(options);
    return options;
  }
  City Town{TestCityOptions()};
};

// The player's avatar at the origin of an empty floor of 40 by 40 metres, with the camera behind
// it.
class PlayerTest : private PlayerTestCity, public AppTest {
 protected:
  struct Walker : CharacterBase {};

  // Connected() can be called here because PlayerTestCity is the first base: it is built before
  // AppTest and destroyed after it.
  PlayerTest() : AppTest(Connected()) {
    ZorvanServiceSettings::Current() = {.APIUrl = "http://city.test", .S3Url = "http://city.test"};
    Startup::StartUp([](MainSystem& mainSystem) {
      mainSystem.MasterData =
          std::make_unique<MasterDataManager>([](CancelToken) { return Content(); });
      mainSystem.MasterAvatarPartManager = std::make_unique<MasterAvatarPartManager>();
      mainSystem.RemoteAssets = std::make_unique<RemoteAssetManager>();
      mainSystem.InputManager = mainSystem.Owner()->Add<InputManager>();
      AddMotionFeature(mainSystem);
    });
    const MainSystem& mainSystem = *MainSystem::Instance();
    // Content() waits for nothing, so the result is taken directly. The part manager below reads
    // these tables and needs them complete.
    mainSystem.MasterData->InitAsync().Result();
    mainSystem.MasterAvatarPartManager->UpdateData(*mainSystem.MasterData);
    Await(mainSystem.RemoteAssets->InitializeAsync());

    // One metre thick and centred at -0.5, so its upper side lies at height 0.
    Block({0, -0.5f, 0}, {40, 1, 40});
    Player = Characters::Create<Walker>();
    Player->SetIsLocal(true);
    Dress(*Player);
    // The floor has no mesh yet; a test that wants one adds it and switches this on.
    Movement().SetEnableNavmesh(false);
    Player->BindInputEvents();
    PlayerDataManager::Current().Register(Player);
    Cameras().SetCharacter(Player);
    Frames(3);
  }

  template <class T>
  T Await(Task<T> task) {
    Until([&] { return !task.IsPending(); }, "a task");
    return task.Result();
  }
  // The default items follow the requested ones, so {Fan} means the fan and the usual outfit. The
  // model is replaced, so an Animator taken from Body() before is out of date afterwards.
  void Dress(CharacterBase& character, std::vector<std::int32_t> items = {}) {
    for (const std::int32_t item : Await(AvatarData::LoadDefaultAsync()).ItemIds) {
      items.push_back(item);
    }
    Await(character.ReplaceAvatarAsync(AvatarData{.ItemIds = items}.ToAvatar()));
  }
  // Blocks are children of Ground, where tests add their NavMeshSurface. The size is applied as
  // the scale of a cube.
  SceneObject* Block(Vector3 center, Vector3 size) {
    SceneObject* block = SceneObject::Create("block", Ground);
    block->Layer = ZorvanLayers::BackGroundObject;
    block->SetLocalPose(center, {}, size);
    block->Add<BoxCollider>();
    auto* look = block->Add<MeshRenderer>();
    look->SetMesh(Mesh::Cube());
    look->SetMaterial(Material::Create("Scenery"));
    return block;
  }
  void Hold(Key key, double seconds) {
    Input::Current().FeedKey(key, true);
    Step(seconds);
    Input::Current().FeedKey(key, false);
    // Lets the release of the key take effect before the caller measures anything or presses the
    // next one.
    Frames(2);
  }

  static CharacterCameraManager& Cameras() {
    return *MainSystem::Instance()->CharacterCameraManager;
  }
  static SceneObject& Eye() { return *Cameras().MainCamera()->Owner(); }
  DefaultAvatarController& Movement() { return *Player->AvatarController(); }
  MotionController& Motions() { return *Player->MotionController(); }
  // Looked up at each call, because Dress replaces the avatar.
  Animator& Body() { return *Player->CharacterAvatar->Animator; }
  Vector3 Place() { return Player->Owner()->Position(); }
  Vector3 PlaceOf(HumanBone bone) { return Body().Bone(bone)->Position(); }

  // Made after the AppTest base and before the constructor's body, which already hangs the floor
  // on it.
  Ref<SceneObject> Ground = SceneObject::Create("ground");
  Ref<CharacterBase> Player;

 private:
  static Task<SystemMasterdataGetResponse> Content() {
    SystemMasterdataGetResponse response;
    // Points at the master data but shares ownership of the whole demo content, which therefore
    // lives as long as the response's pointer.
    response.Data = std::shared_ptr<const AllMasterdata>(DemoContent(), &DemoContent()->Master());
    co_return response;
  }
};

}  // namespace Zorvan
