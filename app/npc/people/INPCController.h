#pragma once

#include "app/avatar/camera/IWorldTapTarget.h"
#include "app/world/interactables/ITalkKeyTarget.h"

namespace Zorvan {

// A component of somebody whom the player can talk to: with a tap, or with the talk key if nothing
// else is nearer.
struct INPCController : IWorldTapTarget, ITalkKeyTarget {
  virtual void TryBeginInteract() = 0;

  void OnWorldTap(Vector2) override { TryBeginInteract(); }
  Task<bool> BeginByKeyAsync() override {
    TryBeginInteract();
    co_return true;
  }
};

}  // namespace Zorvan
