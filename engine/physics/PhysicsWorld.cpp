/*
 * Keeps the colliders that are switched on and finds out in each physics step who entered, stayed
 * in or left a trigger. A step refreshes the stored shapes and listeners, collects the pairs whose
 * bounds meet, compares them with the pairs of the step before and only then calls the listeners.
 * Entries and pairs are both kept sorted, as the binary searches rely on it. Queries go through
 * Visit instead, which asks each collider for its shape anew.
 */
#include "engine/physics/PhysicsWorld.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Rigidbody.h"

namespace Zorvan {

namespace {

// Of what touches. A full place has a few thousand, and whoever fills one with more would hold up every
// frame.
constexpr std::size_t MostPairs = 50'000;

SceneObject* BodyOf(const Collider& collider) {
  const Rigidbody* body = collider.GetInParents<Rigidbody>();
  return body ? body->Owner() : collider.Owner();
}

// Far cheaper than searching them, which is done only when this changes.
std::size_t SurroundingsOf(const Collider& collider) {
  std::size_t sum = 1;
  for (const SceneObject* object = collider.Owner(); object; object = object->Parent()) {
    const std::vector<Component*>& components = object->Components();
    if (components.empty()) continue;
    // Mixes the number of components and the address of the last one, object by object up to the
    // root. Objects without components add nothing, so one of those in between leaves the sum as
    // it is.
    sum = sum * 31 + components.size() + reinterpret_cast<std::size_t>(components.back());
  }
  return sum;
}

}  // namespace

PhysicsWorld::PhysicsWorld() {
  // The callback holds a plain pointer to this world, which must therefore stay at its address
  // while steps run.
  App::Current().OnPhase(FramePhase::PhysicsStep, [this] { Step(); });
}

PhysicsWorld& PhysicsWorld::Current() {
  static AppStatic<PhysicsWorld> world;
  return *world;
}

void PhysicsWorld::Add(Collider& collider) {
  // A collider keeps its number while it is off, so it cannot simply go to the end: number 3
  // coming back to 1, 2 and 4 belongs before 4.
  const auto place = std::ranges::lower_bound(_entries, collider._order, {},
                                              [](const Entry& entry) { return entry.Own->_order; });
  _entries.insert(place, {.Own = &collider});
}

void PhysicsWorld::Remove(Collider& collider) {
  std::erase_if(_entries, [&](const Entry& entry) { return entry.Own == &collider; });
  // With its pairs gone, the next step has nothing to compare with: no exit is told, and an
  // overlap counts as new.
  std::erase_if(_pairs, [&](const Pair& pair) {
    return pair.Key.first == collider._order || pair.Key.second == collider._order;
  });
}

void PhysicsWorld::Visit(int mask, QueryTriggers triggers,
                         const std::function<void(Collider&, const Solid&)>& visit) const {
  const bool hitsTriggers = triggers == QueryTriggers::AsSet ? Switches.QueriesHitTriggers
                                                             : triggers == QueryTriggers::Collide;
  for (const Entry& entry : _entries) {
    Collider& collider = *entry.Own;
    if (collider.IsTrigger && !hitsTriggers) continue;
    if (!Layers::IsInMask(collider.Owner()->Layer, mask) || collider.IsDestroyed()) continue;
    visit(collider, collider.GetSolid());
  }
}

void PhysicsWorld::Refresh(Entry& entry) {
  const Collider& collider = *entry.Own;
  const Solid shape = collider.IsDestroyed() ? Solid() : collider.GetSolid();
  // Stores the new shape and compares the old one with it, so a second call within a step would
  // find that nothing has moved.
  entry.HasMoved = std::exchange(entry.Shape, shape) != shape;
  const std::size_t surroundings = SurroundingsOf(collider);
  const bool isSame = std::exchange(entry.Surroundings, surroundings) == surroundings;
  // An equal sum alone is not enough: the ears are plain pointers, so each listener's Ref must
  // still hold too.
  if (isSame &&
      std::ranges::all_of(entry.Listeners, &Ref<Component>::operator bool, &Listener::Part))
    return;
  entry.Body = BodyOf(collider);
  entry.Listeners.clear();
  const auto listen = [&](const SceneObject& object) {
    for (Component* part : object.Components()) {
      if (auto* ear = dynamic_cast<ITriggerListener*>(part)) entry.Listeners.push_back({part, ear});
    }
  };
  listen(*collider.Owner());
  // When the collider's own object is the body, listening twice would tell each listener
  // everything twice.
  if (entry.Body != collider.Owner()) listen(*entry.Body);
}

const PhysicsWorld::Pair* PhysicsWorld::FindIn(const Pairs& pairs, const PairKey& key) {
  const auto found = std::ranges::lower_bound(pairs, key, {}, &Pair::Key);
  return found != pairs.end() && found->Key == key ? &*found : nullptr;
}

PhysicsWorld::Pairs PhysicsWorld::FindPairs() {
  std::vector<Bounds> bounds;
  for (Entry& entry : _entries) {
    Refresh(entry);
    bounds.push_back(entry.Shape.WorldBounds());
  }
  Pairs pairs;
  for (std::size_t i = 0; i < _entries.size(); ++i) {
    const Entry& a = _entries[i];
    if (a.Listeners.empty()) continue;
    // Starts at 0 because an earlier entry may have no listeners and so never look for this one.
    // If both have some, the pair is found from both sides, and the one with j < i is dropped.
    for (std::size_t j = 0; j < _entries.size(); ++j) {
      if (!bounds[i].Intersects(bounds[j])) continue;
      const Entry& b = _entries[j];
      if (a.Body == b.Body || (!b.Listeners.empty() && j < i)) continue;
      if (!a.Own->IsTrigger && !b.Own->IsTrigger) continue;
      if (pairs.size() == MostPairs) break;
      const PairKey key = std::minmax(a.Own->_order, b.Own->_order);
      // While neither has moved, the last step's answer still holds and saves the exact test.
      const Pair* known = a.HasMoved || b.HasMoved ? nullptr : FindIn(_pairs, key);
      pairs.push_back({key, a.Own, b.Own, known ? known->Overlaps : a.Shape.Overlaps(b.Shape)});
    }
  }
  // The pairs are not found in the order of their keys: 3 may find (3, 5) before 7 finds (2, 7).
  std::ranges::sort(pairs, {}, &Pair::Key);
  return pairs;
}

void PhysicsWorld::Step() {
  // FindPairs runs before the exchange takes place, so it can still look up the last step's
  // answers in _pairs.
  const Pairs before = std::exchange(_pairs, FindPairs());
  const auto overlapsIn = [](const Pairs& pairs, const PairKey& key) {
    const Pair* found = FindIn(pairs, key);
    return found && found->Overlaps;
  };
  // Exits first: who goes from one zone into the next ends up in that.
  std::vector<std::pair<Event, Pair>> events;
  // A pair whose bounds have parted is missing from the new list altogether, which counts as no
  // overlap just the same.
  for (const Pair& pair : before) {
    if (!pair.Overlaps || overlapsIn(_pairs, pair.Key)) continue;
    events.emplace_back(&ITriggerListener::OnTriggerExit, pair);
  }
  for (const Pair& pair : _pairs) {
    if (!pair.Overlaps) continue;
    events.emplace_back(overlapsIn(before, pair.Key) ? &ITriggerListener::OnTriggerStay
                                                     : &ITriggerListener::OnTriggerEnter,
                        pair);
  }
  // A listener may switch off or destroy anything.
  for (const auto& [event, pair] : events) {
    if (!pair.A || !pair.B || !pair.A->IsActiveAndEnabled() || !pair.B->IsActiveAndEnabled())
      continue;
    Collider &a = *pair.A, &b = *pair.B;
    Tell(event, a, b);
    Tell(event, b, a);
  }
}

void PhysicsWorld::Tell(Event event, Collider& own, Collider& other) const {
  // Looked up for every call, since a listener called before may have switched colliders on or off
  // and so shifted the entries or removed this one.
  const auto entry = std::ranges::lower_bound(_entries, own._order, {},
                                              [](const Entry& e) { return e.Own->_order; });
  if (entry == _entries.end() || entry->Own != &own || entry->Listeners.empty()) return;
  // A copy, because a listener may switch off this very collider, which erases the entry during
  // the loop.
  const std::vector<Listener> listeners = entry->Listeners;
  for (const auto& [part, ear] : listeners) {
    if (part && !other.IsDestroyed()) RunGuarded([&] { (ear->*event)(other); });
  }
}

}  // namespace Zorvan
