#pragma once

#include "app/avatar/camera/IWorldTapTarget.h"

namespace Zorvan {

// A component of somebody whom the player can talk to: with a tap, or with the talk key if nobody
// else is nearer.
struct INPCController : IWorldTapTarget {
  virtual void TryBeginInteract() = 0;
  // The player could tap them now.
  virtual bool IsInReach() const = 0;

  void OnWorldTap(Vector2) override { TryBeginInteract(); }
};

}  // namespace Zorvan
