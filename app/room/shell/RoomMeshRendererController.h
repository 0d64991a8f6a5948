#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Material;

// Beside a renderer of a room's shell: names its material slots, so that styles find them.
class RoomMeshRendererController : public Component {
 public:
  void SetMaterial(const std::string& key, std::shared_ptr<Material> material);

 private:
  // One for each slot, in their order.
  TUNED(std::vector<std::string>, _keyIndexes, {});
};

}  // namespace Zorvan
