/*
 * Keeps the tree of scene objects: who is below whom, what is active, where each one stands and
 * how a branch dies. A move only marks the objects below; UpdateWorld later rebuilds a matrix from
 * the parent's and clears the mark. Activation runs down through components and children, and
 * since hooks may change the tree meanwhile, it checks its state again after each call. Destroy
 * marks a whole branch at once and detaches it, and the SceneManager buries and frees it later.
 */
#include "engine/core/SceneObject.h"

#include <algorithm>

#include "engine/core/App.h"
#include "engine/core/LivingObjects.h"
#include "engine/core/Prefetch.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

// An axis scaled to 0 gives 0 instead of infinity: (6, 4, 5) by (2, 0, 1) is (3, 0, 5).
Vector3 Unscaled(Vector3 v, Vector3 scale) {
  const auto ratio = [](float a, float b) { return b == 0 ? 0 : a / b; };
  return {ratio(v.X, scale.X), ratio(v.Y, scale.Y), ratio(v.Z, scale.Z)};
}

}  // namespace

SceneObject* SceneObject::Create(std::string name, SceneObject* parent) {
  SceneManager& scenes = App::Current().Scenes();
  Scene* scene = parent ? parent->_scene : scenes.Active();
  ObjectCount& count = *LivingObjects;
  // Asked before anything is counted or linked, so a refusal leaves nothing to undo. The resident
  // scene is spared the limit per place.
  if (!count.HasRoom() || (scene != scenes._resident && !count.HasRoomInPlace())) {
    throw SceneError("there are too many objects");
  }
  ++count.Living;
  auto* object = new SceneObject(std::move(name));
  object->_scene = scene;
  if (parent) {
    object->_parent = parent;
    parent->_children.push_back(object);
    // Set before the parent's hooks run, so that they meet a finished child.
    object->_activeInTree = parent->_activeInTree;
    parent->NotifyChildrenChanged();
  } else {
    scene->_roots.push_back(object);
    object->_activeInTree = true;
  }
  return object;
}

void SceneObject::SetName(std::string name) {
  _name = std::move(name);
  MarkTreeChanged();
}

void SceneObject::SetActive(bool active) {
  if (_active == active || IsDestroyed()) return;
  _active = active;
  UpdateActivation(_parent ? _parent->_activeInTree : true);
}

void SceneObject::UpdateActivation(bool parentActive) {
  const bool on = parentActive && _active;
  // Ends the walk where nothing changes: a child switched off by itself stays off when its parent
  // comes on, and so does all below it.
  if (on == _activeInTree) return;
  _activeInTree = on;
  // A hook may change the tree or this object's own state; the inner call has done the rest then.
  for (std::size_t i = 0; i < _components.size();) {
    Component* component = _components[i];
    component->UpdateActivation(on);
    if (_activeInTree != on || IsDestroyed()) return;
    // One that removed itself has made room for the next.
    if (i < _components.size() && _components[i] == component) ++i;
  }
  // Hooks may change the real list. A child that has left is skipped below; one that came
  // meanwhile got its state from Create or SetParent.
  const std::vector<SceneObject*> children = _children;
  for (SceneObject* child : children) {
    if (child->IsDestroyed() || child->_parent != this) continue;
    child->UpdateActivation(on);
    if (_activeInTree != on || IsDestroyed()) return;
  }
}

// Leaves the object in no list, with _scene still set. The caller has to put it into a new one or
// have marked it destroyed.
void SceneObject::Detach() {
  if (_parent) {
    std::erase(_parent->_children, this);
    SceneObject* parent = std::exchange(_parent, nullptr);
    MarkMoved();
    parent->NotifyChildrenChanged();
  } else if (_scene) {
    std::erase(_scene->_roots, this);
  }
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace) {
  if (parent == _parent || IsDestroyed()) return;
  // Under itself or its own descendant it would close a loop, and walks up through _parent would
  // never end.
  if (parent && (parent == this || parent->IsBelow(this))) return;
  // Read before Detach, while the old parents still count.
  const Vector3 position = Position();
  const Quaternion rotation = Rotation();
  const Vector3 scale = WorldScale();
  Detach();
  _parent = parent;
  // Needed again after Detach, which doesn't mark a former root, and whose hooks may have had the
  // matrix rebuilt without a parent.
  MarkMoved();
  Scene* scene = parent ? parent->_scene : App::Current().Scenes().Active();
  (parent ? parent->_children : scene->_roots).push_back(this);
  MoveToScene(scene);
  if (keepWorldPlace) {
    // A world scale of 6 under a parent scaled by 2 becomes a local 3.
    SetLocalScale(parent ? Unscaled(scale, parent->WorldScale()) : scale);
    SetPositionAndRotation(position, rotation);
  }
  for (std::size_t i = 0; i < _components.size(); ++i) _components[i]->OnParentChanged();
  if (parent) parent->NotifyChildrenChanged();
  // Comes last, when place and scene are settled, and reads _parent anew because a hook may have
  // changed it.
  if (!IsDestroyed()) UpdateActivation(_parent ? _parent->_activeInTree : true);
}

