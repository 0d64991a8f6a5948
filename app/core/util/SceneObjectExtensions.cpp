#include "app/core/util/SceneObjectExtensions.h"

#include "app/masterdata/ServerDateTime.h"
#include "engine/core/Layers.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan::SceneObjectExtensions {

namespace {

template <class F>
SceneObject* Find(SceneObject& object, bool includeInactive, F isWanted) {
  if (!includeInactive && !object.IsActive()) return nullptr;
  if (isWanted(object)) return &object;
  for (SceneObject* child : object.Children()) {
    if (SceneObject* found = Find(*child, includeInactive, isWanted)) return found;
  }
  return nullptr;
}

void SetPosition(SceneObject& object, float Vector3::*axis, float value) {
  Vector3 position = object.Position();
  position.*axis = value;
  object.SetPosition(position);
}
void SetLocalPosition(SceneObject& object, float Vector3::*axis, float value) {
  Vector3 position = object.LocalPosition();
  position.*axis = value;
  object.SetLocalPosition(position);
}
void SetEulerAngles(SceneObject& object, float Vector3::*axis, float degrees) {
  Vector3 angles = object.Rotation().ToEuler();
  angles.*axis = degrees;
  object.SetRotation(Quaternion::FromEuler(angles));
}

}  // namespace

SceneObject* FindChildName(SceneObject& object, std::string_view name, bool includeInactive) {
  return Find(object, includeInactive, [&](SceneObject& one) { return one.Name() == name; });
}

SceneObject* FindChildByPartName(SceneObject& object, std::string_view text, bool includeInactive) {
  return Find(object, includeInactive,
              [&](SceneObject& one) { return one.Name().find(text) != std::string::npos; });
}

SceneObject* GetChildRecursive(SceneObject& object, std::string_view text) {
  for (SceneObject* child : object.Children()) {
    if (SceneObject* found = FindChildByPartName(*child, text, true)) return found;
  }
  return nullptr;
}

void SetLayerRecursively(SceneObject& object, int layer) {
  object.Layer = layer;
  for (SceneObject* child : object.Children()) SetLayerRecursively(*child, layer);
}

void SetLayer(SceneObject& object, std::string_view name) {
  if (const int layer = Layers::NameToLayer(name); layer >= 0) object.Layer = layer;
}

void SetLayerRecursively(SceneObject& object, std::string_view name) {
  if (const int layer = Layers::NameToLayer(name); layer >= 0) SetLayerRecursively(object, layer);
}

SceneObject* GetChild(const SceneObject& object, int index) {
  return index >= 0 && index < std::ssize(object.Children()) ? object.Children()[index] : nullptr;
}

void ToggleActive(SceneObject& object) {
  object.SetActive(!object.IsActiveSelf());
}

void Set(SceneObject& object, const SceneObject& other) {
  object.SetLocalPose(other.LocalPosition(), other.LocalRotation(), other.LocalScale());
}

void Identify(SceneObject& object) {
  object.SetLocalPosition({});
  object.SetLocalRotation({});
  object.SetLocalScale(Vector3::One());
}

void SetPositionX(SceneObject& o, float value) {
  SetPosition(o, &Vector3::X, value);
}
void SetPositionY(SceneObject& o, float value) {
  SetPosition(o, &Vector3::Y, value);
}
void SetPositionZ(SceneObject& o, float value) {
  SetPosition(o, &Vector3::Z, value);
}
void SetLocalPositionX(SceneObject& o, float value) {
  SetLocalPosition(o, &Vector3::X, value);
}
void SetLocalPositionY(SceneObject& o, float value) {
  SetLocalPosition(o, &Vector3::Y, value);
}
void SetLocalPositionZ(SceneObject& o, float value) {
  SetLocalPosition(o, &Vector3::Z, value);
}
void SetLocalScaleX(SceneObject& o, float value) {
  o.SetLocalScale(o.LocalScale().WithX(value));
}
void SetLocalScaleY(SceneObject& o, float value) {
  o.SetLocalScale(o.LocalScale().WithY(value));
}
void SetLocalScaleZ(SceneObject& o, float value) {
  o.SetLocalScale(o.LocalScale().WithZ(value));
}
void SetEulerAnglesX(SceneObject& o, float degrees) {
  SetEulerAngles(o, &Vector3::X, degrees);
}
void SetEulerAnglesY(SceneObject& o, float degrees) {
  SetEulerAngles(o, &Vector3::Y, degrees);
}
void SetEulerAnglesZ(SceneObject& o, float degrees) {
  SetEulerAngles(o, &Vector3::Z, degrees);
}

void AutoHideAsync(SceneObject& object, DateTime time) {
  StartTask([object = Ref<SceneObject>(&object), time]() -> Task<> {
    co_await WaitUntil([time] { return ServerDateTime::Now() >= time; }, object->LifeToken());
    if (object) object->SetActive(false);
  }).Forget();
}

std::vector<SceneObject*> GetChildrenRecursive(SceneObject& object) {
  std::vector<SceneObject*> below = object.Descendants(true);
  std::erase(below, &object);
  return below;
}

void CopyPositionAndRotation(SceneObject& object, const SceneObject& source) {
  object.SetPosition(source.Position());
  object.SetRotation(source.Rotation());
}

}  // namespace Zorvan::SceneObjectExtensions
