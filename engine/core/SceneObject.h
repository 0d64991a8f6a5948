#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Matrix4.h"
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
  void SetName(std::string name);
  int Layer = 0;  // see Layers.h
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
  // Itself or the first below it of this name, depth first, inactive ones too.
  SceneObject* FindDescendant(std::string_view name);
  // Itself first, then all below it, depth first.
  std::vector<SceneObject*> Descendants(bool includeInactive = false);
  SceneObject* Root();
  // Another number whenever an object below it has come, gone or been renamed.
  std::uint32_t TreeVersion() const { return _treeVersion; }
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
  void SetLocalPosition(Vector3 position);
  // Rotations are brought to length 1 and keep their sign; one of no length changes nothing.
  void SetLocalRotation(Quaternion rotation);
  void SetLocalScale(Vector3 scale);
  // All three as they are, for those who pose many objects a frame.
  void SetLocalPose(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    _position = position;
    _rotation = rotation;
    _scale = scale;
    if (!_moved) MarkMoved();
  }

  // The place in the world is worked out when it is asked for, once after each change.
  const Matrix4& LocalToWorld() const {
    if (_moved) UpdateWorld();
    return _world;
  }
  Matrix4 WorldToLocal() const { return LocalToWorld().Inverse(); }
  // Another number whenever the object or one of its ancestors has been moved; never 0.
  std::uint32_t PoseVersion() const {
    if (_moved) UpdateWorld();
    return _poseVersion;
  }
  Vector3 Position() const { return LocalToWorld().Position(); }
  Quaternion Rotation() const;
  Vector3 WorldScale() const;
  void SetPosition(Vector3 position);
  void SetRotation(Quaternion rotation);
  void SetPositionAndRotation(Vector3 position, Quaternion rotation);

  // Degrees in 0 to 360.
  Vector3 EulerAngles() const { return Rotation().ToEuler(); }
  Vector3 LocalEulerAngles() const { return _rotation.ToEuler(); }
  void SetEulerAngles(Vector3 degrees) { SetRotation(Quaternion::FromEuler(degrees)); }
  void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Quaternion::FromEuler(degrees)); }
  Vector3 Forward() const { return TransformDirection(Vector3::Forward()); }
  Vector3 Right() const { return TransformDirection(Vector3::Right()); }
  Vector3 Up() const { return TransformDirection(Vector3::Up()); }
  // A point at the object's own place changes nothing.
  void LookAt(Vector3 point, Vector3 up = Vector3::Up());
  // About its own axes.
  void Rotate(Vector3 degrees) { SetLocalRotation(_rotation * Quaternion::FromEuler(degrees)); }

  // Between its own space and the world. A vector is not moved, a direction not scaled either.
  Vector3 TransformPoint(Vector3 local) const { return LocalToWorld().MultiplyPoint(local); }
  Vector3 TransformVector(Vector3 local) const { return LocalToWorld().MultiplyVector(local); }
  Vector3 TransformDirection(Vector3 local) const { return Rotation().Rotate(local); }
  Vector3 InverseTransformPoint(Vector3 world) const;
  Vector3 InverseTransformVector(Vector3 world) const;
  Vector3 InverseTransformDirection(Vector3 world) const;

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
  void MarkTreeChanged();
  void MarkMoved();
  void UpdateWorld() const;

  std::string _name;
  Scene* _scene = nullptr;
  SceneObject* _parent = nullptr;
  // What every frame reads of a bone lies together.
  std::vector<SceneObject*> _children;
  // Whatever lies below a moved object is marked as moved too.
  mutable bool _moved = true;
  bool _active = true;
  bool _activeInTree = false;
  mutable std::uint32_t _poseVersion = 0;
  mutable Matrix4 _world;
  std::vector<Component*> _components;
  std::unique_ptr<CancelSource> _lifeSource;
  Vector3 _position;
  Quaternion _rotation;
  Vector3 _scale = Vector3::One();
  std::uint32_t _treeVersion = 0;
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