void SceneObject::MoveToScene(Scene* scene) {
  _scene = scene;
  for (SceneObject* child : _children) child->MoveToScene(scene);
}

void SceneObject::MarkTreeChanged() {
  // Goes up to the root, so that a change anywhere below shows in the version of each ancestor.
  for (SceneObject* object = this; object; object = object->_parent) ++object->_treeVersion;
}

void SceneObject::NotifyChildrenChanged() {
  MarkTreeChanged();
  for (std::size_t i = 0; i < _components.size(); ++i) _components[i]->OnChildrenChanged();
}

int SceneObject::SiblingIndex() const {
  const auto& siblings = _parent ? _parent->_children : _scene->_roots;
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  if (IsDestroyed()) return;
  auto& siblings = _parent ? _parent->_children : _scene->_roots;
  std::erase(siblings, this);
  const int last = static_cast<int>(siblings.size());
  // The object itself is already out: among four siblings last is 3, so both -1 and 7 put it at
  // the end.
  siblings.insert(siblings.begin() + (index < 0 || index > last ? last : index), this);
  if (_parent) _parent->NotifyChildrenChanged();
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  for (SceneObject* child : _children) {
    if (child->_name != name) continue;
    // Only the first child of that name is followed. For "Arm/Hand" the answer is none if the
    // first Arm has no Hand, even if a second Arm has one.
    return slash == std::string_view::npos ? child : child->FindChild(path.substr(slash + 1));
  }
  return nullptr;
}

SceneObject* SceneObject::FindDescendant(std::string_view name) {
  if (_name == name) return this;
  for (SceneObject* child : _children) {
    if (SceneObject* found = child->FindDescendant(name)) return found;
  }
  return nullptr;
}

std::vector<SceneObject*> SceneObject::Descendants(bool includeInactive) {
  std::vector<SceneObject*> found, open{this};
  while (!open.empty()) {
    SceneObject* object = open.back();
    open.pop_back();
    // Whatever is below an inactive object is inactive too, so the branch is skipped whole.
    if (!includeInactive && !object->_activeInTree) continue;
    found.push_back(object);
    // Pushed in reverse, because the last one in is taken first: A with all below it comes before
    // its sibling B.
    open.insert(open.end(), object->_children.rbegin(), object->_children.rend());
  }
  return found;
}

SceneObject* SceneObject::Root() {
  return _parent ? _parent->Root() : this;
}

void SceneObject::DestroyChildren() {
  // A copy, since Destroy takes each child off the list.
  const std::vector<SceneObject*> children = _children;
  for (SceneObject* child : children) Destroy(child);
}

bool SceneObject::IsBelow(const SceneObject* ancestor) const {
  for (const SceneObject* object = _parent; object; object = object->_parent) {
    if (object == ancestor) return true;
  }
  return false;
}

void SceneObject::Attach(Component* component) {
  ++LivingObjects->LivingComponents;
  // Whoever still runs in the component may ask for its object, so it keeps that one's memory.
  Life()->Keep();
  component->_owner = this;
  _components.push_back(component);
  // Only after owner and list are set, as hooks may ask for both. In an inactive object the
  // component waits for UpdateActivation.
  if (_activeInTree) component->UpdateActivation(true);
}

CancelToken SceneObject::LifeToken() {
  if (!_lifeSource) _lifeSource = std::make_unique<CancelSource>(*this);
  return _lifeSource->Token();
}

// Level by level, so that the limbs of a skeleton are fetched side by side.
void SceneObject::MarkMoved() {
  _moved = true;
  if (_children.empty()) return;
  // Reuses its memory from call to call. Nothing in the loop comes back into this method, so one
  // list per thread is enough.
  thread_local std::vector<SceneObject*> below;
  below.assign(_children.begin(), _children.end());
  for (std::size_t next = 0; next < below.size(); ++next) {
    if (next + 3 < below.size()) Prefetch(below[next + 3]->_children.data());
    SceneObject* object = below[next];
    // One already marked has everything below it marked too, because UpdateWorld asks for the
    // parent's matrix before it clears a child.
    if (std::exchange(object->_moved, true)) continue;
    for (SceneObject* child : object->_children) {
      // Fetches the list's header and the flag, which the length covers only while _moved lies
      // right behind _children. The list's contents are fetched above, three steps ahead of their
      // use.
      Prefetch(&child->_children, sizeof _children + sizeof _moved);
      below.push_back(child);
    }
  }
}

