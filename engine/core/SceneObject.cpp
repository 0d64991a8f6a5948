#include "engine/core/SceneObject.h"

#include <algorithm>

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

SceneObject* SceneObject::Create(std::string name, SceneObject* parent) {
  auto* object = new SceneObject(std::move(name));
  if (parent) {
    object->_parent = parent;
    object->_scene = parent->_scene;
    parent->_children.push_back(object);
    object->_activeInTree = parent->_activeInTree;
    parent->NotifyChildrenChanged();
  } else {
    object->_scene = App::Current().Scenes().Active();
    object->_scene->_roots.push_back(object);
    object->_activeInTree = true;
  }
  return object;
}

void SceneObject::SetActive(bool active) {
  if (_active == active || IsDestroyed()) return;
  _active = active;
  UpdateActivation(_parent ? _parent->_activeInTree : true);
}

void SceneObject::UpdateActivation(bool parentActive) {
  const bool on = parentActive && _active;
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
  const std::vector<SceneObject*> children = _children;
  for (SceneObject* child : children) {
    if (child->IsDestroyed() || child->_parent != this) continue;
    child->UpdateActivation(on);
    if (_activeInTree != on || IsDestroyed()) return;
  }
}

void SceneObject::Detach() {
  if (_parent) {
    std::erase(_parent->_children, this);
    SceneObject* parent = std::exchange(_parent, nullptr);
    parent->NotifyChildrenChanged();
  } else if (_scene) {
    std::erase(_scene->_roots, this);
  }
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace) {
  if (parent == _parent || IsDestroyed()) return;
  if (parent && (parent == this || parent->IsBelow(this))) return;
  const Vector3 position = Position();
  const Quaternion rotation = Rotation();
  const Vector3 scale = WorldScale();
  Detach();
  _parent = parent;
  Scene* scene = parent ? parent->_scene : App::Current().Scenes().Active();
  (parent ? parent->_children : scene->_roots).push_back(this);
  MoveToScene(scene);
  if (keepWorldPlace) {
    const Vector3 outer = parent ? parent->WorldScale() : Vector3::One();
    const auto ratio = [](float a, float b) { return b == 0 ? 0 : a / b; };
    _scale = {ratio(scale.X, outer.X), ratio(scale.Y, outer.Y), ratio(scale.Z, outer.Z)};
    SetRotation(rotation);
    SetPosition(position);
  }
  if (parent) parent->NotifyChildrenChanged();
  UpdateActivation(parent ? parent->_activeInTree : true);
}

void SceneObject::MoveToScene(Scene* scene) {
  _scene = scene;
  for (SceneObject* child : _children) child->MoveToScene(scene);
}

void SceneObject::NotifyChildrenChanged() {
  for (std::size_t i = 0; i < _components.size(); ++i) _components[i]->OnChildrenChanged();
}

int SceneObject::SiblingIndex() const {
  const auto& siblings = _parent ? _parent->_children : _scene->_roots;
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  auto& siblings = _parent ? _parent->_children : _scene->_roots;
  std::erase(siblings, this);
  const int last = static_cast<int>(siblings.size());
  siblings.insert(siblings.begin() + (index < 0 || index > last ? last : index), this);
  if (_parent) _parent->NotifyChildrenChanged();
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  for (SceneObject* child : _children) {
    if (child->_name != name) continue;
    return slash == std::string_view::npos ? child : child->FindChild(path.substr(slash + 1));
  }
  return nullptr;
}

void SceneObject::DestroyChildren() {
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
  // Whoever still runs in the component may ask for its object, so it keeps that one's memory.
  Life()->Keep();
  component->_owner = this;
  _components.push_back(component);
  if (_activeInTree) component->UpdateActivation(true);
}

CancelToken SceneObject::LifeToken() {
  if (!_lifeSource) {
    _lifeSource = std::make_unique<CancelSource>();
    if (IsDestroyed()) _lifeSource->Cancel();
  }
  return _lifeSource->Token();
}

Vector3 SceneObject::Position() const {
  return _parent ? _parent->TransformPoint(_position) : _position;
}

Quaternion SceneObject::Rotation() const {
  return _parent ? _parent->Rotation() * _rotation : _rotation;
}

Vector3 SceneObject::WorldScale() const {
  return _parent ? Vector3::Scale(_parent->WorldScale(), _scale) : _scale;
}

void SceneObject::SetPosition(Vector3 position) {
  _position = _parent ? _parent->InverseTransformPoint(position) : position;
}

void SceneObject::SetRotation(Quaternion rotation) {
  _rotation = _parent ? _parent->Rotation().Inverse() * rotation : rotation;
}

Vector3 SceneObject::TransformPoint(Vector3 local) const {
  const Vector3 point = _position + _rotation.Rotate(Vector3::Scale(_scale, local));
  return _parent ? _parent->TransformPoint(point) : point;
}

Vector3 SceneObject::InverseTransformPoint(Vector3 world) const {
  const Vector3 outer = _parent ? _parent->InverseTransformPoint(world) : world;
  const Vector3 turned = _rotation.Inverse().Rotate(outer - _position);
  const auto ratio = [](float a, float b) { return b == 0 ? 0 : a / b; };
  return {ratio(turned.X, _scale.X), ratio(turned.Y, _scale.Y), ratio(turned.Z, _scale.Z)};
}

void SceneObject::MarkDestroyed() {
  Life()->IsAlive = false;
  for (Component* component : _components) component->Life()->IsAlive = false;
  for (SceneObject* child : _children) child->MarkDestroyed();
}

void SceneObject::Bury() {
  for (std::size_t i = 0; i < _components.size(); ++i) _components[i]->Bury();
  if (_lifeSource) _lifeSource->Cancel();
  for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->Bury();
}

void Destroy(SceneObject* object) {
  if (!object || object->IsDestroyed()) return;
  object->MarkDestroyed();
  object->Detach();
  App::Current().Scenes()._markedObjects.push_back(object);
}

void Destroy(Component* component) {
  if (!component || component->IsDestroyed()) return;
  component->Life()->IsAlive = false;
  std::erase(component->_owner->_components, component);
  App::Current().Scenes()._markedComponents.push_back(component);
}

}  // namespace Zorvan
