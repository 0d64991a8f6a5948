#pragma once

#include <vector>

#include "engine/physics/Physics.h"
#include "engine/physics/Solid.h"

namespace Zorvan {

// The colliders of one app that are switched on, and who is inside whose trigger.
class PhysicsWorld {
 public:
  PhysicsWorld();
  static PhysicsWorld& Current();

  std::uint64_t NextOrder() { return ++_lastOrder; }
  void Add(Collider& collider);
  void Remove(Collider& collider);

  // In the order in which they were made. The visitor must not switch any on or off.
  void Visit(int mask, QueryTriggers triggers,
             const std::function<void(Collider&, const Solid&)>& visit) const;

  Physics::Switches Switches;

 private:
  struct Listener {
    Ref<Component> Part;
    ITriggerListener* Ear;
  };
  struct Entry {
    Collider* Own = nullptr;
    // As of the last step.
    Solid Shape;
    bool HasMoved = true;
    SceneObject* Body = nullptr;
    std::vector<Listener> Listeners;
    // Of the components on and above its object, when those two were found out.
    std::size_t Surroundings = 0;
  };
  using PairKey = std::pair<std::uint64_t, std::uint64_t>;
  // Of two whose bounds meet.
  struct Pair {
    PairKey Key;
    Ref<Collider> A, B;
    bool Overlaps = false;
  };
  // By their keys.
  using Pairs = std::vector<Pair>;
  using Event = void (ITriggerListener::*)(Collider&);

  void Step();
  void Refresh(Entry& entry);
  Pairs FindPairs();
  static const Pair* FindIn(const Pairs& pairs, const PairKey& key);
  void Tell(Event event, Collider& own, Collider& other) const;

  std::vector<Entry> _entries;
  Pairs _pairs;
  std::uint64_t _lastOrder = 0;
};

}  // namespace Zorvan