void SceneObject::UpdateWorld() const {
  _world = Matrix4::TRS(_position, _rotation, _scale);
  if (_parent) _world = _parent->LocalToWorld() * _world;
  _moved = false;
  // Passes over 0 when the number wraps, so no rebuilt pose ever has version 0.
  if (++_poseVersion == 0) _poseVersion = 1;
}

void SceneObject::SetLocalPosition(Vector3 position) {
  if (position != _position) SetLocalPose(position, _rotation, _scale);
}

void SceneObject::SetLocalRotation(Quaternion rotation) {
  const float square = Quaternion::Dot(rotation, rotation);
  // Written as a negation so that NaN is refused too; the old rotation then stays. A length of 2
  // has square 4 and is normalized below.
  if (!(square > 1e-12f) || std::isinf(square)) return;
  // One that is whole but for rounding reads back exactly as it was given.
  if (std::abs(square - 1) > 1e-6f) rotation = rotation.Normalized();
  if (rotation != _rotation) SetLocalPose(_position, rotation, _scale);
}

void SceneObject::SetLocalScale(Vector3 scale) {
  if (scale != _scale) SetLocalPose(_position, _rotation, scale);
}

Quaternion SceneObject::Rotation() const {
  Quaternion rotation = _rotation;
  for (const SceneObject* above = _parent; above; above = above->_parent) {
    // Each ancestor goes on the left, so the object's own rotation applies first and the root's
    // last.
    rotation = above->_rotation * rotation;
  }
  return rotation;
}

Vector3 SceneObject::WorldScale() const {
  return _parent ? Vector3::Scale(_parent->WorldScale(), _scale) : _scale;
}

void SceneObject::SetPosition(Vector3 position) {
  SetLocalPosition(_parent ? _parent->InverseTransformPoint(position) : position);
}

void SceneObject::SetRotation(Quaternion rotation) {
  // Takes the parent's turn out again: under a parent turned by 90 degrees about Y, a wished 120
  // about Y becomes a local 30.
  SetLocalRotation(_parent ? _parent->Rotation().Inverse() * rotation : rotation);
}

void SceneObject::SetPositionAndRotation(Vector3 position, Quaternion rotation) {
  SetPosition(position);
  SetRotation(rotation);
}

void SceneObject::LookAt(Vector3 point, Vector3 up) {
  const Vector3 forward = (point - Position()).Normalized();
  if (forward != Vector3{}) SetRotation(Quaternion::LookRotation(forward, up));
}

Vector3 SceneObject::InverseTransformPoint(Vector3 world) const {
  // The outermost ancestor is undone first. Each level then reverses scale, turn, shift: unturned
  // at x = 10 with scale 2, a world x of 16 becomes 6, then 3.
  const Vector3 outer = _parent ? _parent->InverseTransformPoint(world) : world;
  return Unscaled(_rotation.Inverse().Rotate(outer - _position), _scale);
}

Vector3 SceneObject::InverseTransformVector(Vector3 world) const {
  const Vector3 outer = _parent ? _parent->InverseTransformVector(world) : world;
  // A vector is a difference between points, so positions don't enter.
  return Unscaled(_rotation.Inverse().Rotate(outer), _scale);
}

Vector3 SceneObject::InverseTransformDirection(Vector3 world) const {
  return Rotation().Inverse().Rotate(world);
}

void SceneObject::MarkDestroyed() {
  // The exchange counts each object once, though DestroyMarked marks trees again. The walk goes on
  // below a marked object, to reach what was added since.
  if (std::exchange(Life()->IsAlive, false)) {
    --LivingObjects->Living;
    ++LivingObjects->Gone;
  }
  for (Component* component : _components) {
    if (std::exchange(component->Life()->IsAlive, false)) --LivingObjects->LivingComponents;
  }
  for (SceneObject* child : _children) child->MarkDestroyed();
}

void SceneObject::Bury() {
  // Burying may change these lists, so the loops go by index and read the size each time.
  for (std::size_t i = 0; i < _components.size(); ++i) _components[i]->Bury();
  if (_lifeSource) _lifeSource->Cancel();
  for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->Bury();
}

void Destroy(SceneObject* object) {
  if (!object || object->IsDestroyed()) return;
  // Marked before Detach, so that the parent's hooks already find it gone. Only the top of the
  // branch is listed; DestroyMarked gathers the rest.
  object->MarkDestroyed();
  object->Detach();
  App::Current().Scenes()._markedObjects.push_back(object);
}

void Destroy(Component* component) {
  if (!component || component->IsDestroyed()) return;
  component->Life()->IsAlive = false;
  --LivingObjects->LivingComponents;
  // Off the list, so that DestroyMarked doesn't gather it again with its object; _owner stays set.
  std::erase(component->_owner->_components, component);
  App::Current().Scenes()._markedComponents.push_back(component);
}

}  // namespace Zorvan
