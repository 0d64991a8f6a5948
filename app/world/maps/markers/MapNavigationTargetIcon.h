#pragma once

#include <memory>

#include "app/world/maps/markers/MapNavigationTargetSightEffect.h"
#include "engine/assets/Element.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

class NavigationTarget;

// Marks on a map what the player is being guided to: with its picture, or a flag where it has none.
class MapNavigationTargetIcon : public Component {
 public:
  void SetData(std::shared_ptr<NavigationTarget> target);

  std::shared_ptr<NavigationTarget> navigationTarget;

 private:
  ELEMENT(MapNavigationTargetSightEffect, _sightEffect);
  ELEMENT(SceneObject, _baseSprite);
  ELEMENT(RawImage, _iconImage);
};

}  // namespace Zorvan
