#pragma once

#include <cstddef>
#include <span>
#include <vector>

#include "app/core/SingletonComponent.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

// Puts copies of things into a place, on this device alone.
class EventLocalGenerate : public SingletonComponent<EventLocalGenerate> {
 public:
  using Points = std::vector<Ref<SceneObject>>;

  // A copy of the component's whole object below the root, with the local pose and scale of the
  // point; without one it stands unturned at the root's own place.
  template <class T>
  T* PointGenerate(SceneObject* root, const T& objClass, const SceneObject* point = nullptr) {
    SceneObject* copy = Clone(*objClass.Owner(), root);
    if (point) {
      copy->SetLocalPose(point->LocalPosition(), point->LocalRotation(), point->LocalScale());
    } else {
      copy->SetLocalPose({}, {}, Vector3::One());
    }
    return copy->template Get<T>();
  }

  // One at each of the first points, in the template's own size.
  template <class T>
  std::vector<T*> MultipleGenerate(SceneObject* root, const T& objClass, const Points& points,
                                   std::size_t count) {
    std::vector<T*> copies;
    for (const Ref<SceneObject>& point : std::span(points).first(std::min(count, points.size()))) {
      SceneObject* copy = Clone(*objClass.Owner(), root);
      PlaceAt(*copy, *point);
      copies.push_back(copy->template Get<T>());
    }
    return copies;
  }

  // Moves the object to one of the points that are not in use, by chance, and tells which. None
  // when all are.
  Ref<SceneObject> ReSpawn(SceneObject& object, const Points& basePositionList,
                           const Points& currentPositionList);

 private:
  static void PlaceAt(SceneObject& object, const SceneObject& point);
};

}  // namespace Zorvan
