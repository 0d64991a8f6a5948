/*
 * Supplies a template such as LanternSlots with the property types that go over the network, and
 * with the behaviour they belong to.
 */
#pragma once

#include "engine/realtime/Interpolated.h"
#include "engine/realtime/ReplicatedArray.h"
#include "engine/realtime/Slots.h"

namespace Zorvan {

// For the behaviour itself, as a member: LanternSlots<ReplicatedSlots> _lantern{this};
class ReplicatedSlots {
 public:
  template <class T>
  using Property = Zorvan::Replicated<T>;
  template <class T>
  using Array = Zorvan::ReplicatedArray<T>;
  template <class T>
  using Interpolated = Zorvan::Interpolated<T>;

  // Not explicit, so that a plain {this} is enough.
  ReplicatedSlots(ReplicatedBehaviour* owner) : _owner(owner) {}

 protected:
  ReplicatedBehaviour* Owner() const { return _owner; }

 private:
  ReplicatedBehaviour* _owner;
};

}  // namespace Zorvan
