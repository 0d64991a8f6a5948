#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A place that a screen marks on its world map.
struct MapIconInfo {
  // Later ones are drawn above earlier ones.
  enum class IconType { Highlighted, Disable, Enable, Pin };

  Vector3 position;
  IconType iconType = IconType::Pin;
};

class MapAreaIcon : public Component {
 public:
  void SetData(const MapIconInfo& info);

  MapIconInfo iconInfo;

 private:
  // One look for each type, in their order. The template says which of its points is on the place.
  ELEMENT_LIST(SceneObject, _sprites, 4);
};

}  // namespace Zorvan
