#include "app/core/util/SceneObjectExtensions.h"

#include "app/masterdata/ServerDateTime.h"
#include "engine/core/SceneObject.h"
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

}  // namespace

SceneObject* FindChildName(SceneObject& object, std::string_view name, bool includeInactive) {
  return Find(object, includeInactive, [&](SceneObject& one) { return one.Name() == name; });
}

SceneObject* FindChildByPartName(SceneObject& object, std::string_view text, bool includeInactive) {
  return Find(object, includeInactive,
              [&](SceneObject& one) { return one.Name().find(text) != std::string::npos; });
}

void SetLayerRecursively(SceneObject& object, int layer) {
  object.Layer = layer;
  for (SceneObject* child : object.Children()) SetLayerRecursively(*child, layer);
}

void Identify(SceneObject& object) {
  object.SetLocalPosition({});
  object.SetLocalRotation({});
  object.SetLocalScale(Vector3::One());
}

void AutoHideAsync(SceneObject& object, DateTime time) {
  StartTask([object = Ref<SceneObject>(&object), time]() -> Task<> {
    co_await WaitUntil([time] { return ServerDateTime::Now() >= time; }, object->LifeToken());
    object->SetActive(false);
  }).Forget();
}

}  // namespace Zorvan::SceneObjectExtensions
