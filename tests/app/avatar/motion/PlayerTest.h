#pragma once

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/user/AvatarData.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {

// The player's avatar at the origin of an empty floor of 40 by 40 metres, with the camera behind it.
class PlayerTest : public CityAppTest {
 protected:
  struct Walker : CharacterBase {};

  PlayerTest() {
    App().ArriveAsGuest("Mika");
    App().GetApp().Scenes().Open("Yard", SceneMode::Single, [] {});
    Block({0, -0.5f, 0}, {40, 1, 40});
    Player = Characters::Create<Walker>();
    Player->SetIsLocal(true);
    Dress(*Player);
    Movement().SetEnableNavmesh(false);
    Player->SetUserControlCharacter(true);
    MainSystem::Instance()->PlayerData->Register(Player);
    Cameras().SetCharacter(Player);
    App().Frames(3);
  }

  template <class T>
  T Await(Task<T> task) {
    App().Until([&] { return !task.IsPending(); }, "a task");
    return task.Result();
  }
  void Dress(CharacterBase& character, std::vector<std::int32_t> moreItems = {}) {
    Avatar avatar = Await(AvatarData::LoadDefaultAsync()).ToAvatar();
    for (const std::int32_t item : moreItems) avatar.AvatarParts.push_back({.MasterItemId = item});
    Await(character.ReplaceAvatarAsync(avatar));
  }
  static SceneObject* Block(Vector3 center, Vector3 size) {
    SceneObject* block = SceneObject::Create("block");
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
    App().Step(seconds);
    Input::Current().FeedKey(key, false);
    App().Frames(2);
  }

  static CharacterCameraManager& Cameras() { return *MainSystem::Instance()->CharacterCameraManager; }
  static SceneObject& Eye() { return *Cameras().MainCamera()->Owner(); }
  DefaultAvatarController& Movement() { return *Player->AvatarController(); }
  MotionController& Motions() { return *Player->MotionController(); }
  Animator& Body() { return *Player->CharacterAvatar->Animator; }
  Vector3 Place() { return Player->Owner()->Position(); }
  Vector3 PlaceOf(HumanBone bone) { return Body().Bone(bone)->Position(); }

  Ref<CharacterBase> Player;
};

}  // namespace Zorvan
