#pragma once

#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// A member that its owner moves in a small circle, without a body on that side.
class Pacer : public Component {
  void OnEachFrame() override {
    const auto seconds = App::Current().Time().Delta();
    Get<NetworkAvatarController>()->SetSpeedParam(1 / 3.f);
    Owner()->Rotate({0, 90 * seconds, 0});
    Owner()->SetPosition(Owner()->Position() + Owner()->Forward() * 1.5f * seconds);
  }
};

inline SceneObject* MakePacer() {
  SceneObject* member = SceneObject::Create("Pacer");
  member->SetActive(false);
  member->Add<NetworkAvatarController>()->IsLocal = false;
  member->Add<LiveCharacter>();
  member->Add<NetworkAvatarModel>();
  member->Add<Pacer>();
  // Keeps the voice's slot, so that the state is that of a real member.
  struct Voice : ReplicatedBehaviour {
    REPLICATED(bool, IsOn);
  };
  member->Add<Voice>();
  return member;
}

}  // namespace Zorvan
