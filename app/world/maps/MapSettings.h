#pragma once

#include <memory>
#include <string>

#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Quaternion.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

class SceneObject;

// Ties a map's picture to the world.
struct MapSettings : DataAsset<MapSettings> {
  // Lies at the middle of the picture.
  Vector3 Center;
  // What the whole picture covers, along x and z.
  Vector2 MapSize{1, 1};
  Quaternion DirectionCorrection;

  static Fields<MapSettings> FieldList();
  // They are kept for as long as the holder lives.
  static Task<std::shared_ptr<const MapSettings>> LoadAsync(std::string key,
                                                            Ref<SceneObject> holder,
                                                            CancelToken token);

  // From the middle of a picture of this size; north is up.
  Vector2 Project(Vector3 position, Vector2 imageSize) const;
  // In degrees clockwise from the picture's top.
  float HeadingOf(Quaternion rotation) const {
    return (rotation * DirectionCorrection).ToEuler().Y;
  }
};

}  // namespace Zorvan
