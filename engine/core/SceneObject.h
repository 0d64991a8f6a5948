#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class Scene;

// A thing in a scene: a place, children and the components that make it what it is. Its scene owns
// it; everybody else holds a Ref.
class SceneObject final : public Object {
 public:
  // Without a parent the object stands at the top of the active scene.
  static SceneObject* Create(std::string name, SceneObject* parent = nullptr);

  const std::string& Name() const { return _name; }
  void SetName(std::string name) { _name = std::move(name); }
  int Layer = 0;
  std::string Tag;

  // Building a tree: an object made inactive runs no hook until it is first activated, so all its
  // parts can be linked before.
  bool IsActiveSelf() const { return _active; }
  bool IsActive() const { return _activeInTree; }
  void SetActive(bool active);

  SceneObject* Parent() const { return _parent; }
  // Objects destroyed meanwhile are no longer among them.
  const std::vector<SceneObject*>& Children() const { return _children; }
  // Keeps the place in the world, or the local values.
  void SetParent(SceneObject* parent, bool keepWorldPlace = true);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  SceneObject* FindChild(std::string_view path) const;
  void DestroyChildren();
  bool IsBelow(const SceneObject* ancestor) const;
  Scene* GetScene() const { return _scene; }

  template <class T, class... TArgs>
  T* Add(TArgs&&... args) {
    T* component = new T(std::forward<TArgs>(args)...);
    Attach(component);
    return component;
  }
  void Attach(Component* component);
  const std::vector<Component*>& Components() const { return _components; }
  // The first component that is a T; base classes and interfaces count.
  template <class T>
  T* Get() const {
    for (Component* component : _components) {
      if (T* found = dynamic_cast<T*>(component)) return found;
    }
    return nullptr;
  }
  template <class T>
  T* GetOrAdd() {
    T* found = Get<T>();
    return found ? found : Add<T>();
  }
  // Itself first, then its descendants, depth first.
  template <class T>
  T* GetInChildren(bool includeInactive = false) const {
    if (!includeInactive && !_activeInTree) return nullptr;
    if (T* found = Get<T>()) return found;
    for (SceneObject* child : _children) {
      if (T* found = child->GetInChildren<T>(includeInactive)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> AllInChildren(bool includeInactive = false) const {
    std::vector<T*> found;
    Collect(found, includeInactive);
    return found;
  }
  template <class T>
  void Collect(std::vector<T*>& found, bool includeInactive) const {
    if (!includeInactive && !_activeInTree) return;
    for (Component* component : _components) {
      if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
    }
    for (SceneObject* child : _children) child->Collect(found, includeInactive);
  }
  template <class T>
  T* GetInParents() const {
    for (const SceneObject* object = this; object; object = object->_parent) {
      if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
  }

  CancelToken LifeToken();

  const Vector3& LocalPosition() const { return _position; }
  const Quaternion& LocalRotation() const { return _rotation; }
  const Vector3& LocalScale() const { return _scale; }
  void SetLocalPosition(Vector3 position) { _position = position; }
  void SetLocalRotation(Quaternion rotation) { _rotation = rotation; }
  void SetLocalScale(Vector3 scale) { _scale = scale; }
  Vector3 Position() const;
  Quaternion Rotation() const;
  Vector3 WorldScale() const;
  void SetPosition(Vector3 position);
  void SetRotation(Quaternion rotation);
  Vector3 TransformPoint(Vector3 local) const;
  Vector3 InverseTransformPoint(Vector3 world) const;

 private:
  friend class Component;
  friend class SceneManager;
  friend void Destroy(SceneObject* object);
  friend void Destroy(Component* component);

  explicit SceneObject(std::string name) : _name(std::move(name)) {}
  ~SceneObject() override = default;

  void Detach();
  void UpdateActivation(bool parentActive);
  void MarkDestroyed();
  void Bury();
  void MoveToScene(Scene* scene);
  void NotifyChildrenChanged();

  std::string _name;
  Scene* _scene = nullptr;
  SceneObject* _parent = nullptr;
  std::vector<SceneObject*> _children;
  std::vector<Component*> _components;
  std::unique_ptr<CancelSource> _lifeSource;
  Vector3 _position;
  Quaternion _rotation;
  Vector3 _scale = Vector3::One();
  bool _active = true;
  bool _activeInTree = false;
};

// From this call on the object reads as none everywhere; its last hooks run and its memory goes at
// the end of the frame. A second call is harmless.
void Destroy(SceneObject* object);
void Destroy(Component* component);

template <class T>
T* Component::Get() const {
  return _owner->Get<T>();
}
template <class T>
T* Component::GetInChildren(bool includeInactive) const {
  return _owner->GetInChildren<T>(includeInactive);
}
template <class T>
T* Component::GetInParents() const {
  return _owner->GetInParents<T>();
}

}  // namespace Zorvan
