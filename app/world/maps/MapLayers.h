#pragma once

#include <memory>

#include "app/world/maps/MapSettings.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

struct MasterWorldMap;

// The pictures of a world's map, one over the other.
struct MapLayers {
  // All open ones, each as large as the content and behind what that holds already.
  static Task<MapLayers> BuildAsync(std::int32_t worldId, Ref<RectTransform> content,
                                    CancelToken token);

  // Of layer 1, which carries the spots; all are none in a world without it.
  const MasterWorldMap* Base = nullptr;
  Ref<SceneObject> BaseObject;
  std::shared_ptr<const MapSettings> Settings;
};

}  // namespace Zorvan
