#pragma once

#include <vector>

#include "app/world/maps/markers/MapAreaIcon.h"
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterWorld;

// A world's map at rest, with marked places, for other screens to embed as the part `worldMap`.
class WorldMapComponent : public Component {
 public:
  using IconInfo = MapIconInfo;
  struct Param {
    const MasterWorld* world = nullptr;
    std::vector<IconInfo> icons;
  };

  // A world without a base layer shows no markers.
  void SetData(Param param);

 private:
  Task<> RebuildAsync(Param param, CancelToken token);

  ELEMENT(Text, _headerText);
  ELEMENT(RectTransform, _mapContent);
  ELEMENT(SceneObject, _iconContainer);
  CancelSource _rebuilding;
};

}  // namespace Zorvan
