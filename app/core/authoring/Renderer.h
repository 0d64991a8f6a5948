#pragma once

#include <map>
#include <memory>
#include <string>

#include "app/core/util/Bounds.h"
#include "engine/core/Component.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

// How surfaces look; a change shows on everything that is drawn with it.
struct Material {
  std::map<std::string, Color> Colors;
};

// Shows a model where its object stands.
class Renderer : public Component {
 public:
  // Of the model, in the object's own space.
  Bounds LocalBounds;
  std::shared_ptr<Material> SharedMaterial;

  // Around the model as it stands in the world.
  Bounds WorldBounds() const;
};

}  // namespace Zorvan
