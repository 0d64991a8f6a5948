#include "engine/physics/PhysicsWorld.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Rigidbody.h"

namespace Zorvan {

namespace {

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
    sum = sum * 31 + components.size() + reinterpret_cast<std::size_t>(components.back());
  }
  return sum;
}

}  // namespace

PhysicsWorld::PhysicsWorld() {
  App::Current().OnPhase(FramePhase::PhysicsStep, [this] { Step(); });
}

PhysicsWorld& PhysicsWorld::Current() {
  static AppStatic<PhysicsWorld> world;
  return *world;
}

void PhysicsWorld::Add(Collider& collider) {
  const auto place = std::ranges::lower_bound(_entries, collider._order, {},
                                              [](const Entry& entry) { return entry.Own->_order; });
  _entries.insert(place, {.Own = &collider});
}

void PhysicsWorld::Remove(Collider& collider) {
  std::erase_if(_entries, [&](const Entry& entry) { return entry.Own == &collider; });
  std::erase_if(_pairs, [&](const auto& pair) {
    return pair.first.first == collider._order || pair.first.second == collider._order;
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
  entry.HasMoved = std::exchange(entry.Shape, shape) != shape;
  const std::size_t surroundings = SurroundingsOf(collider);
  if (std::exchange(entry.Surroundings, surroundings) == surroundings) return;
  entry.Body = BodyOf(collider);
  entry.IsHeard = collider.Get<ITriggerListener>() || entry.Body->Get<ITriggerListener>();
}

std::map<PhysicsWorld::PairKey, PhysicsWorld::Pair> PhysicsWorld::FindPairs() {
  std::vector<Bounds> bounds;
  for (Entry& entry : _entries) {
    Refresh(entry);
    bounds.push_back(entry.Shape.WorldBounds());
  }
  std::map<PairKey, Pair> pairs;
  for (std::size_t i = 0; i < _entries.size(); ++i) {
    const Entry& a = _entries[i];
    for (std::size_t j = 0; a.IsHeard && j < _entries.size(); ++j) {
      if (!bounds[i].Intersects(bounds[j])) continue;
      const Entry& b = _entries[j];
      if (a.Body == b.Body || (b.IsHeard && j < i)) continue;
      if (!a.Own->IsTrigger && !b.Own->IsTrigger) continue;
      const PairKey key = std::minmax(a.Own->_order, b.Own->_order);
      const auto known = a.HasMoved || b.HasMoved ? _pairs.end() : _pairs.find(key);
      pairs[key] = {a.Own, b.Own,
                    known != _pairs.end() ? known->second.Overlaps : a.Shape.Overlaps(b.Shape)};
    }
  }
  return pairs;
}

void PhysicsWorld::Step() {
  const std::map<PairKey, Pair> before = std::exchange(_pairs, FindPairs());
  const auto overlapsIn = [](const std::map<PairKey, Pair>& pairs, const PairKey& key) {
    const auto found = pairs.find(key);
    return found != pairs.end() && found->second.Overlaps;
  };
  // Exits first: who goes from one zone into the next ends up in that.
  std::vector<std::pair<Event, Pair>> events;
  for (const auto& [key, pair] : before) {
    if (!pair.Overlaps || overlapsIn(_pairs, key)) continue;
    events.emplace_back(&ITriggerListener::OnTriggerExit, pair);
  }
  for (const auto& [key, pair] : _pairs) {
    if (!pair.Overlaps) continue;
    events.emplace_back(overlapsIn(before, key) ? &ITriggerListener::OnTriggerStay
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

void PhysicsWorld::Tell(Event event, Collider& own, Collider& other) {
  std::vector<Component*> components = own.Owner()->Components();
  if (const SceneObject* body = BodyOf(own); body != own.Owner()) {
    components.insert(components.end(), body->Components().begin(), body->Components().end());
  }
  for (Component* component : components) {
    auto* listener = dynamic_cast<ITriggerListener*>(component);
    if (!listener || component->IsDestroyed() || other.IsDestroyed()) continue;
    RunGuarded([&] { (listener->*event)(other); });
  }
}

}  // namespace Zorvan
